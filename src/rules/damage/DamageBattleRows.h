#pragma once

#include "rules/items/RewardItems.h"
#include "settings/GroupIndex.h"
#include "settings/TimeWindow.h"

namespace game {

enum class DamageBattlePlayType : uint8_t { None, Arrive };
ENUM(DamageBattlePlayType)

struct DamageBattleSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"damage_battle.xml"}};

    uint32_t Id = 0;
    DamageBattlePlayType PlayType {};
    Text Name, Background, Banner, StartTimeInfo, EndTimeInfo;
    uint32_t DailyAtkCnt = 0, StageId = 0;
    uint16_t RecommendLv = 0;
    Text RecommendHero, RecommendSkill;           // ids between slashes
    uint32_t BaseTP = 0, DailyTP = 0, MaxTP = 0;  // talent points
    Array<uint32_t> TalentIds;

    DateTime StartTime, EndTime;
    Array<uint32_t> RecommendHeros, RecommendSkills;

    bool IsOpen(DateTime utcNow) const { return InWindow(utcNow, StartTime, EndTime); }
    /// The talent points that the player has received since `startTime`. `MaxTP` if that was never set.
    uint32_t GetTotalTp(DateTime startTime, DateTime utcNow, TimeSpan refreshTimeSpan) const;
    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    void TimeInitialize(const Text& timeZone);
    ROW(DamageBattleSetting)
};

/// A level of a talent.
struct DamageBattleTalentSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"damage_battle_talent.xml"}};

    uint32_t Id = 0, Lv = 0, SkillId = 0, CostTP = 0;

    std::pair<uint32_t, uint32_t> Index() const { return {Id, Lv}; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(DamageBattleTalentSetting)
};

/// The reward of some places in a ranking.
struct DamageBattleRankingReward {
    uint32_t Id = 0;
    int32_t Ranking = 0;  // the best place of the band
    Text RewardContentText;
    uint32_t QuestId = 0;
    Array<uint32_t> ItemId, ItemNum;

    Array<Ref<BaseItem>> Items;

    bool OnLoadFinished();

    std::pair<uint32_t, int32_t> Index() const { return {Id, Ranking}; }
    ROW(DamageBattleRankingReward)
};
/// For the ranking by the best single battle.
struct DamageBattleMDRKRewardSetting : DamageBattleRankingReward {
    static constexpr XmlSettingFileAttribute Files[] {{"damage_battle_mdrk_reward.xml"}};
    RECORD(DamageBattleMDRKRewardSetting, DamageBattleRankingReward)
};
/// For the ranking by the total damage.
struct DamageBattleTDRKRewardSetting : DamageBattleRankingReward {
    static constexpr XmlSettingFileAttribute Files[] {{"damage_battle_tdrk_reward.xml"}};
    RECORD(DamageBattleTDRKRewardSetting, DamageBattleRankingReward)
};

/// The reward for a player's own total damage.
struct DamageBattleTDLVRewardSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"damage_battle_tdlv_reward.xml"}};

    uint32_t Id = 0;
    int64_t Dmg = 0;
    Text RewardContentText;
    uint32_t QuestId = 0;
    Array<uint32_t> ItemId, ItemNum;

    Array<Ref<BaseItem>> Items;

    bool OnLoadFinished();

    std::pair<uint32_t, int64_t> Index() const { return {Id, Dmg}; }
    ROW(DamageBattleTDLVRewardSetting)
};

struct DamageBattleTalentGroup final : GroupIndex<&DamageBattleTalentSetting::Id> {
    /// The talent's levels.
    Array<Row<DamageBattleTalentSetting>> GetTalent(uint32_t id) const { return Find(id); }
    /// The cost of a talent's levels up to this one. `talent` is its id and level.
    static uint32_t GetTalentTotalCostTp(const GameSettingContext& settings, std::pair<uint32_t, uint32_t> talent);
};

struct DamageBattleTDLVRewardGroup final : GroupIndex<&DamageBattleTDLVRewardSetting::Id> {
    Array<Row<DamageBattleTDLVRewardSetting>> GetReward(uint32_t id) const { return Find(id); }
};

struct DamageBattleMDRKRewardGroup final : RankBands<DamageBattleMDRKRewardSetting> {
    Array<RankBand<DamageBattleMDRKRewardSetting>> GetReward(uint32_t id) const { return Find(id); }
    Row<DamageBattleMDRKRewardSetting> GetReward(uint32_t id, int32_t ranking) const { return At(id, ranking); }
};

struct DamageBattleTDRKRewardGroup final : RankBands<DamageBattleTDRKRewardSetting> {
    Array<RankBand<DamageBattleTDRKRewardSetting>> GetReward(uint32_t id) const { return Find(id); }
    Row<DamageBattleTDRKRewardSetting> GetReward(uint32_t id, int32_t ranking) const { return At(id, ranking); }
};

}  // namespace game
