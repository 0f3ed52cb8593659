#pragma once

#include "rules/battle/BattleUnit.h"

// Picks the units that a skill reaches. `BattleModel::FindTargets` puts these rules together. How often they draw from the battle's
// generator, and in which order, is part of the rules.

namespace game {

/// Whom a skill can be aimed at; oneself counts as a teammate.
enum class TargetSide : uint8_t { Nobody, Teammates, Enemies };
TargetSide SideOf(SkillTargetType type);

/// In slot order; an entry can be null where a rule found nobody.
using Units = Array<Ref<BattleUnit>>;

/// The candidates that fit the rule best, with all ties; everybody alive when none fits.
Units FindTargetWithJudge(Random& seed, const Units& candidates, SkillTargetJudgeType rule, uint32_t parameter);
/// Like `FindTargetWithJudge`, but returns nobody when none fits.
Units FindTargetWithJudge_CanNoUnit(Random& seed, const Units& candidates, SkillTargetJudgeType rule, uint32_t parameter);

/// The candidate who has provoked the unit, or null.
Ref<BattleUnit> FindProvocativeTarget(const BattleUnit& unit, const Units& candidates);
/// Draws whose ridicule works this time, and picks one of these, or null.
Ref<BattleUnit> FindRidiculeTarget(Random& seed, const Units& candidates);
/// Draws one of several candidates; more hate makes it likelier.
Ref<BattleUnit> FindTargetWithHate(Random& seed, const Units& candidates);
/// Of several candidates, for `AddST` the one closest to its ace skill, for `AddHP` nearly always null, else a random one.
Ref<BattleUnit> FindTargetWithSkillEffect(Random& seed, const Units& candidates, SkillInfo::AutoSkillKind kind);
/// Draws only for two or more candidates.
Ref<BattleUnit> GetRandomTarget(Random& seed, const Units& candidates);

/// The units that a skill hits when aimed at `chosen`: that one alone, or the candidates in the skill's shape around it.
Units GetSkillTarget(const Units& candidates, const Ref<BattleUnit>& chosen, SkillTargetType type);
Units GetSpecialSkillTarget(const Units& candidates, const BattleUnit& chosen, SkillTargetType type);
/// True for skills that hit a shape on the enemy's side, like a cross.
bool HasTargetShape(SkillTargetType type);

}  // namespace game
