#pragma once

#include "rules/battle/BattleUnit.h"

// Picks the units that a skill reaches. `BattleModel::FindTargets` puts these rules together. What they draw, and how often, is part
// of the rules: every draw is one number of the battle's generator.

namespace game {

/// Whom a skill can be aimed at; oneself counts as a teammate.
enum class TargetSide : uint8_t { Nobody, Teammates, Enemies };
TargetSide SideOf(SkillTargetType type);

/// In slot order; an entry can be null where a rule found nobody.
using Units = Array<Ref<BattleUnit>>;

/// The candidates that fit the skill's rule, all those that tie; everybody alive when none does.
Units FindTargetWithJudge(Random& seed, const Units& candidates, SkillTargetJudgeType rule, uint32_t parameter);
/// The same, but possibly nobody.
Units FindTargetWithJudge_CanNoUnit(Random& seed, const Units& candidates, SkillTargetJudgeType rule, uint32_t parameter);

/// The one who provokes the unit, while it is among the candidates.
Ref<BattleUnit> FindProvocativeTarget(const BattleUnit& unit, const Units& candidates);
/// One whose ridicule holds now.
Ref<BattleUnit> FindRidiculeTarget(Random& seed, const Units& candidates);
Ref<BattleUnit> FindTargetWithHate(Random& seed, const Units& candidates);
/// One who needs what the skill restores.
Ref<BattleUnit> FindTargetWithSkillEffect(Random& seed, const Units& candidates, SkillInfo::AutoSkillKind kind);
/// No draw for fewer than two.
Ref<BattleUnit> GetRandomTarget(Random& seed, const Units& candidates);

/// Whom a skill hits that is aimed at `chosen`: that one alone, or the candidates in the skill's shape around it.
Units GetSkillTarget(const Units& candidates, const Ref<BattleUnit>& chosen, SkillTargetType type);
Units GetSpecialSkillTarget(const Units& candidates, const BattleUnit& chosen, SkillTargetType type);
/// The skills that hit a shape of the enemy's side.
bool HasTargetShape(SkillTargetType type);

}  // namespace game
