#pragma once

#include "libs/utilities/RandomOne.h"
#include "rules/events/ActivityAdd.h"
#include "server/Player.h"

namespace server {

/// Raises the proficiency of one of the hero's skills, drawn at random, after an explore or a raid. `lessonIn` says by how much; events may
/// add a bonus. Null when nothing was gained.
template <class Gain>
Ref<Gain> Practise(Player& player, const Guid& heroId, const std::function<int32_t(uint32_t skillId)>& lessonIn) {
    const Ref<HeroData> hero = player.Hero(heroId);
    if (!hero || hero->Skills.IsEmpty()) return nullptr;
    HeroSkill& skill = *RandomOne(hero->Skills);
    const float ratio = player.EventBonuses().Hero_Stage_SkillExp_Ratio(hero->HeroId);
    const int32_t gain = std::min(static_cast<int32_t>(static_cast<float>(lessonIn(skill.SkillId)) * ratio),
                                  player.Parameter<int32_t>(ParameterDefine::Max_Skill_Proficiency) - skill.Proficiency);
    if (gain <= 0) return nullptr;
    skill.Proficiency += gain;
    return New<Gain>({.HeroId = hero->HeroId, .SkillId = skill.SkillId, .AddValue = gain});
}

}  // namespace server
