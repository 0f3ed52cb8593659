#pragma once

#include "rules/battle/SkillUse.h"

// How heroes choose their actions when nobody chooses for them. A choice keeps nothing; it only draws from the battle's generator.

namespace game {

class BattleModel;

/// What a unit does next: a skill, and the unit that it is aimed at.
struct SkillChoice {
    Ref<SkillInfo> Skill;  // null: nothing was chosen
    Guid Target;           // empty: the skill's own rules pick the targets

    explicit operator bool() const { return static_cast<bool>(Skill); }
};

/// By the settings that the player made for the hero.
SkillChoice CustomHeroCommand(BattleModel& model, const Ref<BattleUnit>& unit, const BattleUnitCommandCustom& custom);
/// By the hero's play style.
SkillChoice DefaultHeroCommand(BattleModel& model, const Ref<BattleUnit>& unit, bool useAce);
/// Whom the hero attacks when no command has chosen; null for nobody.
Ref<BattleUnit> NormalGetTarget(BattleModel& model, const Ref<SkillInfo>& skill, const Ref<BattleUnit>& unit);

}  // namespace game
