#include "rules/damage/DamageBattleRows.h"

#include "libs/settings/Zip.h"
#include "protocol/records/Rewards.h"
#include "settings/Columns.h"

namespace game {

ENUM_NAMES("GameCore.DamageBattles.DamageBattlePlayType", DamageBattlePlayType, As("一般", None), As("活動", Arrive))

ROW_FIELDS("GameCore.DamageBattles.DamageBattleSetting", DamageBattleSetting, Id, PlayType, Name, Background, Banner, StartTimeInfo,
           EndTimeInfo, DailyAtkCnt, StageId, RecommendLv, RecommendHero, RecommendSkill, BaseTP, DailyTP, MaxTP, TalentIds)
TIME_FIELDS(DamageBattleSetting, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime})

bool DamageBattleSetting::OnLoadFinished() {
    RecommendHeros = ReadIds(RecommendHero);
    RecommendSkills = ReadIds(RecommendSkill);
    return Id != 0;
}

ROW_FIELDS("GameCore.DamageBattles.DamageBattleTalentSetting", DamageBattleTalentSetting, Id, Lv, SkillId, CostTP)

ROW_FIELDS("GameCore.DamageBattles.DamageBattleMDRKRewardSetting", DamageBattleMDRKRewardSetting, Id, Ranking, RewardContentText, QuestId,
           ItemId, ItemNum)

bool DamageBattleMDRKRewardSetting::OnLoadFinished() {
    if (Id == 0 || Ranking == 0) return false;
    Items = Zip<Ref<BaseItem>>(Shortest(), Zeros::SkipAny, ItemId, ItemNum);
    return true;
}

ROW_FIELDS("GameCore.DamageBattles.DamageBattleTDRKRewardSetting", DamageBattleTDRKRewardSetting, Id, Ranking, RewardContentText, QuestId,
           ItemId, ItemNum)

bool DamageBattleTDRKRewardSetting::OnLoadFinished() {
    if (Id == 0 || Ranking == 0) return false;
    Items = Zip<Ref<BaseItem>>(Shortest(), Zeros::SkipAny, ItemId, ItemNum);
    return true;
}

ROW_FIELDS("GameCore.DamageBattles.DamageBattleTDLVRewardSetting", DamageBattleTDLVRewardSetting, Id, Dmg, RewardContentText, QuestId,
           ItemId, ItemNum)

bool DamageBattleTDLVRewardSetting::OnLoadFinished() {
    if (Id == 0 || Dmg < 1) return false;
    Items = Zip<Ref<BaseItem>>(Shortest(), Zeros::SkipAny, ItemId, ItemNum);
    return true;
}

}  // namespace game
