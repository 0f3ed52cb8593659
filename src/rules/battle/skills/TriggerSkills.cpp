#include "rules/battle/BattleModel.h"

namespace game {

TriggerSkillInfo::TriggerSkillInfo(Ref<BattleUnit> unit, Ref<SkillInfo> skill, const Ref<BattleUnit>& refer,
                                   const Ref<BattleUnit>& attacker, CoditionReferType referType)
    : _unit(std::move(unit)),
      _skill(std::move(skill)),
      _target(refer && refer != _unit ? refer->UniqueId : Guid()),
      _attacker(attacker ? attacker->UniqueId : Guid()),
      _referType(referType) {}

Guid TriggerSkillInfo::Target() const {
    const bool refersToOwnSide =
        _referType == CoditionReferType::Self || _referType == CoditionReferType::Party || _referType == CoditionReferType::My_All;
    return refersToOwnSide && _skill && _skill->TargetType() == SkillTargetType::Enemy_One ? _attacker : _target;
}

UnitUseSkillData TriggerSkillInfo::ToAction() const {
    return {.Attacker = UniqueId(),
            .Skill = _skill,
            .Target = Target(),
            .ToCoverAttack = _unit && _unit->ToCoverAttack,
            .IsCoverAttack = IsCoverAttack};
}

void BattleModel::SetTriggerSkillInfo(SkillConditionType condition, const Ref<BattleUnit>& refer, int32_t parameter) {
    ForEachUnit([&](const Ref<BattleUnit>& unit) {
        if (unit->SealSkill()) return;
        for (const Ref<SkillInfo>& skill : unit->TriggerSkills()) {
            if (!unit->AnswersTo(*skill, condition, *refer)) continue;
            if (unit->DontActive() && !skill->Xml().DontActiveTrigger) continue;
            if (!SkillIsTrigger(*skill, parameter, *unit)) continue;
            skill->IsTriggered = true;
            _triggerSkills.emplace_back(unit, skill, refer, nullptr, skill->ConditionInfo.Refer);
        }
    });
}

bool BattleModel::SkillIsTrigger(const SkillInfo& skill, int32_t parameter, const BattleUnit& unit) const {
    if (skill.ConditionInfo.Condition == SkillConditionType::Unit_Amount) {
        parameter = CountUnits(skill.ConditionInfo.Refer, unit);
    } else if (skill.ConditionInfo.Condition == SkillConditionType::Before_Round_Assignation_Feature) {
        parameter = 0;
    }
    return skill.IsTrigger(_settings, parameter);
}

int32_t BattleModel::CountUnits(CoditionReferType refer, const BattleUnit& unit) const {
    int32_t party = 0, enemies = 0;
    ForEachAliveUnit([&](const Ref<BattleUnit>& other) {
        int32_t& side = other->IsLeft == unit.IsLeft ? party : enemies;
        ++side;
    });
    switch (refer) {
        case CoditionReferType::None: return party + enemies;
        case CoditionReferType::Self: return 1;
        case CoditionReferType::Party: return party - unit.IsAlive();
        case CoditionReferType::My_All: return party;
        case CoditionReferType::Enemy: return enemies;
        default: return 0;
    }
}

bool BattleModel::HasTriggerSkill(SkillConditionType condition) const {
    bool has = false;
    ForEachUnit([&](const Ref<BattleUnit>& unit) {
        for (const Ref<SkillInfo>& skill : unit->TriggerSkills()) has |= skill->ConditionInfo.Condition == condition;
    });
    return has;
}

void BattleModel::HPBetweenPercentTriggerSkill() {
    if (!HasTriggerSkill(SkillConditionType::HP_Between_Percent)) return;
    ForEachAliveUnit(
        [&](const Ref<BattleUnit>& unit) { SetTriggerSkillInfo(SkillConditionType::HP_Between_Percent, unit, unit->HPPercent()); });
}

}  // namespace game
