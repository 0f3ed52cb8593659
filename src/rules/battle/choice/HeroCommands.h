#pragma once

#include "rules/battle/skills/SkillUse.h"
#include "rules/battle/skills/TargetSelection.h"

#include <functional>

// How heroes choose their actions when the player doesn't. Choosing changes nothing but the battle's generator.

namespace game {

class BattleModel;

struct SkillChoice {
    Ref<SkillInfo> Skill;  // null: nothing was chosen
    Guid Target;           // empty: the skill's own rules pick the targets

    explicit operator bool() const { return static_cast<bool>(Skill); }
};

/// Chooses by the settings that the player made for the hero.
SkillChoice CustomHeroCommand(BattleModel& model, const Ref<BattleUnit>& unit, const BattleUnitCommandCustom& custom);
/// Chooses by the hero's play style; with `useAce` the ace skill comes first.
SkillChoice DefaultHeroCommand(BattleModel& model, const Ref<BattleUnit>& unit, bool useAce);
/// The target of the hero's normal attack or ace skill; null for nobody.
Ref<BattleUnit> NormalGetTarget(BattleModel& model, const Ref<SkillInfo>& skill, const Ref<BattleUnit>& unit);

struct AimRules {
    std::function<bool(const BattleUnit& unit)> IsWorth;               // whether a unit needs the skill
    std::function<Ref<BattleUnit>(const Units& candidates)> Prefer;    // picks the one to aim at from several
    std::function<Ref<BattleUnit>(const Units& members)> PickFromAll;  // picks the one to name when the skill reaches all
    bool ChecksSeveral = true;                                         // false: skills for several units ignore `IsWorth`
};

/// The unit that a skill is aimed at; null when nobody is worth it.
Ref<BattleUnit> AimSkill(BattleModel& model, const Ref<SkillInfo>& skill, const Ref<BattleUnit>& unit, const AimRules& rules);

/// The first candidate with the lowest key.
template <class F>
Ref<BattleUnit> FirstBy(const Units& candidates, F keyOf) {
    if (candidates.IsEmpty()) return nullptr;
    return *std::ranges::min_element(candidates, {}, [&](const Ref<BattleUnit>& unit) { return keyOf(*unit); });
}
/// The candidate with the lowest HP rate; of equal ones that in the lowest slot.
inline Ref<BattleUnit> MostHurt(const Units& candidates) {
    return FirstBy(candidates, [](const BattleUnit& unit) { return std::pair(unit.HPRate(), unit.InitialPosition); });
}

}  // namespace game
