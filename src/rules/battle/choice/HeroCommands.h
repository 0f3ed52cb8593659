#pragma once

#include "rules/battle/skills/SkillUse.h"
#include "rules/battle/skills/TargetSelection.h"

#include <functional>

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

/// How a command aims.
struct AimRules {
    std::function<bool(const BattleUnit& unit)> IsWorth;             // whether a unit needs the skill
    std::function<Ref<BattleUnit>(const Units& candidates)> Prefer;  // one of several for a skill that is aimed at one
    std::function<Ref<BattleUnit>(const Units& members)> NameOfAll;  // one for a skill that reaches the whole side
    bool ChecksSeveral = true;                                       // whether skills for several units look at the need too
};

/// The unit that a skill is aimed at; null when nobody is worth it.
Ref<BattleUnit> AimSkill(BattleModel& model, const Ref<SkillInfo>& skill, const Ref<BattleUnit>& unit, const AimRules& rules);

/// The first candidate with the lowest key.
template <class F>
Ref<BattleUnit> FirstBy(const Units& candidates, F keyOf) {
    if (candidates.IsEmpty()) return nullptr;
    return *std::ranges::min_element(candidates, {}, [&](const Ref<BattleUnit>& unit) { return keyOf(*unit); });
}
/// The most hurt; on equal rates the one in the lower slot.
inline Ref<BattleUnit> MostHurt(const Units& candidates) {
    return FirstBy(candidates, [](const BattleUnit& unit) { return std::pair(unit.HPRate(), unit.InitialPosition); });
}

}  // namespace game
