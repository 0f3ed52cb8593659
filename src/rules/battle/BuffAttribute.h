#pragma once

#include "libs/utilities/SlotList.h"
#include "rules/battle/Buff.h"

namespace game {

/// Rates by what they hold for: a feature, an element, a kind or a group of buffs. Where 0 is no key, nothing is added for it.
template <class K, bool ZeroIsKey = true>
class KeyedRates {
public:
    using Key = K;

    void Add(K key, const Decimal& rate) {
        if (rate.IsZero() || (!ZeroIsKey && key == K())) return;
        auto found = std::ranges::find(_rates, key, &std::pair<K, Decimal>::first);
        if (found == _rates.end()) {
            _rates.Add({key, rate});
        } else {
            found->second += rate;
        }
    }
    /// 0 when there is none.
    Decimal operator[](K key) const {
        auto found = std::ranges::find(_rates, key, &std::pair<K, Decimal>::first);
        return found == _rates.end() ? Decimal() : found->second;
    }
    auto begin() const { return _rates.begin(); }
    auto end() const { return _rates.end(); }

private:
    Array<std::pair<K, Decimal>> _rates;
};

/// What the buffs of a unit add up to.
struct BuffTotals {
    Decimal Atk, Def, Crit, CritDamageRate, AceSkillDamageRate;
    int32_t STAdd = 0, DamageDec = 0, Hate = 0;
    Decimal HPRecoverRate, STRecoverRate;
    int32_t HPRecoverAdd = 0, STRecoverAdd = 0;
    Decimal PositiveBuffHitAdd, NegativeBuffHitAdd;
    Decimal HPMaxAdd;
    int32_t ActionTimes = 0;
    KeyedRates<uint32_t> FeatureDamageRate, FeatureDefRate;
    KeyedRates<ElementType> ElementDamageRate, ElementDefRate;
    KeyedRates<BuffEffect, false> BuffEffectResistance, BuffEffectDamageRate;
    KeyedRates<uint32_t, false> BuffGroupIdResistance, BuffGroupIdDamageRate;
    uint64_t Effects = 0;  // a bit for each kind of buff that was counted

    void Add(const Buff& buff);
};

/// The buffs of a unit. A unit holds one buff of a group; those that can be stacked stand each on its own. The held order is that
/// of the first kind, then that of the second; chances are drawn and ties settled in it. The totals, and the states that follow
/// from them, change only in `ReCalculateBuff`, which also lets go of the buffs that have ended.
class BuffAttribute {
public:
    const BuffTotals& Totals() const { return _totals; }
    /// False when nothing had changed.
    bool ReCalculateBuff();

    AddResult CanAddBuff(const BuffSetting& xml) const;
    void AddBuff(const AddBuffInfo& info) { AddBuff(info.Attacker, info.Xml, info.Level, info.Round, info.Times); }
    void AddBuff(const Guid& attacker, Row<BuffSetting> xml, int32_t level, int32_t round, int32_t times);
    /// Gives what was removed.
    Array<Ref<Buff>> RemoveBuff(const RemoveBuffInfo& info);
    /// The buffs that have ended and are still held.
    Array<Ref<Buff>> GetRemoveBuffs() const;

    Array<Ref<Buff>> Buffs() const;
    Array<Ref<Buff>> ShowIconBuffs() const;
    /// The first valid buff that has exactly this effect; null when there is none.
    Ref<Buff> FindBuff(BuffEffect effect) const;
    bool HaveBuff(BuffEffect effect) const;
    bool HaveBuff(uint32_t buffGroupId) const;
    /// Those that have rounds and uses left.
    int32_t CountNegativeBuffs() const;
    bool IsBuffImmunology(const BuffSetting& xml) const;
    /// The first buff of the effect whose chance is met; null when there is none.
    Ref<Buff> EffectProbability(Random& seed, BuffEffect effect) const;

    void DecBuffRound();
    void DecBuffTimes(CostRuleType rule, BuffEffect effect = BuffEffect::None);
    /// What all buffs of the effect take from a unit with so many HP in a round.
    int64_t DecHP(BuffEffect effect, int64_t maxHP) const;
    /// A death declaration has run out.
    bool LaunchDeathDeclaration() const;

    Decimal GetElementDamageRate(ElementType element) const { return _totals.ElementDamageRate[element]; }
    Decimal GetElementDefRate(ElementType element) const { return _totals.ElementDefRate[element]; }
    Decimal GetFeatureDamageRate(const Array<uint32_t>& features) const;
    Decimal GetFeatureDefRate(const Array<uint32_t>& features) const;
    Decimal GetBuffResistance(const BuffSetting& xml) const;
    /// Against a unit that holds these buffs.
    Decimal GetBuffDamageRate(const BuffAttribute& target) const;

    bool DontActive() const { return Frozen() || Petrochemical() || Sleep() || Paralysis(); }
    bool Frozen() const { return Counts(BuffEffect::Frozen); }
    bool Petrochemical() const { return Counts(BuffEffect::Petrochemical); }
    bool Sleep() const { return Counts(BuffEffect::Sleep); }
    bool Paralysis() const { return Counts(BuffEffect::Paralysis); }
    bool Poison() const { return Counts(BuffEffect::Poison); }
    bool Vicious() const { return Counts(BuffEffect::Vicious); }
    bool Combustion() const { return Counts(BuffEffect::Combustion); }
    bool CostHP() const { return Counts(BuffEffect::Cost_HP); }
    bool DontRecoverHP() const { return Counts(BuffEffect::Dont_Recover_HP); }
    bool DontRecoverST() const { return Counts(BuffEffect::Dont_Recover_ST); }
    bool DeathDeclaration() const { return Counts(BuffEffect::Death_Declaration); }
    bool SealSkill() const { return Counts(BuffEffect::Seal_Skill); }
    bool Blind() const { return Counts(BuffEffect::Blind); }
    bool Provocative() const { return Counts(BuffEffect::Provocative); }
    bool Ridicule() const { return Counts(BuffEffect::Ridicule); }
    bool Flee() const { return Counts(BuffEffect::Flee); }
    bool Invincible() const { return Counts(BuffEffect::Invincible); }
    bool Hit() const { return Counts(BuffEffect::Hit); }
    bool Break() const { return Counts(BuffEffect::Break); }
    bool FightAgain() const { return Counts(BuffEffect::Fight_Again); }
    bool Weakness() const { return Counts(BuffEffect::Weakness); }

protected:
    /// Calls `run(buff)` in the held order.
    template <class F>
    void ForEachBuff(F run) const {
        _buffs.ForEach([&](size_t, const Ref<Buff>& buff) { run(buff); });
        for (const Ref<Buff>& buff : _buffList) run(buff);
    }

private:
    SlotList<Ref<Buff>> _buffs;  // one for each group
    Array<Ref<Buff>> _buffList;  // those that can be stacked, as they landed
    BuffTotals _totals;
    bool _isChanged = false;  // buffs have landed or gone since the totals were counted

    const Ref<Buff>* FindGroup(uint32_t groupId) const;
    template <class F>
    const Ref<Buff>* FirstThat(F fits) const;
    template <class F>
    Array<Ref<Buff>> BuffsThat(F fit) const;
    bool Counts(BuffEffect effect) const { return _totals.Effects >> static_cast<int>(effect) & 1; }
};

}  // namespace game
