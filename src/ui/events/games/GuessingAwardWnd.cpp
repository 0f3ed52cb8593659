#include "ui/events/games/GuessingAwardWnd.h"

#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "state/managers/ActivityRewardManager.h"

namespace game {

COMPONENT_FIELDS(GuessingObj, _btn, _icon, _rewardText, _getMask)
COMPONENT_FIELDS(GuessingAwardWnd, _guessingObjs, _tipText, _timesText, _topicText, _allBtnText, _allBtn, _allBtnMask)
COMPONENT_FIELDS(GuessingAwardSelectAlert, _icon, _rewardText, _sureBtn)

const WindowSetup GuessingAwardWnd::Setup {.Template = "Assets/Bundles/GUI/GuessingAwardWnd/GuessingAwardWnd", .On = Layer::Main};
const WindowSetup GuessingAwardSelectAlert::Setup {.Template = "Assets/Bundles/GUI/GuessingAwardWnd/GuessingAwardSelectAlert"};
// The server records the start story under the kind of the flip cards.
const EventDoor GuessingAwardWnd::Door {.Type = ActivityTargetType::Guessing,
                                        .Story = EventDoor::ActivityDialogType::ActivityReward_FlopCard,
                                        .Help = WndGroupValueType::FlopCardAwardWnd,
                                        .MovesAtMaxRank = false};

namespace {

const ResultTexts<M2C_ActivityRewardGuessingAwardCreate> kCreate(Others::MemberName, {});
const ResultTexts<M2C_ActivityRewardGuessingAwardGet> kPick(Others::MemberName, {});
const ResultTexts<M2C_ActivityRewardGuessingAwardAllGet> kTakeAll(Others::MemberName, {});

/// The server makes the board on the first visit.
Routine EnsureBoard(uint32_t activityRewardId, bool& isReady) {
    const Ref<ActivityRewardData> record = Service<ActivityRewardManager>().GetData(activityRewardId);
    if (record && !record->ActivityInfoStr.IsEmpty()) co_return;
    const auto reply = co_await Ask(New<C2M_ActivityRewardGuessingAwardCreate>({.ActivityId = activityRewardId}));
    isReady = reply && !kCreate.ShowError(reply);
}

}  // namespace

void GuessingObj::InitObj(Action<> pick) {
    _btn->Click.Add(std::move(pick));
}

void GuessingObj::UpdateData(Row<ActivityRewardDesignSetting> design, const Asset<Sprite>& picture, bool taken) {
    _icon->sprite = picture;
    _icon->Show(bool(picture));
    _rewardText->text = design ? design->RewardWords : Text("");
    _getMask->Show(taken);
}

void GuessingAwardWnd::Create(uint32_t activityRewardId, Ref<CallBackWnd> backWndObj) {
    OpenEvent<GuessingAwardWnd>(activityRewardId, std::move(backWndObj), &EnsureBoard);
}

void GuessingAwardWnd::SetUp() {
    _tipText->text = FormatString(TextId("Events.GuessCost"), _rewardGroupXml->CostItemAmount, CostItemName());
    _allBtn->Click.Add({this, &GuessingAwardWnd::AllBtnClick});
    for (int32_t index = 0; index < std::ssize(_guessingObjs); ++index) {
        _guessingObjs[index]->InitObj({this, [this, index] { GuessingObjCallBack(index); }});
    }
    SetShowData();
}

Row<ActivityRewardDesignSetting> GuessingAwardWnd::DesignAt(int32_t index) const {
    return Tables().ActivityRewardDesigns.Find(EntryAt(_showGuessingAwardData.GuessingIds, index));
}

Asset<Sprite> GuessingAwardWnd::PictureOf(Row<ActivityRewardDesignSetting> design) const {
    return design ? ThemeSprite(design->Icon) : nullptr;
}

void GuessingAwardWnd::SetShowData() {
    _showGuessingAwardData = GuessingAwardData::Of(Record());
    const GuessingAwardData& board = _showGuessingAwardData;
    const Row<ActivityRewardDesignSetting> topic = DesignAt(board.GuessingIndex);
    const int64_t price = board.TakeAllPrice(*_rewardGroupXml);
    _timesText->text = FormatString(TextId("Events.GuessNumber"), int64_t {board.GuessingTimes} + 1);
    _topicText->text = topic ? topic->TopicWords : Text("");
    _allBtnText->text = FormatString(TextId("Events.TakeAllFor"), price);
    _allBtnMask->Show(HeldCostItems() < price);
    for (int32_t index = 0; index < std::ssize(_guessingObjs); ++index) {
        _guessingObjs[index]->UpdateData(DesignAt(index), PictureOf(DesignAt(index)), board.IsTaken(index));
    }
}

void GuessingAwardWnd::GuessingObjCallBack(int32_t dataIndex) {
    if (_requests.IsBusy() || _showGuessingAwardData.IsTaken(dataIndex)) return;
    GuessingAwardSelectAlert::Create(DesignAt(dataIndex), PictureOf(DesignAt(dataIndex)), {this, [this, dataIndex] { Pick(dataIndex); }});
}

void GuessingAwardWnd::Pick(int32_t dataIndex) {
    if (HeldCostItems() < _rewardGroupXml->CostItemAmount) return TellWhyLocked();
    _pickedIndex = dataIndex;
    _requests.Send(this, New<C2M_ActivityRewardGuessingAwardGet>({.ActivityId = _rewardGroupXml->Id, .SelectIndex = dataIndex}), kPick,
                   &GuessingAwardWnd::ActivityRewardGuessingAwardGetRecv);
}

void GuessingAwardWnd::ActivityRewardGuessingAwardGetRecv(Ref<M2C_ActivityRewardGuessingAwardGet> reply) {
    const Winnings won = _requests.WinningsOf(reply);
    // The window may close while the story plays.
    auto showAnswer = [wnd = Handle<GuessingAwardWnd>(this), won, isRight = reply->GuessingRight] {
        if (!wnd) return ShowGrant(won.Granted);
        wnd->ShowAnswer(isRight, won.Granted);
    };
    won.TellStory({&*GData::PermanentControl, showAnswer});
}

void GuessingAwardWnd::ShowAnswer(bool isRight, const Grant& granted) {
    SetShowData();
    const Row<ActivityRewardDesignSetting> design = DesignAt(_pickedIndex);
    Text answer = "";
    if (design) answer = isRight ? design->CorrectWords : design->MistakeWords;
    AlertWnd::Create(Text(), answer, GetString(kAlertSure), {&*GData::PermanentControl, [granted] { ShowGrant(granted); }});
}

void GuessingAwardWnd::AllBtnClick() {
    if (_allBtnMask->IsShown()) return TellWhyLocked();
    AlertYesNoWnd::Create(FormatString(TextId("Events.AskTakeAll"), _showGuessingAwardData.TakeAllPrice(*_rewardGroupXml), CostItemName()),
                          {this, &GuessingAwardWnd::TakeAll});
}

void GuessingAwardWnd::TakeAll() {
    _requests.Send(this, New<C2M_ActivityRewardGuessingAwardAllGet>({.ActivityId = _rewardGroupXml->Id}), kTakeAll,
                   &GuessingAwardWnd::ActivityRewardGuessingAwardAllGetRecv);
}

void GuessingAwardWnd::ActivityRewardGuessingAwardAllGetRecv(Ref<M2C_ActivityRewardGuessingAwardAllGet> reply) {
    _requests.WinningsOf(reply).ShowAfterStory({this, &GuessingAwardWnd::SetShowData});
}

void GuessingAwardSelectAlert::Create(Row<ActivityRewardDesignSetting> design, const Asset<Sprite>& picture, Action<> callBack) {
    Open<GuessingAwardSelectAlert>(std::move(callBack), design, picture);
}

void GuessingAwardSelectAlert::SetData(Row<ActivityRewardDesignSetting> design, const Asset<Sprite>& picture) {
    _icon->sprite = picture;
    _rewardText->text = design ? design->RewardWords : Text("");
    _sureBtn->Click.Add({this, [this] { Answer(); }});
}

}  // namespace game
