#include "rules/battle/skills/BattleCalculation.h"

#include "libs/utilities/Probability.h"
#include "settings/ParameterSetting.h"
#include "settings/Texts.h"

namespace game {

namespace {

/// The defence that halves the damage.
constexpr int32_t kHalvingDef = 3000;

/// What the attacker's buff adds to the damage rate of a cover attack.
Decimal CoverDamageRate(const BattleUnit& attacker) {
    Ref<Buff> buff = attacker.FindBuff(BuffEffect::CoverAttack);
    CoverAttackInfo cover;
    return buff && buff->GetCoverAttack(cover) ? cover.DamageRate : 0;
}

Decimal AfterDefence(const Decimal& attack, int32_t def) {
    const int32_t divisor = def + kHalvingDef;
    return attack * kHalvingDef / (divisor <= 0 ? kHalvingDef : divisor);
}

Decimal DamageSpread(Random& seed) {
    return Decimal(Probability::GetRandomFloat(seed, 0.95f, 1.05f));
}

Decimal DamageBonus(const BattleUnit& attacker, const BattleUnit& target, ElementType skillElement, SkillType skillType, bool isCounter) {
    Decimal bonus = attacker.BuffAtkRate() + attacker.GetBuffDamageRate(target) + attacker.GetFeatureDamageRate(target.Features());
    if (isCounter) bonus += attacker.GetElementDamageRate(skillElement);
    if (skillType == SkillType::AceSkill) bonus += attacker.AceSkillDamageRate();
    return bonus;
}

Decimal DamageResistance(const BattleUnit& attacker, const BattleUnit& target, ElementType skillElement) {
    return target.BuffDef() + target.GetFeatureDefRate(attacker.Features()) + target.GetElementDefRate(skillElement);
}

/// The lower limit wins where the two cross.
Decimal LimitRate(const GameSettingContext& settings, const Decimal& rate) {
    auto limit = [&](ParameterDefine parameter) { return Decimal(GetIntParameter(settings, parameter, 0)) / 100; };
    return std::max(std::min(rate, limit(ParameterDefine::MaxBuffRate)), limit(ParameterDefine::MiniBuffRate));
}

}  // namespace

Decimal ElementCounter(const GameSettingContext& settings, ElementType targetElement, ElementType skillElement) {
    Row<ElementCounterSetting> row = settings.ElementCounter.Find(targetElement);
    return row ? row->GetElementCounter(skillElement) : 0;
}

bool DrawChance(Random& seed, const Decimal& chance) {
    return Decimal(Probability::GetRandomFloat(seed)) <= chance;
}

bool BattleCalculation::CalculateCrit(Random& seed, const Decimal& crit) {
    return crit > 0 && (crit >= 1 || DrawChance(seed, crit));
}

int64_t BattleCalculation::CalculateDamage(const GameSettingContext& settings, Random& seed, const BattleUnit& attacker,
                                           const BattleUnit& target, ElementType skillElement, SkillType skillType,
                                           const SkillEffectInfo& effect, const Array<SkillEffectInfo>& addeffects, bool isCoverAttack) {
    const Decimal counter = ElementCounter(settings, target.Element, skillElement);
    const bool isCounter = counter > 0;
    Decimal rate = effect.Parameter1 + GetAddAtkRate(addeffects, skillElement, target, isCounter);
    if (isCoverAttack) rate += CoverDamageRate(attacker);

    const bool ignoresDef = effect.Parameter2 == 1;
    Decimal damage = AfterDefence(attacker.BaseAtk() * rate, ignoresDef ? 0 : target.BaseDef());
    damage = damage * (1 + counter) * DamageSpread(seed);
    damage *= 1 + LimitRate(settings, DamageBonus(attacker, target, skillElement, skillType, isCounter) -
                                          DamageResistance(attacker, target, skillElement));
    return std::max<int64_t>(damage.ToLong() - target.DamageDec(), 1);
}

Decimal BattleCalculation::GetAddAtkRate(const Array<SkillEffectInfo>& infos, ElementType skillElement, const BattleUnit& target,
                                         bool isCounter) {
    auto timesOf = [&](const SkillEffectInfo& info) {
        switch (info.Effect()) {
            case SkillEffectType::Attack_Element_Add:
                return int32_t {isCounter && static_cast<ElementType>(info.Parameter2) == skillElement};
            case SkillEffectType::Attack_Feature_Add: return int32_t {target.HaveFeature(static_cast<uint32_t>(info.Parameter2))};
            case SkillEffectType::Attack_Buff_Add: return int32_t {target.HaveBuff(static_cast<BuffEffect>(info.Parameter2))};
            case SkillEffectType::Attack_DeBuffNum_Add: return std::min(info.Parameter2, target.CountNegativeBuffs());
            default: return 0;
        }
    };
    Decimal rate;
    for (const SkillEffectInfo& info : infos) rate += info.Parameter1 * timesOf(info);
    return rate;
}

int64_t BattleCalculation::CalculateHPChange(const BattleUnit& target, const SkillEffectInfo& effect) {
    if (target.DontRecoverHP()) return 0;
    const Decimal maxHP = target.MaxHP();
    const int64_t change = (maxHP * effect.Parameter1 + effect.Parameter2).ToLong();
    if (change < 0) return change;
    return BuffSetting::RecoverCalculation((maxHP * effect.Parameter3).ToLong(), effect.Parameter4, change);
}

}  // namespace game
