#include "rules/battle/BattleModel.h"
#include "rules/battle/choice/HeroCommands.h"

namespace game {

CheckSkillResult BattleModel::CanUseSkill(const Ref<BattleUnit>& attacker, const Ref<SkillInfo>& skill) const {
    if (!attacker) return CheckSkillResult::Attacker_Null;
    if (!skill) return CheckSkillResult::Skill_Null;
    if (!skill->IsOpenUse()) return CheckSkillResult::Not_Open_Use;
    if (!attacker->IsAlive() && !skill->IsDeadTriggerSkill()) return CheckSkillResult::Attacker_Dead;
    if (skill->CD() > 0) return CheckSkillResult::CD_Round;
    if (!skill->HaveTimes()) return CheckSkillResult::Use_Times_Not_Enough;
    if (!attacker->CanUseSkill(skill)) return CheckSkillResult::Cost_Not_Enough;
    if (attacker->SealSkill() && !skill->IsSealUseSkill()) return CheckSkillResult::SealSkill;
    if (attacker->DontActive() && !skill->IsDontActiveTriggerSkill()) return CheckSkillResult::Dont_Active;
    return CheckSkillResult::Success;
}

CheckSkillResult BattleModel::CanUseSkillAndCost(const Ref<BattleUnit>& attacker, const Ref<SkillInfo>& skill) {
    CheckSkillResult result = CanUseSkill(attacker, skill);
    if (result == CheckSkillResult::Success) attacker->UseSkillCost(skill);
    return result;
}

void BattleModel::UseSkillJudge(UnitUseSkillData& data) {
    Ref<BattleUnit> unit = GetBattleUnit(data.Attacker);
    if (!unit || unit->DontActive()) return;
    if (unit->IsHero) {
        HeroUseSkillJudge(unit, data);
    } else {
        MonsterUseSkillAIJudge(unit, data);
    }
}

void BattleModel::HeroUseSkillJudge(const Ref<BattleUnit>& attacker, UnitUseSkillData& data) {
    SkillChoice choice;
    if (!attacker->SealSkill()) {
        const Ref<BattleUnitCommandCustom>& custom = attacker->CommandCustom();
        const bool isPVP = Kind() == BattleKind::PVP;
        if (!isPVP && custom && custom->useCustom) {
            choice = CustomHeroCommand(*this, attacker, *custom);
        } else {
            choice = DefaultHeroCommand(*this, attacker, /*useAce=*/isPVP || _isBossWave);
        }
    }
    if (!choice) {
        Ref<BattleUnit> target = NormalGetTarget(*this, attacker->NormalAtk, attacker);
        choice = {attacker->NormalAtk, target ? target->UniqueId : Guid()};
    }
    data.Skill = choice.Skill;
    data.Target = choice.Target;
}

void BattleModel::MonsterUseSkillAIJudge(const Ref<BattleUnit>& unit, UnitUseSkillData& data) {
    data.Skill = unit->NormalAtk;
    if (unit->SealSkill()) return;
    if (unit->CanUseAceSkill()) {
        data.Skill = unit->AceSkill;
        return;
    }
    Array<Ref<SkillInfo>> skills = unit->ActiveSkills();
    std::ranges::stable_sort(skills, std::greater(), &SkillInfo::SkillId);
    for (const Ref<SkillInfo>& skill : skills) {
        if (CanUseSkill(unit, skill) != CheckSkillResult::Success) continue;
        if (!skill->ConditionInfo.MonsterAIJudge(MonsterJudgedUnits(unit, skill->ConditionInfo))) continue;
        data.Skill = skill;
        return;
    }
}

Array<Ref<BattleUnit>> BattleModel::MonsterJudgedUnits(const Ref<BattleUnit>& unit, const SkillConditionInfo& condition) const {
    if (condition.Condition == SkillConditionType::Set_Monster_Dead) return GetMembers(unit->IsLeft, true);
    switch (condition.Refer) {
        case CoditionReferType::Self: return {unit};
        case CoditionReferType::Party: {
            Array<Ref<BattleUnit>> party = GetMembers(unit->IsLeft, true);
            party.RemoveIf([&](const Ref<BattleUnit>& other) { return other == unit; });
            return party;
        }
        case CoditionReferType::My_All: return GetMembers(unit->IsLeft, true);
        case CoditionReferType::Enemy: return GetMembers(unit->IsLeft, false);
        default: return Empty;
    }
}

}  // namespace game
