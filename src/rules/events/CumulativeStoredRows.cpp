/*
 * Describes the tables of the top-up event to the settings loader and completes each reward step
 * once it is loaded. A group points to its steps through ListGroupId, and the type beside each
 * reward decides which table its id refers to.
 */
#include "rules/events/CumulativeStoredRows.h"

#include "libs/settings/Zip.h"
#include "settings/References.h"

namespace game {

ROW_FIELDS("GameCore.CumulativeStoreds.CumulativeStoredGroupSetting", CumulativeStoredGroupSetting, Id, ListGroupId, Name, Bg, HeroBookId,
           TitleBanner, Open, StartTimeInfo, EndTimeInfo)
ROW_REFERENCES(CumulativeStoredGroupSetting, {"HeroBookId", "HeroBook"}, {"ListGroupId", "CumulativeStoredRewardLists.GroupId"},
               {"Bg", "LoadData/{0}.png"}, {"TitleBanner", "LoadData/{0}.png"})
TIME_FIELDS(CumulativeStoredGroupSetting, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime})

ENUM_NAMES("GameCore.CumulativeStoreds.CumulativeStoredRewardType", CumulativeStoredRewardType, None, As("道具", Item), As("裝備", Equip),
           As("角色", Hero))

ROW_FIELDS("GameCore.CumulativeStoreds.CumulativeStoredRewardListSetting", CumulativeStoredRewardListSetting, Id, GroupId, RewardTypes,
           RewardIds, RewardAmounts, Required)
ROW_REFERENCES(CumulativeStoredRewardListSetting, {"RewardIds", "Equip", {"RewardTypes", "Equip"}},
               {"RewardIds", "Hero", {"RewardTypes", "Hero"}}, {"RewardIds", "Item", {"RewardTypes", "Item"}})

bool CumulativeStoredRewardListSetting::OnLoadFinished() {
    // A row with Id 0 is turned down before its rewards are built.
    if (Id == 0) return false;
    // Joins the three parallel arrays place by place: types {Item, Hero}, ids {5, 7} and amounts
    // {10, 1} give (Item, 5, 10) and (Hero, 7, 1). The arrays stand in the order of the members of
    // CumulativeStoredReward.
    Rewards = Zip<CumulativeStoredReward>(SameLength {"活動累積儲值獎勵清單表 Id:{0} 獎勵設定有誤，請檢查", Id}, Zeros::Keep, RewardTypes,
                                          RewardIds, RewardAmounts);
    return true;
}

}  // namespace game
