#pragma once

#include "rules/battle/BattleUnit.h"

namespace game {

/// The hero's skills that materials can still raise, locked ones included.
inline Array<Ref<SkillInfo>> RaisableSkills(const BattleUnit& hero) {
    Array<Ref<SkillInfo>> skills = hero.GetBattleSkills();
    skills.AddRange(hero.PassiveSkills());
    skills.AddRange(hero.TriggerSkills());
    skills.RemoveIf([](const Ref<SkillInfo>& skill) { return skill->Xml().MaterialGroupId == 0 || skill->Level >= skill->Xml().MaxLevel; });
    return skills;
}

}  // namespace game
