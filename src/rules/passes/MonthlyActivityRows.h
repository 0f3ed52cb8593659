#pragma once

#include "protocol/SharedKeys.h"
#include "rules/items/RewardItems.h"
#include "settings/GroupIndex.h"
#include "settings/TimeWindow.h"

#include <unordered_map>

namespace game {

enum class MonthlyActivityType : int32_t { None, Activity };
ENUM(MonthlyActivityType)

/// A season pass with a free tier and two paid ones, elder and higher.
struct MonthlyActivitySetting {
    static constexpr XmlSettingFileAttribute Files[] {{"monthly_activity.xml"}};

    uint32_t Id = 0;
    MonthlyActivityType ActivityType {};
    Text StartTimeInfo, EndTimeInfo, Icon, Title, Logo, Background;
    uint32_t EXPItemId = 0, HeroId = 0;
    bool HeroIdSkeleton = false;
    uint32_t HeroId2 = 0;
    Text ElderTitle, HigherTitle;
    uint32_t ElderIapId = 0, HigherIapId = 0, TotalIapId = 0;
    Text ElderInfo, HigherInfo, BuyBanner;
    float ElderExpBonus = 0, HigherExpBonus = 0;
    Array<uint32_t> ElderShowItemIds, ElderShowItemNums, HigherShowItemIds, HigherShowItemNums;
    uint32_t LoopItemId = 0, LoopItemNum = 0, LoopActivity = 0;  // the reward for every `LoopActivity` experience after the last level

    DateTime StartTime, EndTime;
    Array<Ref<BaseItem>> ElderShowItems, HigherShowItems;

    bool IsOpen(DateTime utcNow) const { return InWindow(utcNow, StartTime, EndTime); }
    /// When the quests of a week open. Weeks count from 1.
    DateTime WeekStart(uint32_t week) const { return StartTime + TimeSpan::Days(7 * (int64_t {week} - 1)); }
    /// How many loop items the player gets for `activity` experience after the last level.
    uint32_t LoopAmount(int64_t activity) const;
    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    void TimeInitialize(const Text& timeZone);
    ROW(MonthlyActivitySetting)
};

/// The quests of a pass for one of its periods.
struct MonthlyActivityQuestSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"monthly_activity_quest.xml"}};

    uint32_t Id = 0;
    QuestPeriodType PeriodType {};
    uint32_t PeriodTarget = 0;  // the week, from 1
    uint32_t AllFinExp = 0;
    Array<uint32_t> Quests;

    MonthlyActivityQuestIndex Index() const { return {Id, PeriodType, PeriodTarget}; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(MonthlyActivityQuestSetting)
};

struct MonthlyActivityRewardIndex {
    uint32_t Id = 0, Level = 0;

    bool operator==(const MonthlyActivityRewardIndex&) const = default;
};

struct MonthlyActivityRewardSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"monthly_activity_reward.xml"}};

    uint32_t Id = 0, Level = 0;
    uint32_t Activity = 0;  // the experience that reaches this level
    uint32_t BuyShopId = 0;
    bool Important = false;
    Array<uint32_t> BaseItemIds, BaseItemNums, ElderItemIds, ElderItemNums, HigherItemIds, HigherItemNums;

    Array<Ref<BaseItem>> BaseItems, ElderItems, HigherItems;

    bool OnLoadFinished();

    MonthlyActivityRewardIndex Index() const { return {Id, Level}; }
    ROW(MonthlyActivityRewardSetting)
};

/// The quests of a pass by period, and the passes' rows that hold a quest.
struct MonthlyActivityQuestGroup final : GroupIndex<&MonthlyActivityQuestSetting::Id, &MonthlyActivityQuestSetting::PeriodType> {
    Array<Row<MonthlyActivityQuestSetting>> GetMonthlyActivityQuest(uint32_t id, QuestPeriodType periodType) const {
        return Find(id, periodType);
    }
    Array<Row<MonthlyActivityQuestSetting>> QuestToMonthlyActivityQuest(uint32_t quest) const;

    void ClearGroup() override;
    void SetGroup(const GameSettingContext& context) override;

private:
    std::unordered_map<uint32_t, Array<Row<MonthlyActivityQuestSetting>>> _byQuest;
};

struct MonthlyActivityRewardGroup final : GroupIndex<&MonthlyActivityRewardSetting::Id> {
    /// The levels of the pass.
    Array<Row<MonthlyActivityRewardSetting>> GetMonthlyActivityReward(uint32_t id) const { return Find(id); }
};

}  // namespace game
