#include "libs/utilities/Probability.h"
#include "protocol/records/Rewards.h"
#include "rules/battle/skills/BattleCalculation.h"
#include "rules/battle/skills/SkillUse.h"

namespace game {

Ref<SkillInfo> BattleUnit::GetSkill(uint32_t skillId) const {
    for (const Ref<SkillInfo>* skill : {&NormalAtk, &AceSkill}) {
        if (*skill && (*skill)->SkillId() == skillId) return *skill;
    }
    for (const SkillMap* skills : {&_activeSkills, &_triggerSkills, &_passiveSkills}) {
        if (Ref<SkillInfo> skill = skills->Find(skillId)) return skill;
    }
    return nullptr;
}

Array<Ref<SkillInfo>> BattleUnit::GetBattleSkills() const {
    Array<Ref<SkillInfo>> skills = Empty;
    if (NormalAtk) skills.Add(NormalAtk);
    skills.AddRange(_activeSkills);
    if (AceSkill) skills.Add(AceSkill);
    return skills;
}

Array<Ref<SkillInfo>> BattleUnit::GetAllSkills() const {
    Array<Ref<SkillInfo>> skills = GetBattleSkills();
    skills.AddRange(_triggerSkills);
    skills.AddRange(_passiveSkills);
    return skills;
}

void BattleUnit::UseSkillCost(const Ref<SkillInfo>& skill) {
    if (!skill) return;
    skill->SetTimes(skill->Times() - 1);
    if (skill->Xml().CostST > 0) SetST(_st - skill->Xml().CostST);
    UpdateSkill(skill);
}

void BattleUnit::UpdateSkill(const Ref<SkillInfo>& skill) {
    if (_triggerSkills.Find(skill->SkillId())) _triggerSkills.Set(skill);
}

void BattleUnit::AfterUseSkill(uint32_t skillId) {
    Ref<SkillInfo> skill = GetSkill(skillId);
    if (!skill) return;
    switch (skill->Type()) {
        case SkillType::NormalAtk:
        case SkillType::ActiveSkill: DecBuffTimes(CostRuleType::Atk); break;
        case SkillType::AceSkill:
            DecBuffTimes(CostRuleType::Atk);
            DecBuffTimes(CostRuleType::Use_Success, BuffEffect::Ace_Damage_Add);
            DecBuffTimes(CostRuleType::Use_Success, BuffEffect::Ace_Damage_Dec);
            break;
        case SkillType::TriggerSkill:
            skill->IsTriggered = false;
            DecBuffTimes(CostRuleType::Trigger_Success);
            break;
        default: break;
    }
    skill->SetCD();
    if (skill->Xml().AddST >= 1) GainST(skill->Xml().AddST);
}

void BattleUnit::AfterUseSkillWithDontActive(uint32_t skillId) {
    Ref<SkillInfo> skill = GetSkill(skillId);
    if (skill && skill->Type() == SkillType::TriggerSkill) skill->IsTriggered = false;
}

void BattleUnit::SkillCDDec(int32_t round) {
    for (const Ref<SkillInfo>& skill : _activeSkills) skill->SetCD(skill->CD() - round);
}

bool BattleUnit::IsConcerned(const SkillInfo& skill, const BattleUnit& refer) const {
    const SkillConditionInfo& info = skill.ConditionInfo;
    if (!skill.IsOpenUse() || !info.CheckConditionHero(refer.Id)) return false;

    const bool isSelf = refer.UniqueId == UniqueId;
    switch (info.Condition) {
        case SkillConditionType::Unit_Amount: return true;
        case SkillConditionType::Before_Round:
        case SkillConditionType::Before_Round_Assignation_Feature: return isSelf;
        default: break;
    }
    const bool isOwnDeath = isSelf && info.Condition == SkillConditionType::Death;
    switch (info.Refer) {
        case CoditionReferType::Self: return isSelf && (IsAlive() || isOwnDeath);
        case CoditionReferType::Party: return IsPartyMember(refer) && !isSelf && IsAlive();
        case CoditionReferType::My_All: return IsPartyMember(refer) && (IsAlive() || isOwnDeath);
        case CoditionReferType::Enemy: return !IsPartyMember(refer) && IsAlive();
        default: return IsAlive();
    }
}

AddResult BattleUnit::CanAddBuff(Random* seed, const Decimal& skillHitRate, const Decimal& negativeBuffHitRate,
                                 const Decimal& positiveBuffHitRateAdd, const Decimal& negativeBuffHitRateAdd, Row<BuffSetting> buffXml) {
    if (!buffXml) return AddResult::Fail;
    if (IsBuffImmunology(*buffXml)) {
        DecBuffTimes(CostRuleType::Use_Success, BuffEffect::Buff_Immunology);
        return AddResult::BuffImmunology;
    }
    Decimal chance = skillHitRate;
    if (buffXml->Type == BuffType::Positive) chance += positiveBuffHitRateAdd;
    if (buffXml->Type == BuffType::Negative) {
        chance += negativeBuffHitRate + negativeBuffHitRateAdd - AntiNegativeBuff() - GetBuffResistance(*buffXml);
    }
    if (seed && chance < 1 && !DrawChance(*seed, chance)) return AddResult::Fail;
    return BuffAttribute::CanAddBuff(*buffXml);
}

void BattleUnit::AddBuff(const AddBuffInfo& info) {
    if (info.Result == AddResult::Success) BuffAttribute::AddBuff(info);
}

bool BattleUnit::RemoveBuffHit(Random* seed, const Decimal& skillHitRate, const Decimal& negativeBuffHitRate) const {
    Decimal chance = skillHitRate + negativeBuffHitRate - AntiNegativeBuff();
    return !seed || chance >= 1 || DrawChance(*seed, chance);
}

Array<Ref<Buff>> BattleUnit::GetAtkAddBuff() const {
    Array<Ref<Buff>> buffs = Empty;
    ForEachBuff([&](const Ref<Buff>& buff) {
        if (buff->Valid() && buff->Effect() == BuffEffect::Add_Buff) buffs.Add(buff);
    });
    return buffs;
}

Ref<Buff> BattleUnit::CanCoverAttack() const {
    Ref<Buff> buff = ToCoverAttack ? FindBuff(BuffEffect::CoverAttack) : nullptr;
    return buff && buff->HaveTimes() ? buff : nullptr;
}

int32_t BattleUnit::GainST(int32_t amount) {
    int32_t gain = DontRecoverST() ? 0 : std::max(amount + STAdd(), 0);
    SetST(_st + gain);
    for (BuffEffect effect : {BuffEffect::Dont_Recover_ST, BuffEffect::ST_Add, BuffEffect::ST_Dec}) {
        DecBuffTimes(CostRuleType::Use_Success, effect);
    }
    return gain;
}

void BattleUnit::GainSTFromHit(int64_t damage, int64_t full, int32_t fixed) {
    const int64_t maxHP = MaxHP();
    // Dividing the lowest number by -1 would crash.
    int64_t share = maxHP == 0 ? 0 : maxHP == -1 ? -(damage * full) : damage * full / maxHP;
    GainST(static_cast<int32_t>(share) + fixed);
}

Array<DamageInfo> BattleUnit::RoundEnd() {
    if (!IsAlive()) return Empty;
    for (const SkillMap* skills : {&_activeSkills, &_triggerSkills}) {
        for (const Ref<SkillInfo>& skill : *skills) skill->SetCD(skill->CD() - 1);
    }
    if (AceSkill) AceSkill->SetCD(AceSkill->CD() - 1);
    Array<DamageInfo> infos = GetRoundBuffInfos();
    DecBuffRound();
    ThisRundIsUseCoverAttack = false;
    return infos;
}

Array<DamageInfo> BattleUnit::GetRoundBuffInfos() {
    Array<DamageInfo> infos = Empty;
    auto record = [&](DamageInfo::EffectType effect, int64_t value) { infos.Add({.Effect = effect, .Value = value}); };

    int64_t recoveredHP = (MaxHP() * HPRecoverRate() + HPRecoverAdd()).ToLong();
    if (recoveredHP > 0) {
        if (DontRecoverHP()) recoveredHP = 0;
        SetHP(_hP + recoveredHP);
        record(DamageInfo::EffectType::Recover_HP, recoveredHP);
        DecBuffTimes(CostRuleType::Use_Success, BuffEffect::Dont_Recover_HP);
    }

    int32_t recoveredST = (MaxST * STRecoverRate() + STRecoverAdd()).ToInt();
    if (recoveredST > 0) record(DamageInfo::EffectType::Recover_ST, GainST(recoveredST));

    int64_t lostHP = 0;
    for (BuffEffect effect : {BuffEffect::Frozen, BuffEffect::Poison, BuffEffect::Vicious, BuffEffect::Combustion, BuffEffect::Cost_HP}) {
        lostHP += std::max<int64_t>(DecHP(effect, _hP), 0);
    }
    if (lostHP > 0) {
        SetHP(_hP - lostHP);
        record(DamageInfo::EffectType::Dec_HP, lostHP);
    }
    return infos;
}

void BattleUnit::Dead() {
    _st = 0;
    for (const Ref<SkillInfo>* skill : {&NormalAtk, &AceSkill}) {
        if (*skill) (*skill)->SetCD(0);
    }
    for (const SkillMap* skills : {&_activeSkills, &_triggerSkills}) {
        for (const Ref<SkillInfo>& skill : *skills) skill->SetCD(0);
    }
}

std::optional<int64_t> BattleUnit::GetDeathDeclaration() {
    if (!LaunchDeathDeclaration()) return std::nullopt;
    return std::exchange(_hP, 0);
}

Ref<BaseItem> BattleUnit::DiceDropItem(Random& seed) const {
    if (!_dropItemInfo.HaveDrop()) return nullptr;
    if (_dropItemInfo.DropRate < 1 && Probability::GetRandomFloat(seed, 0, 1) > _dropItemInfo.DropRate) return nullptr;
    return New<BaseItem>({.ItemId = _dropItemInfo.ItemId, .Amount = _dropItemInfo.Amount});
}

}  // namespace game
