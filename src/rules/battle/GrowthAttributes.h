#pragma once

#include "protocol/records/Heroes.h"
#include "settings/GameSettingContext.h"

// What a hero has gained beside its level. It is added up once, when a unit is built.

namespace game {

/// What one source adds to a hero, or several together. Rates are shares: 0.05 is 5 %.
struct StatBonus {
    Decimal HPRate, AtkRate, DefRate, Crit, CritDamageRate;
    int32_t HPRecover = 0, STRecover = 0, STAdd = 0;  // for each round; for each gain of ST
    Decimal NegativeBuffHitRate, AntiNegativeBuffRate;
    int32_t InitialST = 0;  // at the start of a battle

    StatBonus& operator+=(const StatBonus& other);

    /// The rows of all sources name their columns alike.
    template <class R>
    static StatBonus Of(const R& row) {
        return {row.HP,
                row.Atk,
                row.Def,
                row.Crit,
                row.CritDamage,
                row.HPRecover,
                row.STRecover,
                row.STAdd,
                row.NegativeBuffHit,
                row.AntiNegativeBuff,
                row.InitialST};
    }
};

/// The rows of a group up to the level that the hero has reached.
StatBonus BreakthroughLevelEffectAttribute(const GameSettingContext& settings, uint32_t effectId, int32_t breakthroughlevel);
StatBonus RankUpEffectAttribute(const GameSettingContext& settings, uint32_t effectId, int32_t rankLevel);
StatBonus FavorabilityEffectAttribute(const GameSettingContext& settings, uint32_t effectId, int32_t favorabilityLevel);

/// The voice dramas that were unlocked for the hero: `asmrAdd` holds their ids, joined by "#".
StatBonus ASMREffectAttribute(const GameSettingContext& settings, uint32_t checkHeroId, const Text& asmrAdd);

/// What the stimulated potentials add.
struct StimulatePotentialAdd {
    int64_t HPAdd = 0;
    int32_t AtkAdd = 0, DefAdd = 0;
    Decimal CritAdd, CritDamageAdd;
    int32_t HPRecoverAdd = 0, STRecoverAdd = 0, STAdd = 0;
    Decimal NegativeBuffHitAdd, AntiNegativeBuffAdd;

    void SetData(const GameSettingContext& settings, const HeroData& data);
    /// The whole bonus of a potential at a level, which counts the rows of its kind from 1.
    static Decimal GetValue(const Rows<HeroStimulatePotentialSetting>& rows, HeroStimulatePotentialType tarType, int32_t level);
};

}  // namespace game
