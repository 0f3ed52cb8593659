#pragma once

#include "libs/settings/SettingTables.h"
#include "rules/heroes/HeroRows.h"

namespace game {

class ActivityAddStageAdd;
class GameSettingContext;

/// What of a hero is strengthened. Skills need no experience.
enum class HeroGrowSpType : int32_t { Lv, Rank, Skill, Favorability };

/// The bonuses on what strengthening a hero gives and costs. They apply in this order: event bonuses, those that the hero's own row gives
/// for some time, and those of the campaign for which the player picked the hero.
class HeroStrengthenAddCal {
public:
    HeroStrengthenAddCal(const ActivityAddStageAdd& stageAdd, const GameSettingContext& settings, uint32_t selectGrowSpId,
                         Array<uint32_t> selectGrowSpHeroIds);

    bool HaveActivityGrowUp() const;
    bool HaveXmlGrowUp(uint32_t heroId, DateTime utcNow) const;
    bool HaveSelectGrowUp(uint32_t heroId) const;

    /// `addValue` experience with all bonuses.
    int64_t GetGrowSpValue(HeroGrowSpType heroGrowSpType, DateTime utcNow, uint32_t heroId, int64_t addValue) const;
    // `costValue` with all discounts; never less than 1.
    uint32_t GetGrowSpSkillValue(DateTime utcNow, uint32_t heroId, uint32_t costValue) const;
    uint32_t GetGrowSpBreakthroughValue(DateTime utcNow, uint32_t heroId, uint32_t costValue) const;
    uint32_t GetGrowSpStimulatePotentialValue(DateTime utcNow, uint32_t heroId, uint32_t costValue) const;

    /// `baseValue` times `callValue`, which counts in whole percent. Rounded down.
    static int64_t FloatCalToLong(int64_t baseValue, float callValue);
    static uint32_t FloatCalToUint(uint32_t baseValue, float callValue);

private:
    float _hero_Strengthen_Exp_Scale, _hero_Strengthen_RankExp_Scale, _hero_Strengthen_Skill_Discount_Scale,
        _hero_Strengthen_FavorabilityExp_Scale;
    SettingDictionary<HeroSetting> _heroes;
    Row<HeroSelectGrowSpSetting> _heroSelectGrowSpSetting;
    Array<uint32_t> _selectGrowSpHeroIds;

    /// Null outside the time in which the hero's row gives bonuses.
    Row<HeroSetting> FindGrowing(uint32_t heroId, DateTime utcNow) const;
    /// Null when the player did not pick the hero.
    Row<HeroSelectGrowSpSetting> FindCampaign(uint32_t heroId) const;
};

}  // namespace game
