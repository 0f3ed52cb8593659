#pragma once

#include "rules/battle/BattleUnit.h"

namespace game {

/// Computes hits and heals. `seed` is the battle's generator.
struct BattleCalculation {
    static bool CalculateCrit(Random& seed, const Decimal& crit);

    static int64_t CalculateDamage(const GameSettingContext& settings, Random& seed, const BattleUnit& attacker, const BattleUnit& target,
                                   ElementType skillElement, SkillType skillType, const SkillEffectInfo& effect,
                                   const Array<SkillEffectInfo>& addeffects, bool isCoverAttack);

    /// What the attack modifiers add to the damage rate. `isCounter`: the target is weak to the skill's element.
    static Decimal GetAddAtkRate(const Array<SkillEffectInfo>& infos, ElementType skillElement, const BattleUnit& target, bool isCounter);

    /// Below 0 for a loss.
    static int64_t CalculateHPChange(const BattleUnit& target, const SkillEffectInfo& effect);
};

/// Above 0 where the target is weak to the skill, below where it resists.
Decimal ElementCounter(const GameSettingContext& settings, ElementType targetElement, ElementType skillElement);
/// Draws once; `chance` is from 0 to 1. The draw is compared as a decimal of at most seven digits.
bool DrawChance(Random& seed, const Decimal& chance);

}  // namespace game
