#include "ui/quests/QuestWnd.h"

#include "core/EnvironmentValue.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "rules/events/ActivityAdd.h"
#include "rules/quests/DailyCountAwards.h"
#include "state/WndGroupValueType.h"
#include "state/extensions/QuestExtensions.h"
#include "state/managers/ActivityAddManager.h"
#include "ui/quests/DailyCount.h"
#include "ui/shared/quests/QuestLists.h"
#include "ui/shared/ways/QuestRouter.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/time/RunningLine.h"

namespace game {

COMPONENT_FIELDS(QuestWnd, _heroBookId, _bg, _heroPicObj, _periodActivityShow, _dailyCountShow, _tabBtns, _scroller, _cellTemplate,
                 _noDataTip, _getAllLock, _getAllBtn)
const WindowSetup QuestWnd::Setup {.Template = "Assets/Bundles/GUI/QuestWnd/QuestWnd", .On = Layer::Main};

namespace {

using enum QuestCal::QuestShowTabType;

constexpr uint32_t kGrowthFundDoneText = 18126;

Text BgPath() {
    return PicturePath(EnvironmentValue(EnvironmentVariableDefine::Other_1_Bg));
}

Array<QuestCal::Listed> QuestsOf(std::initializer_list<QuestWnd::Tab> tabs) {
    QuestCal::Memo memo;
    Array<QuestCal::Listed> listed;
    for (QuestWnd::Tab tab : tabs) listed.AddRange(Service<QuestCal>().GetShowXml(tab, GData::ServerTime(), memo));
    return listed;
}

/// The hero cheers up with every award that is reached.
Text FaceFor(int32_t dailyCount) {
    const auto [first, second, third] = DailyCountAwards(Tables());
    if (dailyCount >= third.Count) return GameDefine::HeroPicFace_012_一般_臉紅;
    if (dailyCount >= second.Count) return GameDefine::HeroPicFace_042_樂_臉紅;
    if (dailyCount >= first.Count) return GameDefine::HeroPicFace_041_樂;
    return GameDefine::HeroPicFace_011_一般;
}

}  // namespace

void QuestWnd::Create(Tab defaultTab) {
    OpenOnTodaysLogin(OpenInLine<QuestWnd>(defaultTab));
}

Array<Text> QuestWnd::Assets(Tab) {
    return {BgPath()};
}

void QuestWnd::SetData(Tab defaultTab) {
    _bg->sprite = Loaded<Sprite>(BgPath());
    _heroPicObj->SetData(_heroBookId, /*useSkeleton=*/false);
    _dailyCountShow->Init();
    InitList();
    InitTabs(defaultTab);
    SetTips();
    ShowHelpOnFirstVisit(WndGroupValueType::QuestWnd);
}

void QuestWnd::InitList() {
    _showDatas.Init(_scroller, _cellTemplate, [](const Row<QuestSetting>& quest, QuestObj& row) { row.SetData(quest); });
    _showDatas.OnNew = {this, [this](QuestObj& row) { row.Initialize(&QuestExtensions::CanGoWnd, {this, &QuestWnd::ObjCallBack}); }};
    _showDatas.WhenEmpty = _noDataTip;
    _getAllBtn->Click.Add({this, [this] { _claim.Send(GetAwardIds()); }});
    _claim.Refresh = {this, [this] {
        SetShowData();
        SetTips();
    }};
    _claim.End = {this, &QuestWnd::CheckGrowthFundEnd};
}

void QuestWnd::InitTabs(Tab defaultTab) {
    _tabs.Bind(_tabBtns, {{Daily}, {Normal}, {Activity}, {Achievement}, {GrowthFund}});
    UpdateGrowthFundTab();
    _tabs.OnShow = {this, [this](Tab) { SetShowData(); }};
    _tabs.Select(defaultTab);
}

void QuestWnd::UpdateGrowthFundTab() {
    _tabs.SetAvailable(GrowthFund, !QuestsOf({GrowthFund}).IsEmpty());  // it lists nothing for those who own no fund
}

void QuestWnd::SetShowData() {
    _showDatas.StartOver();
    UpdateShowData();
}

void QuestWnd::OnOutdated() {
    if (_todaysLogin.Renew()) return;
    UpdateGrowthFundTab();
    UpdateShowData();
    SetTips();
}

void QuestWnd::UpdateShowData() {
    _showDatas.Update(InShowOrder(QuestsOf({_tabs.Selected()})));
    _getAllLock->Show(GetAwardIds().IsEmpty());
    ShowDailyCount();
    ShowBonus();
}

void QuestWnd::ShowDailyCount() {
    const int32_t count = DailyCountNow();
    _dailyCountShow->Show(_tabs.Selected() != GrowthFund);
    _dailyCountShow->SetCount(count);
    _heroPicObj->SetFacePic(FaceFor(count));
}

void QuestWnd::ShowBonus() {
    const ActivityAddStageAdd bonuses = Service<ActivityAddManager>().GetActivityAddStageAdd();
    const bool applies = _tabs.Selected() == Daily && bonuses.QuestDaily_Award_Add_Ratio() > 1;
    _periodActivityShow->SetData(applies ? ActivityAddManager::GetActivityAddQuestDailyAddText(bonuses) : Array<Text>());
}

void QuestWnd::SetTips() {
    for (Tab tab : {Daily, Normal, Activity, Achievement, GrowthFund})
        _tabs.SetTip(tab, Service<QuestCal>().GetShowTip(tab, GData::ServerTime()));
}

Array<uint32_t> QuestWnd::GetAwardIds() const {
    const Tab tab = _tabs.Selected();
    return ClaimableIds(tab == GrowthFund || tab == Achievement ? QuestsOf({tab}) : QuestsOf({Normal, Daily, Activity}));
}

void QuestWnd::ObjCallBack(QuestObj::ActionType actType, Row<QuestSetting> quest) {
    if (actType == QuestObj::ActionType::GoWnd) return QuestRouter::Go(quest);
    _claim.Send({quest->Id});
}

void QuestWnd::CheckGrowthFundEnd() {
    if (_tabs.Selected() != GrowthFund || !_showDatas.Items().IsEmpty()) return;
    AlertWnd::Create(kGrowthFundDoneText, 0, {this, [this] { _tabs.SetAvailable(GrowthFund, false); }});
}

}  // namespace game
