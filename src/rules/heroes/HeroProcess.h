#pragma once

#include "protocol/records/Heroes.h"
#include "settings/Experience.h"

namespace game {

struct HeroSetting;

/// How heroes grow. EX heroes have experience curves of their own.
struct HeroProcess {
    /// The experience to the next level, rank or level of favourability; 0 after the last one.
    static int64_t GetNextLevelExp(bool isEx, const GameSettingContext& settings, int32_t level) {
        return GetNextExp(settings, LevelCurve(isEx), level);
    }
    static int64_t GetNextRankExp(bool isEx, const GameSettingContext& settings, int32_t rank) {
        return GetNextExp(settings, RankCurve(isEx), rank);
    }
    static int64_t GetNextFavorabilityExp(bool isEx, const GameSettingContext& settings, int32_t favorability) {
        return GetNextExp(settings, FavorabilityCurve(isEx), favorability);
    }

    static LevelExp HeroAddExp(bool isEx, const GameSettingContext& settings, int64_t addExp, int32_t maxLv, LevelExp now) {
        return AddExp(settings, LevelCurve(isEx), addExp, maxLv, now);
    }
    static LevelExp HeroAddRankExp(bool isEx, const GameSettingContext& settings, int64_t addExp, int32_t maxLv, LevelExp now) {
        return AddExp(settings, RankCurve(isEx), addExp, maxLv, now);
    }
    static LevelExp HeroAddFavorabilityExp(bool isEx, const GameSettingContext& settings, int64_t addExp, int32_t maxLv, LevelExp now) {
        return AddExp(settings, FavorabilityCurve(isEx), addExp, maxLv, now);
    }

    /// Makes a hero with all skills of the row; null without a row.
    static Ref<HeroData> CreateHero(Row<HeroSetting> heroXml, int32_t level);
    /// The highest level that the hero can reach after this breakthrough.
    static int32_t HeroMaxLevel(const GameSettingContext& settings, uint32_t heroId, int32_t breakthrougLevel);
    /// The player level that a breakthrough needs.
    static int32_t BreakthroughPlayerLevel(const GameSettingContext& settings, int32_t breakthrougLevel);
    static int64_t CalTotalBattlePower(const GameSettingContext& settings, const Array<Ref<HeroData>>& heros);
    /// How many heroes the player may pick in a campaign.
    static int32_t GetSelectGrowSpMaxNum(const GameSettingContext& settings, uint32_t groupId, int32_t playerLevel);
    /// The newest campaign that is open; 0 for none.
    static uint32_t GetSelectGrowSpId(const GameSettingContext& settings, DateTime utcNow);

    /// The potentials that can be stimulated.
    static Array<HeroStimulatePotentialType> CalStimulatePotentialTypes();
    /// -1 when there is no such potential.
    static int32_t GetStimulatePotentialLevel(HeroStimulatePotentialType potentialType, const HeroData& data);
    static void SetStimulatePotentialLevel(HeroStimulatePotentialType potentialType, HeroData& data, int32_t level);
    /// The item that stimulates the potential; 0 when there is none.
    static uint32_t GetStimulatePotentialItemId(HeroStimulatePotentialType potentialType, const GameSettingContext& settings);

private:
    static constexpr ExpCurve LevelCurve(bool isEx) { return isEx ? &ExpSetting::HeroExExp : &ExpSetting::HeroExp; }
    static constexpr ExpCurve RankCurve(bool isEx) { return isEx ? &ExpSetting::HeroExRank : &ExpSetting::HeroRank; }
    static constexpr ExpCurve FavorabilityCurve(bool isEx) {
        return isEx ? &ExpSetting::HeroExFavorability : &ExpSetting::HeroFavorability;
    }
};

}  // namespace game
