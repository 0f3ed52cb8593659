/*
 * Decides whether the season pass and the event pass have something to claim. Both join a test of
 * the level rewards, made against the player's record, with a test of the quests, made through
 * QuestCal. The level test comes first, and the quests are looked at only if it finds nothing.
 */
#include "ui/passes/PassTips.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "rules/quests/QuestRows.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/MonthlyActivityManager.h"
#include "ui/passes/EventActivityWnd.h"
#include "ui/passes/MonthlyActivityWnd.h"

namespace game {

namespace {

bool HasLevelReward(const MonthlyActivitySetting& pass) {
    Ref<MonthlyActivityClient> record = Service<MonthlyActivityManager>().GetData(pass.Id);
    if (!record) return false;
    // The group of TotalIapId counts as owning either paid tier.
    auto owns = [&](uint32_t tier) {
        const IAPShopManager& shop = Service<IAPShopManager>();
        return shop.HasGroupIaps(tier) || shop.HasGroupIaps(pass.TotalIapId);
    };
    uint32_t top = 0;
    for (Row<MonthlyActivityRewardSetting> level : Tables().MonthlyActivityRewardGroup.GetMonthlyActivityReward(pass.Id)) {
        // Taken before unreached levels are skipped, so top is the pass's highest level. With
        // levels up to 50 and a player at 30, it is still 50.
        top = std::max(top, level->Level);
        if (level->Level > record->Level) continue;
        auto taken = std::ranges::find(record->Rewards, level->Level, [](const auto& reward) { return reward->Level; });
        // No entry for a reached level means that nothing was taken there, so its base reward is
        // waiting.
        if (taken == record->Rewards.end() || !(*taken)->GetBase) return true;
        if ((!(*taken)->GetElder && owns(pass.ElderIapId)) || (!(*taken)->GetHigher && owns(pass.HigherIapId))) return true;
    }
    // From the top level on, looped rewards count too. A pass without reward rows leaves top at 0
    // and must not pass this test.
    return top != 0 && record->Level >= top && pass.LoopAmount(record->Activity) > 0;
}

bool HasQuestReward(const MonthlyActivitySetting& pass, DateTime utcNow) {
    using enum QuestPeriodType;
    QuestCal::Memo memo;
    for (QuestPeriodType period : {每日, 周期間, 期間}) {
        for (Row<MonthlyActivityQuestSetting> group : Tables().MonthlyActivityQuestGroup.GetMonthlyActivityQuest(pass.Id, period)) {
            // A weekly group waits for the start of its week, and a target of 0 names no week.
            if (period == 周期間 && (group->PeriodTarget == 0 || utcNow < pass.WeekStart(group->PeriodTarget))) continue;
            if (!ClaimableQuests(*group, utcNow, memo).IsEmpty()) return true;
        }
    }
    return false;
}

}  // namespace

Array<uint32_t> ClaimableQuests(const MonthlyActivityQuestSetting& group, DateTime utcNow, QuestCal::Memo& memo) {
    const QuestCal& quests = Service<QuestCal>();
    Array<uint32_t> ids;
    for (uint32_t id : group.Quests) {
        Row<QuestSetting> quest = Tables().Quest.Find(id);
        // Skips ids without a row in the table, quests not to be shown and those already rewarded.
        if (!quest || !quests.QuestIsCanShow(quest, utcNow, memo) || quests.QuestIsGetAward(quest, utcNow)) continue;
        if (quests.QuestIsComplete(quest, utcNow, memo)) ids.Add(id);
    }
    return ids;
}

bool MonthlyActivityWnd::CheckTip(Row<MonthlyActivitySetting> xml, DateTime utcNow) {
    return HasLevelReward(*xml) || HasQuestReward(*xml, utcNow);
}

bool EventActivityWnd::CheckTip(const QuestCal&, Row<MonthlyActivitySetting> xml) {
    // Only the level part depends on the pass being open; the quests are tested either way.
    return AwardPage::CheckTip(xml) || HasQuestReward(*xml, GData::ServerTime());
}

bool EventActivityWnd::AwardPage::CheckTip(Row<MonthlyActivitySetting> xml) {
    return xml->IsOpen(GData::ServerTime()) && HasLevelReward(*xml);
}

}  // namespace game
