#include "ui/events/games/IntegralAwardWnd.h"

#include "core/Widgets.h"
#include "rules/events/EventBoards.h"
#include "settings/RowSearch.h"
#include "state/managers/ActivityRewardManager.h"
#include "ui/events/games/EventPieces.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(LadderStep, _getAwardBtn, _getAwardBtnLock, _isGetObj)
COMPONENT_FIELDS(IntegralAwardObj, _superIcon, _content)
COMPONENT_FIELDS(IntegralAwardWnd, _scroller, _cellTemplate, _allGetBtn, _allGetBtnMask)

const WindowSetup IntegralAwardWnd::Setup {.Template = "Assets/Bundles/GUI/IntegralAwardWnd/IntegralAwardWnd", .On = Layer::Main};
const EventDoor IntegralAwardWnd::Door {.Type = ActivityTargetType::Integral,
                                        .Story = EventDoor::ActivityDialogType::ActivityReward_Integral,
                                        .Help = WndGroupValueType::IntegralAwardWnd,
                                        .NotYet = 19304,
                                        .Over = 19305,
                                        .Period = 19003,
                                        .BackToOpener = 19002,
                                        .BackHome = 19007,
                                        .TellsWhenClosed = true,
                                        .HasTheme = false};

namespace {

using PointsResult = M2C_ActivityRewardIntegralGet::ResultType;

const ResultTexts<M2C_ActivityRewardIntegralGet> kTakePoints {
    Run(PointsResult::Load_Db_Fail, 19301, 2), {PointsResult::NoXml, 18203}, Run(PointsResult::NotOpen, 19304, 5)};

}  // namespace

void LadderStep::OnClick(Action<> claim) {
    _getAwardBtn->Click.Add(std::move(claim));
}

void LadderStep::ShowState(bool isReached, bool isTaken) {
    _getAwardBtn->Show(!isTaken);
    _getAwardBtnLock->Show(!isTaken && !isReached);
    _isGetObj->Show(isTaken);
}

void IntegralAwardObj::SetData(Row<ActivityRewardListSetting> xml, bool isReached, bool isTaken) {
    _superIcon->SetData(xml);
    _content->text = Format("{0}", xml->RewardParameter);
    ShowState(isReached, isTaken);
}

void IntegralAwardWnd::Create(uint32_t activityRewardId, Ref<CallBackWnd> backWndObj) {
    OpenEvent<IntegralAwardWnd>(activityRewardId, std::move(backWndObj));
}

void IntegralAwardWnd::SetUp() {
    _showDatas = SortedById(PrizesOf(Tables(), *_rewardGroupXml));
    _list.Init(_scroller, _cellTemplate,
               {this, [this](const Step& step, IntegralAwardObj& cell) { cell.SetData(step, IsReached(step), IsTaken(step)); }});
    _list.OnClick = {this, [this](const Step& step, IntegralAwardObj&) { ObjCallBack(step->Id); }};
    _list.Show(_showDatas);
    _list.JumpTo(StepBeforeFirstUntaken(_showDatas, [this](Step step) { return IsTaken(step); }));
    _allGetBtn->Click.Add({this, &IntegralAwardWnd::AllGetBtnClick});
    _allGetBtnMask->Show(!CanTakeAny());
}

bool IntegralAwardWnd::IsReached(Step step) const {
    return HeldCostItems() >= step->RewardParameter;
}

bool IntegralAwardWnd::IsTaken(Step step) const {
    return Service<ActivityRewardManager>().IsGetAward(_rewardGroupXml->Id, step->Id);
}

bool IntegralAwardWnd::CanTakeAny() const {
    return std::ranges::any_of(_showDatas, [this](Step step) { return IsReached(step) && !IsTaken(step); });
}

void IntegralAwardWnd::ObjCallBack(uint32_t settingId) {
    _requests.Send(this, New<C2M_ActivityRewardIntegralGet>({.ActivityId = _rewardGroupXml->Id, .SettingId = settingId}), kTakePoints,
                   &IntegralAwardWnd::ActivityRewardIntegralGetRecv);
}

void IntegralAwardWnd::AllGetBtnClick() {
    if (CanTakeAny()) ObjCallBack(LadderStep::kAllSteps);
}

void IntegralAwardWnd::ActivityRewardIntegralGetRecv(Ref<M2C_ActivityRewardIntegralGet> reply) {
    _requests.WinningsOf(reply).Show();
    ShowSteps();
}

void IntegralAwardWnd::ShowSteps() {
    _list.Refresh();
    _allGetBtnMask->Show(!CanTakeAny());
}

}  // namespace game
