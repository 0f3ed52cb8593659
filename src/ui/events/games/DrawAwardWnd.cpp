#include "ui/events/games/DrawAwardWnd.h"

#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "engine/animation/StatePlayer.h"
#include "engine/input/Keys.h"
#include "rules/events/EventBoards.h"
#include "rules/items/ItemRows.h"
#include "state/managers/ActivityRewardManager.h"
#include "ui/events/games/DrawItemDetailWnd.h"
#include "ui/events/games/EventPieces.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/AwardOneGet.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

COMPONENT_FIELDS(DrawAwardBtn, _itemSmallAtlas, _btn, _drawCount, _needCount, _needIcon, _lock)
COMPONENT_FIELDS(DrawAwardWnd, _awardBg, _awardWheel, _drum, _spIconObj, _spIcon, _sp_numText, _boxNum, _remainNumText, _detailedBtn,
                 _nextBtn, drawBtn_One, drawBtn_Ten, drawBtn_Have)
COMPONENT_FIELDS(DrawItemResultObj, _superIcon, _spTag)
COMPONENT_FIELDS(DrawItemResult, icons, _drawbtn)

const WindowSetup DrawAwardWnd::Setup {.Template = "Assets/Bundles/GUI/DrawAwardWnd/DrawAwardWnd", .On = Layer::Main};
const WindowSetup DrawItemResult::Setup {.Template = "Assets/Bundles/GUI/DrawAwardWnd/DrawItemResult", .On = Layer::Front};
const EventDoor DrawAwardWnd::Door {.Type = ActivityTargetType::Draw,
                                    .Story = EventDoor::ActivityDialogType::ActivityReward_Draw,
                                    .Help = WndGroupValueType::DrawAwardWnd,
                                    .NotYet = 19444,
                                    .Over = 19445,
                                    .Period = 19203,
                                    .BackToOpener = 19202,
                                    .BackHome = 19214,
                                    .TellsWhenClosed = true};

namespace {

using DrawResult = M2C_ActivityRewardDrawAwardGet::ResultType;
using NextBoxResult = M2C_ActivityRewardDrawAwardNext::ResultType;
using NextType = ActivityRewardDrawAwardResultNext;

const ResultTexts<M2C_ActivityRewardDrawAwardGet> kDraw {Run(DrawResult::Load_Db_Fail, 19441, 2), Run(DrawResult::NoXml, 19443, 8)};
const ResultTexts<M2C_ActivityRewardDrawAwardNext> kNextBoxTexts {Run(NextBoxResult::Load_Db_Fail, 19421, 2),
                                                                  Run(NextBoxResult::NoXml, 19423, 8)};
constexpr uint32_t kBoxText = 19205, kLeftInBox = 19206, kDrawTimes = 19210, kSpecialIsWon = 19211, kMovedOnToBox = 19212, kNewBox = 19213,
                   kBoxRefilled = 19216;
constexpr int64_t kTenDraws = 10;

int64_t PossibleDraws(const ActivityRewardGroupSetting& event) {
    return std::min<int64_t>(BoxProgress::Of(event).Left, AffordablePlays(event));
}

Row<ActivityRewardListSetting> SpecialPrizeOf(const ActivityRewardGroupSetting& event, uint32_t box) {
    Row<ActivityRewardListSetting> special;
    for (Row<ActivityRewardListSetting> prize : PrizesOf(Tables(), event)) {
        if (prize->GroupId == box && prize->SpTag > 0 && (!special || prize->SpTag < special->SpTag)) special = prize;
    }
    return special;
}

Ref<C2M_ActivityRewardDrawAwardGet> DrawRequest(const ActivityRewardGroupSetting& event, int64_t count) {
    return New<C2M_ActivityRewardDrawAwardGet>({.ActivityId = event.Id, .DrawCount = static_cast<uint32_t>(count)});
}

}  // namespace

void DrawAwardBtn::Init(const ActivityRewardGroupSetting& event, Action<> callBack) {
    SetItemIcon(_needIcon, _itemSmallAtlas, event.CostItemId);
    _costEach = event.CostItemAmount;
    _btn->Click.Add(std::move(callBack));
}

void DrawAwardBtn::SetDrawCount(int64_t count, bool isLocked) {
    _drawCount->text = FormatString(kDrawTimes, count);
    _needCount->text = Format("{0}", count * _costEach);
    _lock->Show(isLocked);
}

void DrawAwardWnd::Create(uint32_t activityRewardId, Ref<CallBackWnd> backWndObj) {
    OpenEvent<DrawAwardWnd>(activityRewardId, std::move(backWndObj));
}

void DrawAwardWnd::SetUp() {
    _awardBg->sprite = ThemeSprite("award_bg");
    _awardWheel->sprite = ThemeSprite("award_wheel");
    _detailedBtn->Click.Add({this, &DrawAwardWnd::DetailedBtnClick});
    _nextBtn->Click.Add({this, &DrawAwardWnd::NextBtnClick});
    drawBtn_One->Init(*_rewardGroupXml, {this, [this] { DrawBtnClickBack(DrawBtnType::One); }});
    drawBtn_Ten->Init(*_rewardGroupXml, {this, [this] { DrawBtnClickBack(DrawBtnType::Ten); }});
    drawBtn_Have->Init(*_rewardGroupXml, {this, [this] { DrawBtnClickBack(DrawBtnType::All); }});
    SetInfo();
}

void DrawAwardWnd::SetInfo(bool checkShowCanNext) {
    const BoxProgress progress = BoxProgress::Of(*_rewardGroupXml);
    _boxNum->text = FormatString(kBoxText, progress.Box, progress.LastBox);
    _remainNumText->text = FormatString(kLeftInBox, progress.Left, progress.Size);

    const int64_t possible = PossibleDraws(*_rewardGroupXml);
    drawBtn_One->SetDrawCount(1, possible == 0);
    drawBtn_Ten->Show(possible < 2 || possible >= kTenDraws);
    drawBtn_Ten->SetDrawCount(kTenDraws, possible < kTenDraws);
    drawBtn_Have->SetDrawCount(possible, possible == 0);
    ShowSpecialPrize(progress.Box, checkShowCanNext);
}

void DrawAwardWnd::ShowSpecialPrize(uint32_t box, bool checkShowCanNext) {
    const Row<ActivityRewardListSetting> special = SpecialPrizeOf(*_rewardGroupXml, box);
    _spIconObj->Show(bool(special));
    if (!special) return _nextBtn->Hide();

    const uint32_t stock = special->RewardDrawAmount;
    const uint32_t left = stock - std::min(stock, Service<ActivityRewardManager>().GetDrawAmount(_rewardGroupXml->Id, special->Id));
    const bool wasWon = std::exchange(_sp_getTag, left == 0);
    _spIcon->SetData(special, _sp_getTag);
    _sp_numText->text = Format("{0}/{1}", left, stock);
    _nextBtn->Show(_sp_getTag);
    if (checkShowCanNext && _sp_getTag && !wasWon) AlertWnd::Create(kSpecialIsWon);
}

void DrawAwardWnd::DrawBtnClickBack(DrawBtnType type) {
    if (_requests.IsBusy()) return;
    const int64_t possible = PossibleDraws(*_rewardGroupXml);
    int64_t count = 1;
    if (type == DrawBtnType::Ten) count = kTenDraws;
    if (type == DrawBtnType::All) count = std::max<int64_t>(possible, 1);
    if (count > possible) return TellWhyLocked(count, BoxProgress::Of(*_rewardGroupXml).Left);
    if (count <= kTenDraws) return Draw(count);
    AlertYesNoWnd::Create(FormatString(TextId("Events.AskDrawAll"), count, count * _rewardGroupXml->CostItemAmount, CostItemName()),
                          {this, [this, count] { Draw(count); }});
}

void DrawAwardWnd::Draw(int64_t count) {
    _requests.Send(this, DrawRequest(*_rewardGroupXml, count), kDraw, &DrawAwardWnd::ActivityRewardDrawAwardGetRecv);
}

void DrawAwardWnd::ActivityRewardDrawAwardGetRecv(Ref<M2C_ActivityRewardDrawAwardGet> reply) {
    NoteDraw(reply);
    _drum->Play("Turn");
    const Func<bool()> isTurning {this, [this] { return _drum->Progress() < 1; }};
    _requests.ActOut(_requests.WinningsOf(reply), isTurning, {this, [this, reply] { ShowPrizes(reply); }});
}

void DrawAwardWnd::ShowPrizes(const Ref<M2C_ActivityRewardDrawAwardGet>& reply) {
    const Action<> end {this, &DrawAwardWnd::RecvGetUpdate};
    if (reply->DrawCount == kTenDraws) {
        DrawItemResult::Create(_rewardGroupXml, reply->ShowSPResult, reply->NextType != NextType::None, end,
                               {this, &DrawAwardWnd::NoteDraw});
    } else if (reply->DrawCount == 1 && !reply->ShowSPResult.IsEmpty()) {
        AwardOneGet::Create(reply->ShowSPResult[0]->ShowResult, reply->ShowSPResult[0]->IsSp, end);
    } else {
        ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult, end);
    }
}

void DrawAwardWnd::NoteDraw(Ref<M2C_ActivityRewardDrawAwardGet> reply) {
    if (const uint32_t story = _requests.WinningsOf(reply).FinishStory) _finishStory = story;
    _nextType = reply->NextType;
}

void DrawAwardWnd::RecvGetUpdate() {
    const Winnings won {.FinishStory = _finishStory};
    _finishStory = 0;
    won.TellStory({this, &DrawAwardWnd::ShowNewStock});
}

void DrawAwardWnd::ShowNewStock() {
    if (_nextType == NextType::AutoNext) AlertWnd::Create(kMovedOnToBox);
    if (_nextType == NextType::AutoReset) AlertWnd::Create(kBoxRefilled);
    SetInfo(_nextType == NextType::None);
}

void DrawAwardWnd::NextBtnClick() {
    const uint64_t left = BoxProgress::Of(*_rewardGroupXml).Left;
    AlertYesNoWnd::Create(FormatString(TextId("Events.AskNextBox"), left), {this, &DrawAwardWnd::GoToNext});
}

void DrawAwardWnd::GoToNext() {
    _requests.Send(this, New<C2M_ActivityRewardDrawAwardNext>({.ActivityId = _rewardGroupXml->Id}), kNextBoxTexts, &DrawAwardWnd::NextRecv);
}

void DrawAwardWnd::NextRecv(Ref<M2C_ActivityRewardDrawAwardNext>) {
    SetInfo();
    AlertWnd::Create(kNewBox);
}

void DrawAwardWnd::DetailedBtnClick() {
    DrawItemDetailWnd::Create(_rewardGroupXml, BoxProgress::Of(*_rewardGroupXml).Box);
}

void DrawItemResultObj::SetData(const Ref<ActivityRewardDrawTenResult>& result) {
    Show(bool(result));
    if (!result) return;
    _superIcon->SetData(result->ShowResult);
    _spTag->Show(result->IsSp);
}

void DrawItemResult::Create(Row<ActivityRewardGroupSetting> xml, const Results& showResult, bool autoNext, Action<> endDo,
                            DrewAgain drewAgain) {
    Open<DrawItemResult>(std::move(endDo), xml, showResult, autoNext, std::move(drewAgain));
}

void DrawItemResult::SetData(Row<ActivityRewardGroupSetting> xml, const Results& showResult, bool autoNext, DrewAgain drewAgain) {
    _rewardGroupXml = xml;
    _requests.FinishDialog = xml->FinishDialog;
    _drewAgain = std::move(drewAgain);
    _drawbtn->Init(*xml, {this, &DrawItemResult::DrawbtnClick});
    _drawbtn->SetDrawCount(kTenDraws, /*isLocked=*/false);
    SetShow(showResult, autoNext);
}

void DrawItemResult::SetShow(const Results& results, bool autoNext) {
    for (uint32_t i = 0; i < icons.Count(); ++i) icons[i]->SetData(EntryAt(results, i));
    _drawbtn->Show(!autoNext && PossibleDraws(*_rewardGroupXml) >= kTenDraws);
    Array<Ref<ShowGetResult>> prizes;
    for (const Ref<ActivityRewardDrawTenResult>& result : results) prizes.Add(result->ShowResult);
    MutiShowInfoWnd::TellOfGiftBox(prizes);
}

void DrawItemResult::DrawbtnClick() {
    _requests.Send(this, DrawRequest(*_rewardGroupXml, kTenDraws), kDraw, &DrawItemResult::DrawRecv);
}

void DrawItemResult::DrawRecv(Ref<M2C_ActivityRewardDrawAwardGet> reply) {
    _drewAgain(reply);
    EndPressRun(Object());  // the prizes can be seen before the next ones are paid
    // Shown anew, it plays its opening again.
    Hide();
    SetShow(reply->ShowSPResult, reply->NextType != NextType::None);
    Show();
}

}  // namespace game
