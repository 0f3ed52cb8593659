#pragma once

#include "libs/utilities/SlotList.h"
#include "rules/battle/Buff.h"

namespace game {

/// Sums of rates by key: a feature, an element, a buff effect or a buff group.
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
    /// 0 for a key without a rate.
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
    uint64_t Effects = 0;  // a bit for each `BuffEffect` among the buffs

    void Add(const Buff& buff);
};

/// The buffs of a unit: one of each group, and any number of stackable ones. Every loop takes the grouped buffs first, then the stackable
/// ones; draws and ties depend on this order. The totals, and states like `Frozen`, change only in `ReCalculateBuff`, which also drops the
/// buffs that have ended.
class BuffAttribute {
public:
    const BuffTotals& Totals() const { return _totals; }
    /// Counts the totals anew. False when nothing had changed.
    bool ReCalculateBuff();

    AddResult CanAddBuff(const BuffSetting& xml) const;
    void AddBuff(const AddBuffInfo& info) { AddBuff(info.Attacker, info.Xml, info.Level, info.Round, info.Times); }
    void AddBuff(const Guid& attacker, Row<BuffSetting> xml, int32_t level, int32_t round, int32_t times);
    Array<Ref<Buff>> RemoveBuff(const RemoveBuffInfo& info);
    /// The buffs that have ended and are still held.
    Array<Ref<Buff>> GetRemoveBuffs() const;

    Array<Ref<Buff>> Buffs() const;
    Array<Ref<Buff>> ShowIconBuffs() const;
    /// The first valid buff that has exactly this effect; null when there is none.
    Ref<Buff> FindBuff(BuffEffect effect) const;
    bool HaveBuff(BuffEffect effect) const;
    bool HaveBuff(uint32_t buffGroupId) const;
    /// Counts only buffs that have not ended.
    int32_t CountNegativeBuffs() const;
    bool IsBuffImmunology(const BuffSetting& xml) const;
    /// Draws for each buff with this effect until one succeeds; null when none does.
    Ref<Buff> EffectProbability(Random& seed, BuffEffect effect) const;

    void DecBuffRound();
    void DecBuffTimes(CostRuleType rule, BuffEffect effect = BuffEffect::None);
    /// The HP that all buffs with this effect take in a round. `maxHP` gets the current HP.
    int64_t DecHP(BuffEffect effect, int64_t maxHP) const;
    /// True when a death declaration has run out.
    bool LaunchDeathDeclaration() const;

    Decimal GetElementDamageRate(ElementType element) const { return _totals.ElementDamageRate[element]; }
    Decimal GetElementDefRate(ElementType element) const { return _totals.ElementDefRate[element]; }
    Decimal GetFeatureDamageRate(const Array<uint32_t>& features) const;
    Decimal GetFeatureDefRate(const Array<uint32_t>& features) const;
    Decimal GetBuffResistance(const BuffSetting& xml) const;
    /// What is added to the damage rate against a unit with these buffs.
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
    template <class F>
    void ForEachBuff(F run) const {
        _buffs.ForEach([&](size_t, const Ref<Buff>& buff) { run(buff); });
        for (const Ref<Buff>& buff : _buffList) run(buff);
    }

private:
    SlotList<Ref<Buff>> _buffs;  // one for each group
    Array<Ref<Buff>> _buffList;  // the stackable ones, oldest first
    BuffTotals _totals;
    bool _isChanged = false;  // buffs were added or removed since the totals were counted

    const Ref<Buff>* FindGroup(uint32_t groupId) const;
    template <class F>
    const Ref<Buff>* FirstThat(F fits) const;
    template <class F>
    Array<Ref<Buff>> BuffsThat(F fit) const;
    bool Counts(BuffEffect effect) const { return _totals.Effects >> static_cast<int>(effect) & 1; }
};

}  // namespace game
