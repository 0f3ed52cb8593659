#include "ui/events/games/PokeAwardWnd.h"

#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "rules/events/EventBoards.h"
#include "state/managers/ActivityRewardManager.h"
#include "ui/events/games/DrawItemDetailWnd.h"
#include "ui/widgets/rewards/AwardOneGet.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

COMPONENT_FIELDS(PokeAwardBoxObj, _btn, _openPic, _closePic, _openAin)
COMPONENT_FIELDS(PokeAwardWnd, _boxOpenAniTime, _boxTemplate, _spIconParent, _box16, _box25, _spObj, _spIconTrans, _mutiPokeBtnMask,
                 _detailedBtn, _nextBtn, _mutiPokeBtn, _tipText, _boxNum, _boxNum2, _remainNumText)

const WindowSetup PokeAwardWnd::Setup {.Template = "Assets/Bundles/GUI/PokeAwardWnd/PokeAwardWnd", .On = Layer::Main};
const EventDoor PokeAwardWnd::Door {.Type = ActivityTargetType::Poke,
                                    .Story = EventDoor::ActivityDialogType::ActivityReward_Poke,
                                    .Help = WndGroupValueType::PokeAwardWnd,
                                    .Period = 19103,
                                    .BackToOpener = 19102,
                                    .BackHome = 19115};

namespace {

using PokeResult = M2C_ActivityRewardPokeGet::ResultType;
using NextResult = M2C_ActivityRewardPokeNext::ResultType;

const ResultTexts<M2C_ActivityRewardPokeGet> kPoke {Run(PokeResult::Load_Db_Fail, 19351, 2), Run(PokeResult::NoXml, 19353, 10)};
const ResultTexts<M2C_ActivityRewardPokeNext> kNext {Run(NextResult::Load_Db_Fail, 19401, 2), Run(NextResult::NoXml, 19403, 7)};
constexpr uint32_t kPokeCost = 19105, kGroup = 19108, kSpecialsAreWon = 19109, kMovedOn = 19110, kNewGroup = 19111, kGroupOf = 19113,
                   kLeftOf = 19114, kRefilled = 19117;
constexpr uint32_t kFewBoxes = 16;
constexpr int32_t kSeveral = -1;

}  // namespace

void PokeAwardBoxObj::OnCreated() {
    _btn->Click.Add({this, [this] { _poke(); }});
}

void PokeAwardBoxObj::InitObj(Action<> poke, const Asset<Sprite>& open, const Asset<Sprite>& closed) {
    _poke = std::move(poke);
    if (!open || !closed) return;
    _openPic->sprite = open;
    _closePic->sprite = closed;
}

void PokeAwardBoxObj::SetOpen(bool open) {
    _isOpen = open;
    _openPic->Show(open);
    _closePic->Show(!open);
    _openAin->Hide();
}

void PokeAwardWnd::Create(uint32_t activityRewardId, Ref<CallBackWnd> backWndObj) {
    OpenEvent<PokeAwardWnd>(activityRewardId, std::move(backWndObj));
}

void PokeAwardWnd::SetUp() {
    _tipText->text = FormatString(kPokeCost, _rewardGroupXml->CostItemAmount, CostItemName());
    _detailedBtn->Click.Add({this, &PokeAwardWnd::DetailedBtnClick});
    _nextBtn->Click.Add({this, &PokeAwardWnd::NextBtnClick});
    _mutiPokeBtn->Click.Add({this, [this] { Poke(kSeveral); }});
    SetShowData();
}

void PokeAwardWnd::SetShowData(bool checkShowCanNext) {
    const BoxProgress progress = BoxProgress::Of(*_rewardGroupXml);
    _boxNum->text = FormatString(kGroup, progress.Box);
    _boxNum2->text = FormatString(kGroupOf, progress.Box, progress.LastBox);
    _remainNumText->text = FormatString(kLeftOf, progress.Left, progress.Size);
    _mutiPokeBtnMask->Show(HeldCostItems() < _rewardGroupXml->CostItemAmount);
    ShowSpecials(progress.Box, checkShowCanNext);
    CheckPokeIcons(Record(), progress.Size);
}

void PokeAwardWnd::ShowSpecials(uint32_t group, bool checkShowCanNext) {
    using Prize = Row<ActivityRewardListSetting>;
    Array<Prize> specials = PrizesOf(Tables(), *_rewardGroupXml);
    specials.RemoveIf([&](Prize prize) { return prize->GroupId != group || prize->SpTag <= 0; });
    std::ranges::sort(specials, {}, [](Prize prize) { return std::pair(prize->SpTag, prize->Id); });
    auto isTaken = [&](Prize prize) { return prize && Service<ActivityRewardManager>().IsGetAward(_rewardGroupXml->Id, prize->Id); };

    const bool showedUntaken = _showsUntakenSpecial;
    _showsUntakenSpecial = !std::ranges::all_of(specials, isTaken);
    const bool canGoOn = !specials.IsEmpty() && !_showsUntakenSpecial;
    _nextBtn->Show(canGoOn);
    _spObj->Show(!specials.IsEmpty());
    while (specials.Count() < _spIcons.Cells().Count()) specials.Emplace();  // surplus icons stay, but empty
    _spIcons.Fill(specials, _spIconParent, _spIconTrans, [&](Prize prize, SuperIconWithTag& slot) { slot.SetData(prize, isTaken(prize)); });
    if (checkShowCanNext && showedUntaken && canGoOn) AlertWnd::Create(kSpecialsAreWon);
}

void PokeAwardWnd::CheckPokeIcons(const Ref<ActivityRewardData>& data, uint32_t count) {
    if (count != _showPokeDatas.Cells().Count()) _showPokeDatas.Clear();
    auto isPoked = [&](int32_t pos) {
        return data && std::ranges::any_of(data->RewardLists, [&](const auto& taken) { return taken->Pos == pos; });
    };
    auto fill = [&](int32_t pos, PokeAwardBoxObj& box) {
        box.InitObj({this, [this, pos] { PokeObjCallBack(pos); }}, ThemeSprite("box_open"), ThemeSprite("box_close"));
        box.SetOpen(isPoked(pos));
    };
    _showPokeDatas.Fill(std::views::iota(0, int32_t(count)), _boxTemplate, count <= kFewBoxes ? _box16 : _box25, fill);
}

void PokeAwardWnd::PokeObjCallBack(int32_t dataIndex) {
    if (_requests.IsBusy() || _showPokeDatas.Cells()[dataIndex]->IsOpen()) return;
    if (HeldCostItems() < _rewardGroupXml->CostItemAmount) return kPoke.Show(PokeResult::ItemNotEnough);
    Poke(dataIndex);
}

void PokeAwardWnd::Poke(int32_t pos) {
    _requests.Send(this, New<C2M_ActivityRewardPokeGet>({.ActivityId = _rewardGroupXml->Id, .Pos = pos}), kPoke,
                   &PokeAwardWnd::ActivityRewardIntegralGetRecv);
}

void PokeAwardWnd::ActivityRewardIntegralGetRecv(Ref<M2C_ActivityRewardPokeGet> reply) {
    for (int32_t pos : reply->GetPoses) {
        if (const Handle<PokeAwardBoxObj> box = EntryAt(_showPokeDatas.Cells(), pos)) {
            box->SetOpen(true);
            box->PlayOpenAni();
        }
    }
    const double end = Clock::Now() + _boxOpenAniTime;
    const Func<bool()> isOpening {this, [end] { return Clock::Now() < end; }};
    _requests.ActOut(_requests.WinningsOf(reply), isOpening, {this, [this, reply] { ShowPoked(reply); }});
}

void PokeAwardWnd::ShowPoked(const Ref<M2C_ActivityRewardPokeGet>& reply) {
    const Action<> update {this, [this, next = reply->NextType] { RecvGetUpdate(next); }};
    const Action<> tellStory {this, [won = _requests.WinningsOf(reply), update] { won.TellStory(update); }};
    if (reply->ShowResult.Count() == 1) return AwardOneGet::Create(reply->ShowResult[0], reply->SPGet, tellStory);
    ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult, tellStory);
}

void PokeAwardWnd::RecvGetUpdate(ActivityRewardPokeResultNext next) {
    SetShowData(next == ActivityRewardPokeResultNext::None);
    if (next == ActivityRewardPokeResultNext::AutoNext) AlertWnd::Create(kMovedOn);
    if (next == ActivityRewardPokeResultNext::AutoReset) AlertWnd::Create(kRefilled);
}

void PokeAwardWnd::NextBtnClick() {
    const uint64_t left = BoxProgress::Of(*_rewardGroupXml).Left;
    AlertYesNoWnd::Create(FormatString(TextId("Events.AskNextRound"), left), {this, &PokeAwardWnd::GoToNext});
}

void PokeAwardWnd::GoToNext() {
    _requests.Send(this, New<C2M_ActivityRewardPokeNext>({.ActivityId = _rewardGroupXml->Id}), kNext,
                   &PokeAwardWnd::ActivityRewardIntegralNextRecv);
}

void PokeAwardWnd::ActivityRewardIntegralNextRecv(Ref<M2C_ActivityRewardPokeNext>) {
    SetShowData();
    AlertWnd::Create(kNewGroup);
}

void PokeAwardWnd::DetailedBtnClick() {
    DrawItemDetailWnd::Create(_rewardGroupXml, BoxProgress::Of(*_rewardGroupXml).Box);
}

}  // namespace game
