#include "rules/damage/DamageBattleRows.h"

#include "libs/settings/Zip.h"
#include "protocol/records/Rewards.h"
#include "settings/Columns.h"
#include "settings/GameSettingContext.h"
#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.DamageBattles.DamageBattlePlayType", DamageBattlePlayType, As("一般", None), As("活動", Arrive))

ROW_FIELDS("GameCore.DamageBattles.DamageBattleSetting", DamageBattleSetting, Id, PlayType, Name, Background, Banner, StartTimeInfo,
           EndTimeInfo, DailyAtkCnt, StageId, RecommendLv, RecommendHero, RecommendSkill, BaseTP, DailyTP, MaxTP, TalentIds)
ROW_REFERENCES(DamageBattleSetting, {"RecommendHero", "Hero"}, {"RecommendSkill", "Skill"}, {"StageId", "Stage"},
               {"TalentIds", "DamageBattleTalent"}, {"Background", "LoadData/{0}.png"},
               {"Banner", "LoadData/BannerPic/BannerPic.spriteatlas#{0}"})
TIME_FIELDS(DamageBattleSetting, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime})

bool DamageBattleSetting::OnLoadFinished() {
    RecommendHeros = ReadIds(RecommendHero);
    RecommendSkills = ReadIds(RecommendSkill);
    return Id != 0;
}

uint32_t DamageBattleSetting::GetTotalTp(DateTime startTime, DateTime utcNow, TimeSpan refreshTimeSpan) const {
    if (startTime.Ticks < 1) return MaxTP;
    TimeSpan since = Settings::UtcToGame(utcNow) - (Settings::UtcToGame(startTime).Date() + refreshTimeSpan);
    return since.Ticks < 0 ? 0 : std::min(BaseTP + DailyTP * static_cast<uint32_t>(since.Day()), MaxTP);
}

ROW_FIELDS("GameCore.DamageBattles.DamageBattleTalentSetting", DamageBattleTalentSetting, Id, Lv, SkillId, CostTP)
ROW_REFERENCES(DamageBattleTalentSetting, {"SkillId", "Skill"})

ROW_FIELDS("GameCore.DamageBattles.DamageBattleRankingReward", DamageBattleRankingReward, Id, Ranking, RewardContentText, QuestId, ItemId,
           ItemNum)
ROW_FIELDS("GameCore.DamageBattles.DamageBattleMDRKRewardSetting", DamageBattleMDRKRewardSetting)
ROW_REFERENCES(DamageBattleMDRKRewardSetting, {"Id", "DamageBattle"}, {"ItemId", "Item"}, {"QuestId", "Quest"})
ROW_FIELDS("GameCore.DamageBattles.DamageBattleTDRKRewardSetting", DamageBattleTDRKRewardSetting)
ROW_REFERENCES(DamageBattleTDRKRewardSetting, {"Id", "DamageBattle"}, {"ItemId", "Item"}, {"QuestId", "Quest"})

bool DamageBattleRankingReward::OnLoadFinished() {
    if (Id == 0 || Ranking == 0) return false;
    Items = Zip<Ref<BaseItem>>(Shortest(), Zeros::SkipAny, ItemId, ItemNum);
    return true;
}

ROW_FIELDS("GameCore.DamageBattles.DamageBattleTDLVRewardSetting", DamageBattleTDLVRewardSetting, Id, Dmg, RewardContentText, QuestId,
           ItemId, ItemNum)
ROW_REFERENCES(DamageBattleTDLVRewardSetting, {"Id", "DamageBattle"}, {"ItemId", "Item"}, {"QuestId", "Quest"})

bool DamageBattleTDLVRewardSetting::OnLoadFinished() {
    if (Id == 0 || Dmg < 1) return false;
    Items = Zip<Ref<BaseItem>>(Shortest(), Zeros::SkipAny, ItemId, ItemNum);
    return true;
}

uint32_t DamageBattleTalentGroup::GetTalentTotalCostTp(const GameSettingContext& settings, std::pair<uint32_t, uint32_t> talent) {
    uint32_t cost = 0;
    auto [id, level] = talent;
    while (Row<DamageBattleTalentSetting> row = settings.DamageBattleTalent.Find({id, level})) {
        cost += row->CostTP;
        if (level < 2) break;
        --level;
    }
    return cost;
}

}  // namespace game
