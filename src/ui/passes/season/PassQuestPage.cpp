/*
 * Shows the quests of a pass by period and claims them, one by one or all together. The selected
 * tab, and for weeks also _selectPeriodTarget, decide which groups MonthlyActivityQuestXmls
 * returns; the list, the sorting and the claims all start from that result. UpdatePage refreshes
 * the weeks first, because their locks can change the selection, and then the list, the badges and
 * the window's button. Claims share _busy and finish by way of _claim, whose Refresh calls back to
 * the owner through OnRefresh. The style in Setup switches the behaviour that differs between
 * passes.
 */
#include "ui/passes/season/PassQuestPage.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/MonthlyActivities.h"
#include "protocol/Quests.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/QuestManager.h"
#include "ui/passes/season/MonthlyActivityContent.h"
#include "ui/shared/quests/QuestLists.h"
#include "ui/shared/ways/QuestRouter.h"
#include "ui/widgets/rewards/ItemReward.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"
#include "ui/widgets/tabs/TabButtonObj.h"

namespace game {

COMPONENT_FIELDS(PassQuestPage, _tabBtns, _tabObjArea, _tabWeekObj, _noQuestObj, _tabWeekBtnTemp, _scroller, _cellTemplate)

namespace {

using enum QuestPeriodType;
using BonusResult = M2C_GetMonthlyActivityQuestAllFin::ResultType;

const ResultTexts<M2C_GetMonthlyActivityQuestAllFin> kBonus {{BonusResult::Load_Db_Fail, 23044, As::Toast},
                                                             {BonusResult::Account_Not_Find, 23044, As::Toast},
                                                             {BonusResult::DataError, 18203},
                                                             {BonusResult::NoQuistXml, 23074},
                                                             {BonusResult::NoActivityXml, 23045, As::Toast},
                                                             {BonusResult::NotAllFin, 23072},
                                                             {BonusResult::IsGet, 23073}};

QuestPeriodType PeriodOf(PassQuestPage::QuestTabType tab) {
    using enum PassQuestPage::QuestTabType;
    return tab == Daily ? 每日 : tab == Weekly ? 周期間 : 期間;
}

// Takes the first entry for this pass and skips null ones. Zero means that the reply brought the
// pass nothing, which callers use to leave out the experience item.
uint32_t GainOf(const Array<Ref<MonthlyActivityGet>>& gets, uint32_t passId) {
    for (const Ref<MonthlyActivityGet>& get : gets) {
        if (get && get->SettingId == passId) return get->GetMonthlyActivity;
    }
    return 0;
}

bool HasBonus(const Array<Row<MonthlyActivityQuestSetting>>& groups) {
    return std::ranges::any_of(groups, [](Row<MonthlyActivityQuestSetting> group) { return group->AllFinExp != 0; });
}

/// Also true if there is no bonus.
bool AreAllClaimed(const Array<Row<MonthlyActivityQuestSetting>>& groups) {
    // Groups without a bonus pass the test, so they can't hold back the others. An empty list
    // passes as well.
    return std::ranges::all_of(groups, [](Row<MonthlyActivityQuestSetting> group) {
        return group->AllFinExp == 0 || MonthlyActivityContent::AreQuestsClaimed(*group, GData::ServerTime());
    });
}

}  // namespace

void PassQuestPage::SetPass(Setup setup) {
    _setup = std::move(setup);
    // The list goes back to the top, if the style wants that, before the owner refreshes.
    _claim.Refresh = {this, [this] {
        StartOver();
        _setup.OnRefresh();
    }};
    _claim.ShowsDraws = _setup.Style.ShowsDraws;
}

void PassQuestPage::Init() {
    using enum QuestTabType;
    _showDatas.Init(_scroller, _cellTemplate, {this, [this](const Row<QuestSetting>& quest, MonthlyActivityQuestObj& cell) {
        cell.SetData(MonthlyActivityQuestXmls(), quest, _setup.MonthlyActivity->GetExpBonus());
    }});
    _showDatas.OnNew = {this,
                        [this](MonthlyActivityQuestObj& cell) { cell.Initialize(_setup.ExpItemId, {this, &PassQuestPage::ObjCallBack}); }};
    _showDatas.WhenEmpty = _noQuestObj;
    // Must run before the loop below, which judges the weekly tab by the buttons made here.
    MakeWeeks();

    _tabs.Bind(_tabBtns, {{Daily}, {Weekly}, {Period}});
    int periods = 0;
    for (QuestTabType tab : {Daily, Weekly, Period}) {
        const Groups groups = Tables().MonthlyActivityQuestGroup.GetMonthlyActivityQuest(_setup.MonthlyActivity->Xml()->Id, PeriodOf(tab));
        // MakeWeeks drops some weekly groups, so a period with groups can still have no week to
        // show. That is why Weekly counts buttons and not groups.
        const bool isThere = tab == Weekly ? !_tabWeekBtns.IsEmpty() : !groups.IsEmpty();
        if (isThere) ++periods;
        if (_setup.Style.HidesEmptyPeriods) _tabs.SetAvailable(tab, isThere);
    }
    // If a style hides empty periods and only the daily one has quests, periods is 1 and the whole
    // tab area goes away, as there is nothing to choose.
    _tabObjArea->Show(periods > 1 || !_setup.Style.HidesEmptyPeriods);
    _tabs.Select(Daily);
    _tabs.OnShow = {this, [this](QuestTabType) {
        _showDatas.StartOver();  // the scroll position belongs to another period
        UpdatePage();
    }};
}

void PassQuestPage::MakeWeeks() {
    Groups weeks = Tables().MonthlyActivityQuestGroup.GetMonthlyActivityQuest(_setup.MonthlyActivity->Xml()->Id, 周期間);
    // Dropping target 0 also leaves 0 free to mean that no week is selected.
    weeks.RemoveIf([](Row<MonthlyActivityQuestSetting> group) { return group->PeriodTarget == 0 || group->Quests.IsEmpty(); });
    std::ranges::stable_sort(weeks, {}, [](Row<MonthlyActivityQuestSetting> group) { return group->PeriodTarget; });
    if (_setup.Style.StartsAtLatestWeek) _selectPeriodTarget = 0;
    for (Row<MonthlyActivityQuestSetting> week : weeks) {
        const bool isLock = !_setup.MonthlyActivity->PeriodTargetCheck(Clock::UtcNow(), week->PeriodTarget);
        // The weeks are in ascending order, so the last unlocked one wins: with weeks 1 and 2 open
        // and 3 locked, 2 stays selected. If all are locked, the selection stays 0.
        if (_setup.Style.StartsAtLatestWeek && !isLock) _selectPeriodTarget = week->PeriodTarget;
        auto tab = _tabWeekBtns.Emplace(Duplicate(_tabWeekBtnTemp, _tabWeekBtnTemp->Object().Parent()));
        tab->Show();
        tab->Init({this, [this](uint32_t chosen) {
            _selectPeriodTarget = chosen;
            StartOver();
            UpdatePage();
        }});
        tab->SetTab(week->PeriodTarget, isLock);
    }
}

void PassQuestPage::UpdateWeeks() {
    _tabWeekObj->Show(_tabs.Selected() == QuestTabType::Weekly && !_tabWeekBtns.IsEmpty());
    const DateTime now = _setup.Style.StartsAtLatestWeek ? Clock::UtcNow() : GData::ServerTime();
    // Locks are worked out again on each update, so a week can open while the page is in use.
    for (const auto& tab : _tabWeekBtns) tab->SetTab(tab->TabTarget(), !_setup.MonthlyActivity->PeriodTargetCheck(now, tab->TabTarget()));
    if (!_setup.Style.StartsAtLatestWeek) {
        auto isOpen = [&](const auto& tab) { return !tab->IsLock(); };
        auto isSelected = [&](const auto& tab) { return isOpen(tab) && tab->TabTarget() == _selectPeriodTarget; };
        // A selected week is kept as long as it is open. If week 1 is selected but locked while 2
        // and 3 are open, the selection moves to 2; with no open week it falls back to 1.
        if (std::ranges::none_of(_tabWeekBtns, isSelected)) {
            const auto first = std::ranges::find_if(_tabWeekBtns, isOpen);
            _selectPeriodTarget = first == _tabWeekBtns.end() ? 1 : (*first)->TabTarget();
        }
    }
    // A locked tab is given 0, which no tab has as its target, in place of the selected week.
    for (const auto& tab : _tabWeekBtns) tab->UpdateTab(tab->IsLock() ? 0 : _selectPeriodTarget);
}

PassQuestPage::Groups PassQuestPage::MonthlyActivityQuestXmls() const {
    Groups groups =
        Tables().MonthlyActivityQuestGroup.GetMonthlyActivityQuest(_setup.MonthlyActivity->Xml()->Id, PeriodOf(_tabs.Selected()));
    if (_tabs.Selected() != QuestTabType::Weekly) return groups;
    // A selected week that is locked or has no button gives an empty result, so neither its quests
    // nor its bonus are listed.
    const bool isOpen =
        std::ranges::any_of(_tabWeekBtns, [&](const auto& tab) { return tab->TabTarget() == _selectPeriodTarget && !tab->IsLock(); });
    groups.RemoveIf([&](Row<MonthlyActivityQuestSetting> group) { return !isOpen || group->PeriodTarget != _selectPeriodTarget; });
    return groups;
}

Array<QuestCal::Listed> PassQuestPage::Listed() const {
    // One memo serves all groups of this pass through the list.
    QuestCal::Memo memo;
    Array<QuestCal::Listed> listed;
    for (Row<MonthlyActivityQuestSetting> group : MonthlyActivityQuestXmls()) {
        listed.AddRange(MonthlyActivityContent::CheckWeekQuest(*group, GData::ServerTime(), memo));
    }
    // False sorts before true, so claimable quests lead and ids break ties. Take claimable 7,
    // unfinished 5 and claimed 3, the last two with CanGet false: ClaimedLast gives 7, 5, 3, and
    // without it the order is 7, 3, 5.
    std::ranges::sort(listed, {}, [&](const QuestCal::Listed& quest) {
        return std::tuple {!quest.CanGet, _setup.Style.ClaimedLast && quest.IsGet, quest.Xml->Id};
    });
    return listed;
}

void PassQuestPage::UpdatePage() {
    UpdateWeeks();
    Array<Row<QuestSetting>> quests;
    // The bonus is added ahead of the sorted quests. ObjCallBack recognises it by the null row.
    if (HasBonus(MonthlyActivityQuestXmls())) quests.Add(nullptr);
    for (const QuestCal::Listed& quest : Listed()) quests.Add(quest.Xml);
    _showDatas.Update(quests);
    UpdateTips();
    _setup.UpdateWndBtn();
}

// Badges.

bool PassQuestPage::HaveTip(std::initializer_list<QuestPeriodType> periods) const {
    const DateTime now = GData::ServerTime();
    // Only the opening period can be waived by the style; there must still be something to claim.
    return (_setup.Style.TipsWhenClosed || _setup.MonthlyActivity->Xml()->IsOpen(now)) &&
           _setup.MonthlyActivity->HaveQuestTip(now, periods);
}

bool PassQuestPage::HaveTip() const {
    return HaveTip({每日, 周期間, 期間});
}

void PassQuestPage::UpdateTips() {
    for (QuestTabType tab : {QuestTabType::Daily, QuestTabType::Weekly, QuestTabType::Period}) _tabs.SetTip(tab, HaveTip({PeriodOf(tab)}));
    // HaveWeekTip is asked without regard to the style or the opening period, so the result for
    // the whole weekly tab has to gate each week's badge.
    const bool isWeekly = HaveTip({周期間});
    for (const auto& tab : _tabWeekBtns)
        tab->SetTip(isWeekly && _setup.MonthlyActivity->HaveWeekTip(GData::ServerTime(), tab->TabTarget()));
}

bool PassQuestPage::CanGetAll() const {
    // A week's button stays active when the pass is over. A press then says so.
    if (_tabs.Selected() == QuestTabType::Weekly) return _setup.MonthlyActivity->HaveWeekTip(GData::ServerTime(), _selectPeriodTarget);
    return HaveTip({PeriodOf(_tabs.Selected())});
}

// Claims.

void PassQuestPage::ObjCallBack(ActionType type, Row<QuestSetting> quest) {
    // This stops the way to a quest's window too, not just claims.
    if (!_setup.MonthlyActivity->CheckOpen()) return;
    if (type == ActionType::GoWnd) {
        QuestRouter::Go(quest, {.EventStages = false});
    } else if (quest) {
        SendGetAward({quest->Id}, /*isAll=*/false);
    } else {
        // UpdatePage adds the null row only when some group has a bonus, so there was at least one
        // group when the row was made.
        QuestAllFinGetAward(*MonthlyActivityQuestXmls().First());
    }
}

void PassQuestPage::AllGetBtnClick() {
    if (_setup.MonthlyActivity->CheckOpen()) SendGetAward(ClaimableIds(Listed()), /*isAll=*/true);
}

void PassQuestPage::SendGetAward(const Array<uint32_t>& questIds, bool isAll) {
    // With no ids nothing is sent, so "claim all" on a list without claimable quests does nothing.
    // The hold is taken before the routine starts, which makes a second press in the meantime fail
    // the _busy test.
    if (!questIds.IsEmpty() && !_busy) _setup.Mono->Start(GetQuestReward(questIds, isAll, _busy.Take()));
}

// The ids and the unnamed hold are passed by value, so they live in the coroutine's own frame
// across both waits.
Routine PassQuestPage::GetQuestReward(Array<uint32_t> questIds, bool isAll, Busy::Hold) {
    // Read before the first wait: the player may switch to another tab or week meanwhile, and the
    // bonus must still belong to the quests that were claimed.
    const Groups groups = MonthlyActivityQuestXmls();
    const Ref<M2C_GetQuestReward> reply = co_await Ask(New<C2M_GetQuestReward>({.QuestIds = questIds}));
    if (!reply || QuestManager::CheckShowError(reply)) co_return;
    Ref<M2C_GetMonthlyActivityQuestAllFin> bonus;
    // Reached only after the quest claim was answered without an error, as the bonus depends on
    // every quest of the group being claimed.
    if ((isAll || _setup.Style.AlwaysAsksForBonus) && AreAllClaimed(groups)) {
        auto index = New<GetMonthlyActivityQuestAllFinIndex>({.Id = _setup.MonthlyActivity->Xml()->Id, .PeriodType = 每日});
        // AreAllClaimed is also true for an empty list, where First() would have nothing to
        // return.
        if (!groups.IsEmpty()) {
            index->PeriodType = groups.First()->PeriodType;
            index->PeriodTarget = groups.First()->PeriodTarget;
        }
        bonus = co_await Ask(New<C2M_GetMonthlyActivityQuestAllFin>({.QuestIndexs = {index}}));
    }
    ShowRecvResult(reply, bonus);
}

void PassQuestPage::ShowRecvResult(const Ref<M2C_GetQuestReward>& reply, const Ref<M2C_GetMonthlyActivityQuestAllFin>& bonus) {
    const uint32_t passId = _setup.MonthlyActivity->Xml()->Id;
    uint32_t gain = GainOf(reply->MonthlyActivityGets, passId);
    // A bonus that wasn't asked for, got no reply or was refused just adds nothing; the quest
    // rewards are still shown. If the quests bring 30 and the bonus 50, the player sees one entry
    // of 80.
    if (bonus && bonus->Result == BonusResult::Success) gain += GainOf(bonus->MonthlyActivityGets, passId);
    // Has to be added before _claim.Show, which is handed this same reply.
    if (gain != 0) reply->ShowResult.Add(ItemReward(_setup.ExpItemId, gain));
    _claim.Show(reply);
}

void PassQuestPage::QuestAllFinGetAward(const MonthlyActivityQuestSetting& group) {
    auto index =
        New<GetMonthlyActivityQuestAllFinIndex>({.Id = group.Id, .PeriodType = group.PeriodType, .PeriodTarget = group.PeriodTarget});
    // Uses the same _busy as the quest claims.
    Ask(this, New<C2M_GetMonthlyActivityQuestAllFin>({.QuestIndexs = {index}}), &PassQuestPage::GetMonthlyActivityQuestAllFinRecv, _busy);
}

void PassQuestPage::GetMonthlyActivityQuestAllFinRecv(Ref<M2C_GetMonthlyActivityQuestAllFin> reply) {
    if (kBonus.ShowError(reply)) return;
    // Without a gain no window opens, but the refresh below still runs, so the page catches up
    // with the claim.
    if (const uint32_t gain = GainOf(reply->MonthlyActivityGets, _setup.MonthlyActivity->Xml()->Id)) {
        ShowRresultToShow::ShowWndWithCheckOne({ItemReward(GetParameter<uint32_t>(ParameterDefine::ItemShow_MonthlyActivityItemId), gain)});
    }
    _claim.Refresh();
}

}  // namespace game
