#include "rules/battle/BattleModel.h"
#include "rules/battle/skills/BattleCalculation.h"

namespace game {

namespace {

using EffectType = DamageInfo::EffectType;

// The ST for a hit that takes all HP, by an attack or otherwise; smaller hits give less. Attacks add `kSTOfAttack`.
constexpr int64_t kSTOfFullAttack = 25;
constexpr int64_t kSTOfFullLoss = 500;
constexpr int32_t kSTOfAttack = 25;

/// The record of this effect on the unit; a new one if there is none yet.
DamageInfo& RecordOf(UseSkillInfo& info, const Ref<BattleUnit>& target, EffectType effect) {
    if (DamageInfo* record = info.FindSameUnitEffectInfo(target->UniqueId, effect)) return *record;
    info.AddDamage({.Target = target, .Effect = effect, .IsTeammate = info.IsTeammate()});
    return info.Result.DamageInfos.Last();
}

/// Marks a hit that misses or has no effect, and returns true for it.
bool IsAvoided(DamageInfo& hit) {
    const BattleUnit &attacker = *hit.Attacker, &target = *hit.Target;
    hit.IsDamageNoEffect = target.Invincible() && !attacker.Break();
    hit.IsMiss = !hit.IsDamageNoEffect && (attacker.Blind() || (target.Flee() && !attacker.Hit()));
    return hit.IsDamageNoEffect || hit.IsMiss;
}

AddResult TryAddBuff(Random& seed, const BattleUnit& attacker, BattleUnit& target, const Decimal& hitRate, Row<BuffSetting> buff) {
    return target.CanAddBuff(&seed, hitRate, attacker.NegativeBuffHit(), attacker.PositiveBuffHitAdd(), attacker.NegativeBuffHitAdd(),
                             buff);
}

}  // namespace

DamageInfo* UseSkillInfo::FindSameUnitEffectInfo(const Guid& uniqueId, EffectType effect) {
    auto same = std::ranges::find_if(Result.DamageInfos, [&](const DamageInfo& info) { return info.IsSame(uniqueId, effect); });
    return same == Result.DamageInfos.end() ? nullptr : same;
}

BattleModel::ApplyEffect BattleModel::EffectOf(SkillEffectType type) {
    switch (type) {
        case SkillEffectType::Attack: return &BattleModel::Attack;
        case SkillEffectType::HP_Change: return &BattleModel::HPChange;
        case SkillEffectType::ST_Recovery: return &BattleModel::STRecovery;
        case SkillEffectType::Add_Buff: return &BattleModel::AddBuff;
        case SkillEffectType::Skill_CD_Dec: return &BattleModel::SkillCDDec;
        case SkillEffectType::Remove_Buff: return &BattleModel::RemoveBuff;
        default: return nullptr;
    }
}

UseSkillResult BattleModel::CalculateUseSkill(const Ref<SkillInfo>& skill, const Guid& attacker, const Guid& target, bool isCoverAttack) {
    return CalculateUseSkill(
        {.Skill = skill, .Attacker = GetBattleUnit(attacker), .Target = GetBattleUnit(target), .IsCoverAttack = isCoverAttack});
}

UseSkillResult BattleModel::CalculateUseSkill(UseSkillInfo info) {
    if (info.Attacker && info.Attacker->IsLeft) _finalAttackLeftUnit = info.Attacker;
    const Array<Ref<BattleUnit>> targets = FindTargets(info);
    if (targets.IsEmpty()) return std::move(info.Result);
    for (const SkillEffectInfo& effect : info.Skill->EffectInfos) {
        ApplyEffect apply = EffectOf(effect.Effect());
        if (!apply) continue;
        for (const Ref<BattleUnit>& target : targets) {
            if (target) (this->*apply)(info, effect, target);
        }
    }
    return std::move(info.Result);
}

void BattleModel::Attack(UseSkillInfo& info, const SkillEffectInfo& effectInfo, const Ref<BattleUnit>& target) {
    BattleUnit& attacker = *info.Attacker;
    DamageInfo hit {.Attacker = info.Attacker,
                    .Target = target,
                    .Effect = EffectType::Attack,
                    .IsTeammate = info.IsTeammate(),
                    .IsMainTarget = target->UniqueId == (info.Target ? info.Target->UniqueId : Guid())};
    if (!IsAvoided(hit)) {
        const SkillInfo& skill = *info.Skill;
        hit.ElementRate = ElementCounter(_settings, target->Element, skill.Element);
        hit.Value = BattleCalculation::CalculateDamage(_settings, _battleSeed, attacker, *target, skill.Element, skill.Type(), effectInfo,
                                                       skill.AttackEffectInfos, info.IsCoverAttack);
        hit.IsCrit = target->Weakness() || BattleCalculation::CalculateCrit(_battleSeed, attacker.Crit() + effectInfo.Parameter3);
        if (hit.IsCrit) {
            hit.Value = (hit.Value * attacker.CritDamage()).ToLong();
            attacker.DecBuffTimes(CostRuleType::Use_Success, BuffEffect::Crit_Damage_Add);
            attacker.DecBuffTimes(CostRuleType::Use_Success, BuffEffect::Crit_Damage_Dec);
        }
        Hurt(info, target, hit.Value, kSTOfFullAttack, kSTOfAttack);
    }
    info.AddDamage(std::move(hit));
}

void BattleModel::HPChange(UseSkillInfo& info, const SkillEffectInfo& effectInfo, const Ref<BattleUnit>& target) {
    int64_t change = BattleCalculation::CalculateHPChange(*target, effectInfo);
    if (change >= 0) {
        DamageInfo& heal = RecordOf(info, target, EffectType::Recover_HP);
        heal.Attacker = info.Attacker;
        heal.Value += change;
        target->SetHP(target->HP() + change);
        target->DecBuffTimes(CostRuleType::Use_Success, BuffEffect::Dont_Recover_HP);
        return;
    }
    DamageInfo hit {.Attacker = info.Attacker, .Target = target, .Effect = EffectType::Attack, .IsTeammate = info.IsTeammate()};
    if (!IsAvoided(hit)) {
        hit.Value = -change;
        Hurt(info, target, hit.Value, kSTOfFullLoss, 0);
    }
    info.AddDamage(std::move(hit));
}

void BattleModel::Hurt(UseSkillInfo& info, const Ref<BattleUnit>& target, int64_t damage, int64_t fullST, int32_t fixedST) {
    target->SetHP(target->HP() - damage);
    info.Attacker->CumulativeDamage += damage;
    target->GainSTFromHit(damage, fullST, fixedST);
    for (const Ref<Buff>& buff : info.Attacker->GetAtkAddBuff()) {
        Row<BuffSetting> added = _settings.Buff.Find(static_cast<uint32_t>(buff->Parameter2()));
        if (!added) continue;
        AddResult result = TryAddBuff(_battleSeed, *info.Attacker, *target, buff->Parameter1(), added);
        RecordOf(info, target, EffectType::Add_Buff)
            .Buffs.Add({.Result = result,
                        .Attacker = info.Attacker->UniqueId,
                        .Xml = added,
                        .Level = 1,
                        .Round = buff->Parameter4(),
                        .Times = buff->Parameter5()});
    }
}

void BattleModel::STRecovery(UseSkillInfo& info, const SkillEffectInfo& effectInfo, const Ref<BattleUnit>& target) {
    const int32_t amount = effectInfo.Parameter2;
    if (amount > 0) RecordOf(info, target, EffectType::Recover_ST).Value += target->GainST(amount);
    if (amount < 0) {
        RecordOf(info, target, EffectType::Dec_ST).Value += amount;
        target->SetST(target->ST() + amount);
    }
}

void BattleModel::AddBuff(UseSkillInfo& info, const SkillEffectInfo& effectInfo, const Ref<BattleUnit>& target) {
    Row<BuffSetting> buff = _settings.Buff.Find(static_cast<uint32_t>(effectInfo.Parameter2));
    if (!buff) return;
    auto isMissed = [&](const DamageInfo& record) { return record.IsMiss && record.IsSame(target->UniqueId, EffectType::Attack); };
    if (buff->Type == BuffType::Negative && std::ranges::any_of(info.Result.DamageInfos, isMissed)) return;
    AddResult result = TryAddBuff(_battleSeed, *info.Attacker, *target, effectInfo.Parameter1, buff);
    RecordOf(info, target, EffectType::Add_Buff)
        .Buffs.Add({.Result = result,
                    .Attacker = info.Attacker->UniqueId,
                    .Xml = buff,
                    .Level = info.Skill->Level,
                    .Round = effectInfo.Parameter4,
                    .Times = effectInfo.Parameter5});
}

void BattleModel::SkillCDDec(UseSkillInfo& info, const SkillEffectInfo& effectInfo, const Ref<BattleUnit>& target) {
    target->SkillCDDec(effectInfo.Parameter2);
    RecordOf(info, target, EffectType::Skill_CD_Dec).Value += effectInfo.Parameter2;
}

void BattleModel::RemoveBuff(UseSkillInfo& info, const SkillEffectInfo& effectInfo, const Ref<BattleUnit>& target) {
    const Decimal hitRate = info.Attacker->NegativeBuffHit() + info.Attacker->NegativeBuffHitAdd();
    info.AddDamage({.Target = target,
                    .Effect = EffectType::Remove_Buff,
                    .IsTeammate = info.IsTeammate(),
                    .RemoveBuff = RemoveBuffInfo {.Success = target->RemoveBuffHit(&_battleSeed, effectInfo.Parameter1, hitRate),
                                                  .Effect = static_cast<BuffEffect>(effectInfo.Parameter2),
                                                  .Number = effectInfo.Parameter4}});
}

void BattleModel::AfterUseSkill(const Ref<BattleUnit>& attacker, const Ref<SkillInfo>& skill, const Array<DamageInfo>& allDamages,
                                bool isCoverAttack) {
    if (attacker && skill) attacker->AfterUseSkill(skill->SkillId());
    for (const DamageInfo& info : allDamages) {
        switch (info.Effect) {
            case EffectType::Remove_Buff: RemoveBuff(info); break;
            case EffectType::Add_Buff: AddBuff(info); break;
            case EffectType::Attack: CostDefenseBuffTimes(info); break;
            default: break;
        }
    }
    CheckReleaseBuff();
    ReCalculateBuff();
    if (attacker && skill) {
        if (!isCoverAttack) AfterUseSkillCoverAttack(attacker, *skill, allDamages);
        SetTriggerSkillInfo(SkillConditionType::After_Use_Skill, attacker, static_cast<int32_t>(skill->SkillId()));
    }
    HPBetweenPercentTriggerSkill();
}

void BattleModel::AfterUseSkillWithDontActive(const Ref<BattleUnit>& attacker, const Ref<SkillInfo>& skill) {
    if (attacker && skill) attacker->AfterUseSkillWithDontActive(skill->SkillId());
}

void BattleModel::AddBuff(const DamageInfo& info) {
    Ref<BattleUnit> unit = GetBattleUnit(info.TargetUID());
    if (!unit) return;
    for (const AddBuffInfo& buff : info.Buffs) LandBuff(unit, buff);
}

void BattleModel::LandBuff(const Ref<BattleUnit>& unit, const AddBuffInfo& buff) {
    unit->AddBuff(buff);
    if (buff.Result == AddResult::Success) SetTriggerSkillInfo(SkillConditionType::Get_Buff, unit, static_cast<int32_t>(buff.BuffId()));
}

void BattleModel::RemoveBuff(const DamageInfo& info) {
    Ref<BattleUnit> unit = GetBattleUnit(info.TargetUID());
    if (!unit || !info.RemoveBuff) return;
    for (const Ref<Buff>& buff : unit->RemoveBuff(*info.RemoveBuff)) HandleReleaseBuff(unit, *buff);
}

void BattleModel::CostDefenseBuffTimes(const DamageInfo& info) {
    if (Ref<BattleUnit> unit = GetBattleUnit(info.TargetUID())) unit->DecBuffTimes(CostRuleType::Def);
}

void BattleModel::CheckReleaseBuff() {
    ForEachAliveUnit([&](const Ref<BattleUnit>& unit) {
        for (const Ref<Buff>& buff : unit->GetRemoveBuffs()) HandleReleaseBuff(unit, *buff);
    });
}

void BattleModel::HandleReleaseBuff(const Ref<BattleUnit>& unit, const Buff& buff) {
    SetTriggerSkillInfo(SkillConditionType::Release_Buff, unit, static_cast<int32_t>(buff.Id()));
}

void BattleModel::ReCalculateBuff() {
    ForEachUnit([](const Ref<BattleUnit>& unit) { unit->ReCalculateBuff(); });
}

void BattleModel::AfterUseSkillCoverAttack(const Ref<BattleUnit>& attacker, const SkillInfo& skill, const Array<DamageInfo>& allDamages) {
    const bool isAttack =
        std::ranges::any_of(skill.EffectInfos, [](const SkillEffectInfo& effect) { return effect.Effect() == SkillEffectType::Attack; });
    if (!isAttack || !HasAliveUnit(!attacker->IsLeft)) return;
    const Ref<BattleUnit> refer = allDamages.IsEmpty() ? nullptr : allDamages.First().Target;
    for (const Ref<BattleUnit>& teammate : GetMembers(attacker->IsLeft, true)) {
        if (teammate->UniqueId == attacker->UniqueId || teammate->ThisRundIsUseCoverAttack) continue;
        Ref<Buff> buff = teammate->CanCoverAttack();
        CoverAttackInfo cover;
        if (!buff || !buff->GetCoverAttack(cover)) continue;
        if (cover.HeroElement != ElementType::None && !attacker->IsSameElement(cover.HeroElement)) continue;
        if (!DrawChance(_battleSeed, cover.Prob)) continue;
        teammate->ThisRundIsUseCoverAttack = true;
        buff->DecTimes(CostRuleType::Cover_Success, BuffEffect::CoverAttack);
        _triggerSkills.emplace_front(teammate, teammate->NormalAtk, refer, attacker, CoditionReferType::Enemy);
        _triggerSkills.front().IsCoverAttack = true;
    }
}

}  // namespace game
