#pragma once

#include "protocol/records/Heroes.h"
#include "settings/GameSettingContext.h"

namespace game {

/// What one source adds to a hero, or several together. Rates are shares: 0.05 is 5 %.
struct StatBonus {
    Decimal HPRate, AtkRate, DefRate, Crit, CritDamageRate;
    int32_t HPRecover = 0, STRecover = 0, STAdd = 0;  // the first two each round, `STAdd` at each gain of ST
    Decimal NegativeBuffHitRate, AntiNegativeBuffRate;
    int32_t InitialST = 0;  // at the start of a battle

    StatBonus& operator+=(const StatBonus& other);

    /// Reads a row of any source: all have the same columns.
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

/// The sum of the group's rows up to the level that the hero has reached.
StatBonus BreakthroughLevelEffectAttribute(const GameSettingContext& settings, uint32_t effectId, int32_t breakthroughlevel);
StatBonus RankUpEffectAttribute(const GameSettingContext& settings, uint32_t effectId, int32_t rankLevel);
StatBonus FavorabilityEffectAttribute(const GameSettingContext& settings, uint32_t effectId, int32_t favorabilityLevel);

/// `asmrAdd` holds the ids of the voice dramas that were unlocked for the hero, joined by "#".
StatBonus ASMREffectAttribute(const GameSettingContext& settings, uint32_t checkHeroId, const Text& asmrAdd);

struct StimulatePotentialAdd {
    int64_t HPAdd = 0;
    int32_t AtkAdd = 0, DefAdd = 0;
    Decimal CritAdd, CritDamageAdd;
    int32_t HPRecoverAdd = 0, STRecoverAdd = 0, STAdd = 0;
    Decimal NegativeBuffHitAdd, AntiNegativeBuffAdd;

    void SetData(const GameSettingContext& settings, const HeroData& data);
    /// The bonus of a potential at `level`: the value of its row number `level`, not a sum.
    static Decimal GetValue(const Rows<HeroStimulatePotentialSetting>& rows, HeroStimulatePotentialType tarType, int32_t level);
};

}  // namespace game
