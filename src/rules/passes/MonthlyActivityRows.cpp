#include "rules/passes/MonthlyActivityRows.h"

#include "libs/settings/Zip.h"
#include "libs/utilities/Utility.h"
#include "protocol/records/Rewards.h"
#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.MonthlyActivities.MonthlyActivityType", MonthlyActivityType, As("一般", None), As("活動", Activity))

ROW_FIELDS("GameCore.MonthlyActivities.MonthlyActivitySetting", MonthlyActivitySetting, Id, ActivityType, StartTimeInfo, EndTimeInfo, Icon,
           Title, Logo, Background, EXPItemId, HeroId, HeroIdSkeleton, HeroId2, ElderTitle, HigherTitle, ElderIapId, HigherIapId,
           TotalIapId, ElderInfo, HigherInfo, BuyBanner, ElderExpBonus, HigherExpBonus, ElderShowItemIds, ElderShowItemNums,
           HigherShowItemIds, HigherShowItemNums, LoopItemId, LoopItemNum, LoopActivity)
ROW_REFERENCES(MonthlyActivitySetting, {"EXPItemId", "Item"}, {"ElderIapId", "IAP"}, {"ElderShowItemIds", "Item"}, {"HeroId", "HeroBook"},
               {"HeroId2", "HeroBook"}, {"HigherIapId", "IAP"}, {"HigherShowItemIds", "Item"}, {"LoopItemId", "Item"},
               {"TotalIapId", "IAP"}, {"Background", "LoadData/{0}.png"}, {"BuyBanner", "LoadData/{0}.png"}, {"Logo", "LoadData/{0}.png"},
               {"Icon", "DirectLinkData/MonthlyActivity/MonthlyActivity.spriteatlas#{0}"})
TIME_FIELDS(MonthlyActivitySetting, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime})

bool MonthlyActivitySetting::OnLoadFinished() {
    if (Id == 0) return false;
    ElderShowItems = Zip<Ref<BaseItem>>(Shortest(), Zeros::SkipAny, Given(ElderShowItemIds), Given(ElderShowItemNums));
    HigherShowItems = Zip<Ref<BaseItem>>(Shortest(), Zeros::SkipAny, Given(HigherShowItemIds), Given(HigherShowItemNums));
    return true;
}

uint32_t MonthlyActivitySetting::LoopAmount(int64_t activity) const {
    if (LoopItemId == 0 || LoopActivity == 0) return 0;
    return LoopItemNum * Utility::Truncate<uint32_t>(static_cast<float>(activity) / static_cast<float>(LoopActivity));
}

ROW_FIELDS("GameCore.MonthlyActivities.MonthlyActivityQuestSetting", MonthlyActivityQuestSetting, Id, PeriodType, PeriodTarget, AllFinExp,
           Quests)
ROW_REFERENCES(MonthlyActivityQuestSetting, {"Id", "MonthlyActivities"}, {"Quests", "Quest"})

ROW_FIELDS("GameCore.MonthlyActivities.MonthlyActivityRewardSetting", MonthlyActivityRewardSetting, Id, Level, Activity, BuyShopId,
           Important, BaseItemIds, BaseItemNums, ElderItemIds, ElderItemNums, HigherItemIds, HigherItemNums)
ROW_REFERENCES(MonthlyActivityRewardSetting, {"BaseItemIds", "Item"}, {"BuyShopId", "Shop"}, {"ElderItemIds", "Item"},
               {"HigherItemIds", "Item"}, {"Id", "MonthlyActivities"})

bool MonthlyActivityRewardSetting::OnLoadFinished() {
    if (Id == 0 || Level == 0) return false;
    BaseItems = Zip<Ref<BaseItem>>(Shortest(), Zeros::SkipAny, Given(BaseItemIds), Given(BaseItemNums));
    ElderItems = Zip<Ref<BaseItem>>(Shortest(), Zeros::SkipAny, Given(ElderItemIds), Given(ElderItemNums));
    HigherItems = Zip<Ref<BaseItem>>(Shortest(), Zeros::SkipAny, Given(HigherItemIds), Given(HigherItemNums));
    return true;
}

Array<Row<MonthlyActivityQuestSetting>> MonthlyActivityQuestGroup::QuestToMonthlyActivityQuest(uint32_t quest) const {
    auto found = _byQuest.find(quest);
    return found == _byQuest.end() ? Array<Row<MonthlyActivityQuestSetting>>() : found->second;
}

void MonthlyActivityQuestGroup::ClearGroup() {
    GroupIndex::ClearGroup();
    _byQuest.clear();
}

void MonthlyActivityQuestGroup::SetGroup(const GameSettingContext& context) {
    GroupIndex::SetGroup(context);
    for (Row<MonthlyActivityQuestSetting> row : RowsOf<MonthlyActivityQuestSetting>(context)) {
        for (uint32_t quest : row->Quests) {
            if (quest == 0) continue;
            auto& rows = _byQuest[quest];
            if (!rows.Contains(row)) rows.Add(row);
        }
    }
}

}  // namespace game
