/*
 * Answers what the player has reached, owns and can claim in a pass, by joining the tables with
 * the player's record and purchases. The constructor reads only tables; `UpdatePage` takes the
 * record and the tiers, and until it runs the pass looks untouched and unpaid. Questions about
 * levels and rewards use that snapshot, whereas those about quests go to `QuestCal` with the time
 * they are given. The badge checks of two pass windows are here as well, and work on fresh
 * snapshots.
 */
#include "ui/passes/season/MonthlyActivityContent.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "core/alerts/AlertMessage.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "rules/quests/QuestRows.h"
#include "settings/RowSearch.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/MonthlyActivityManager.h"
#include "ui/passes/season/EventActivityWnd.h"
#include "ui/passes/season/MonthlyActivityWnd.h"

namespace game {

using enum QuestPeriodType;

// `_levels` is looked up through `_xml`, because `xml` has been moved from by then. This relies on
// `_xml` being declared before `_levels` in the class.
MonthlyActivityContent::MonthlyActivityContent(Row<MonthlyActivitySetting> xml)
    : _xml(std::move(xml)), _levels(Tables().MonthlyActivityRewardGroup.GetMonthlyActivityReward(_xml->Id)) {
    // `TopLevel` takes the last row as the highest, so the order must be rising.
    std::ranges::stable_sort(_levels, {}, [](Row<MonthlyActivityRewardSetting> level) { return level->Level; });
}

MonthlyActivityContent MonthlyActivityContent::Now(Row<MonthlyActivitySetting> xml) {
    MonthlyActivityContent pass(std::move(xml));
    pass.UpdatePage();
    return pass;
}

void MonthlyActivityContent::UpdatePage() {
    _data = Service<MonthlyActivityManager>().GetData(_xml->Id);
    _elder = ReadTier(_xml->ElderIapId);
    _higher = ReadTier(_xml->HigherIapId);
    _total = ReadTier(_xml->TotalIapId);
}

MonthlyActivityContent::Tier MonthlyActivityContent::ReadTier(uint32_t iapId) {
    // An id of 0 means that the pass doesn't sell this tier, which then counts as not owned.
    if (iapId == 0) return {};
    const Row<IAPSetting> xml = IAPShopManager::GetIAPSetting(iapId);
    return {xml, Service<IAPShopManager>().HasGroupIaps(xml)};
}

// The bonuses add up: with shares of 0.1 and 0.2, a player who has both tiers gets 0.3. The total
// purchase opens both and so gives the same.
float MonthlyActivityContent::GetExpBonus() const {
    return (OwnsElder() ? _xml->ElderExpBonus : 0) + (OwnsHigher() ? _xml->HigherExpBonus : 0);
}

// Levels.

uint32_t MonthlyActivityContent::Level() const {
    return _data ? _data->Level : 0;
}

uint32_t MonthlyActivityContent::Activity() const {
    return _data ? _data->Activity : 0;
}

uint32_t MonthlyActivityContent::TopLevel() const {
    return _levels.IsEmpty() ? 0 : _levels.Last()->Level;
}

// A row that needs 0 experience counts as no next level, just like a missing row. A caller that
// gets a row can therefore divide by its `Activity`.
Row<MonthlyActivityRewardSetting> MonthlyActivityContent::NextLevel() const {
    Row<MonthlyActivityRewardSetting> next = Tables().MonthlyActivityRewards.Find({_xml->Id, Level() + 1});
    return next && next->Activity != 0 ? next : nullptr;
}

// Without a record the search runs over an empty list, so nothing counts as claimed. Null entries
// are skipped.
Ref<MonthlyActivityRewardData> MonthlyActivityContent::TakenOf(const MonthlyActivityRewardSetting& level) const {
    const Array<Ref<MonthlyActivityRewardData>> rewards = _data ? _data->Rewards : Empty;
    auto taken = std::ranges::find_if(rewards, [&](const auto& reward) { return reward && reward->Level == level.Level; });
    return taken == rewards.end() ? nullptr : *taken;
}

// A reached level stays claimable until its base reward is taken, whatever the tiers. After that
// it opens again only for a tier the player owns but hasn't claimed: someone who took the base
// reward of level 5 and later buys the elder tier can claim level 5 once more.
bool MonthlyActivityContent::CanGet(const MonthlyActivityRewardSetting& level) const {
    if (level.Level > Level()) return false;
    const Ref<MonthlyActivityRewardData> taken = TakenOf(level);
    if (!taken || !taken->GetBase) return true;
    return (OwnsElder() && !taken->GetElder) || (OwnsHigher() && !taken->GetHigher);
}

// The test of `TopLevel()` against 0 is needed for a pass without levels, where `Level() >=
// TopLevel()` would hold for everyone.
bool MonthlyActivityContent::HasLoop() const {
    return _xml->LoopItemId != 0 && _xml->LoopItemNum != 0 && _xml->LoopActivity != 0 && TopLevel() != 0 && Level() >= TopLevel();
}

// Below the last level `Activity()` counts toward the next level, so it must not be turned into
// repeated rewards.
uint32_t MonthlyActivityContent::LoopAmount() const {
    return HasLoop() ? _xml->LoopAmount(Activity()) : 0;
}

bool MonthlyActivityContent::HaveAwardTip() const {
    return LoopAmount() > 0 || std::ranges::any_of(_levels, [&](Row<MonthlyActivityRewardSetting> level) { return CanGet(*level); });
}

// Quests.

bool MonthlyActivityContent::PeriodTargetCheck(DateTime utcNow, uint32_t week) const {
    // Week 0 is refused before its start is looked up, as weeks count from 1.
    return week != 0 && utcNow >= _xml->WeekStart(week);
}

Array<QuestCal::Listed> MonthlyActivityContent::CheckWeekQuest(const MonthlyActivityQuestSetting& group, DateTime utcNow,
                                                               QuestCal::Memo& memo) {
    return Service<QuestCal>().ListShown(RowsNamed(Tables().Quest, group.Quests), utcNow, memo);
}

bool MonthlyActivityContent::HaveTip(const MonthlyActivityQuestSetting& group, DateTime utcNow, QuestCal::Memo& memo) {
    return std::ranges::any_of(CheckWeekQuest(group, utcNow, memo), &QuestCal::Listed::CanGet);
}

bool MonthlyActivityContent::HaveQuestTip(DateTime utcNow, std::initializer_list<QuestPeriodType> periods) const {
    // One memo serves all groups of this call, since they are all asked about the same moment. It
    // isn't kept for later calls, which may bring another time.
    QuestCal::Memo memo;
    for (QuestPeriodType period : periods) {
        for (Row<MonthlyActivityQuestSetting> group : Tables().MonthlyActivityQuestGroup.GetMonthlyActivityQuest(_xml->Id, period)) {
            // `PeriodTarget` is read as a week for this period only; groups of the other periods
            // are checked whatever it holds. During week 2 the groups of weeks 1 and 2 are looked
            // at and that of week 3 is skipped.
            if (period == 周期間 && !PeriodTargetCheck(utcNow, group->PeriodTarget)) continue;
            if (HaveTip(*group, utcNow, memo)) return true;
        }
    }
    return false;
}

bool MonthlyActivityContent::HaveQuestTip(DateTime utcNow) const {
    return HaveQuestTip(utcNow, {每日, 周期間, 期間});
}

bool MonthlyActivityContent::HaveWeekTip(DateTime utcNow, uint32_t week) const {
    if (!PeriodTargetCheck(utcNow, week)) return false;
    QuestCal::Memo memo;
    return std::ranges::any_of(Tables().MonthlyActivityQuestGroup.GetMonthlyActivityQuest(_xml->Id, 周期間),
                               [&](auto group) { return group->PeriodTarget == week && HaveTip(*group, utcNow, memo); });
}

// A group in which no quest has a row counts as claimed, because `all_of` is true for an empty
// list.
bool MonthlyActivityContent::AreQuestsClaimed(const MonthlyActivityQuestSetting& group, DateTime utcNow) {
    return std::ranges::all_of(RowsNamed(Tables().Quest, group.Quests),
                               [&](Row<QuestSetting> quest) { return Service<QuestCal>().QuestIsGetAward(quest, utcNow); });
}

// Being static, this reads the manager's current record and not the snapshot; `group.Id` is the id
// of the pass. Period and target must both match, so the bonus taken for week 2 doesn't count for
// week 3.
bool MonthlyActivityContent::IsBonusTaken(const MonthlyActivityQuestSetting& group) {
    const Ref<MonthlyActivityClient> data = Service<MonthlyActivityManager>().GetData(group.Id);
    return data && std::ranges::any_of(data->QuestAllFins, [&](const Ref<MonthlyActivityQuestAllFin>& taken) {
        return taken && taken->PeriodType == group.PeriodType && taken->PeriodTarget == group.PeriodTarget;
    });
}

bool MonthlyActivityContent::CheckOpen() const {
    constexpr uint32_t kNotYet = 23025, kOver = 23046;
    const DateTime now = GData::ServerTime();
    if (_xml->IsOpen(now)) return true;
    // The pass is known to be closed here, so a time before the start means it has yet to open,
    // and any other that it is over.
    AlertMessage::Create(GetString(now < _xml->StartTime ? kNotYet : kOver));
    return false;
}

// For badges in other windows. Only `AwardPage::CheckTip` asks whether the pass is open.

bool MonthlyActivityWnd::CheckTip(Row<MonthlyActivitySetting> xml, DateTime utcNow) {
    const auto pass = MonthlyActivityContent::Now(xml);
    return pass.HaveAwardTip() || pass.HaveQuestTip(utcNow);
}

// A closed pass has no reward badge, but its quests are still asked about and can light this one.
bool EventActivityWnd::CheckTip(Row<MonthlyActivitySetting> xml) {
    return AwardPage::CheckTip(xml) || MonthlyActivityContent::Now(xml).HaveQuestTip(GData::ServerTime());
}

bool EventActivityWnd::AwardPage::CheckTip(Row<MonthlyActivitySetting> xml) {
    // The test for an open pass comes first, so a closed one is answered without reading the
    // player's record.
    return xml->IsOpen(GData::ServerTime()) && MonthlyActivityContent::Now(xml).HaveAwardTip();
}

}  // namespace game
