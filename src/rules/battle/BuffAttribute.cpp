#include "rules/battle/BuffAttribute.h"

namespace game {

namespace {

template <auto Total, auto Parameter>
void Raise(BuffTotals& totals, const Buff& buff) {
    totals.*Total += (buff.*Parameter)();
}
template <auto Total, auto Parameter>
void Lower(BuffTotals& totals, const Buff& buff) {
    totals.*Total -= (buff.*Parameter)();
}
// Changes the rate for one key, which the buff's parameter `Key` holds.
template <auto Rates, auto Key, auto Parameter>
void RaiseFor(BuffTotals& totals, const Buff& buff) {
    using K = typename std::decay_t<decltype(totals.*Rates)>::Key;
    (totals.*Rates).Add(static_cast<K>((buff.*Key)()), (buff.*Parameter)());
}
template <auto Rates, auto Key, auto Parameter>
void LowerFor(BuffTotals& totals, const Buff& buff) {
    using K = typename std::decay_t<decltype(totals.*Rates)>::Key;
    (totals.*Rates).Add(static_cast<K>((buff.*Key)()), -(buff.*Parameter)());
}

/// The buff's first parameter chooses the total and is also the amount, so only 1 and 2 have an effect.
template <int Sign>
void ChangeBuffHit(BuffTotals& totals, const Buff& buff) {
    const Decimal& rate = buff.Parameter1();
    if (rate == 1) totals.PositiveBuffHitAdd += Sign * rate;
    if (rate == 2) totals.NegativeBuffHitAdd += Sign * rate;
}

struct Contribution {
    BuffEffect Effect;
    void (*Add)(BuffTotals& totals, const Buff& buff);
};

using enum BuffEffect;
using T = BuffTotals;
constexpr auto P1 = &Buff::Parameter1, P3 = &Buff::Parameter3;
constexpr auto P2 = &Buff::Parameter2, P4 = &Buff::Parameter4, P5 = &Buff::Parameter5;

/// Effects that are not listed change no total, only the unit's states, like `Blind`.
constexpr Contribution kContributions[] {
    {Atk_Add, Raise<&T::Atk, P1>},
    {Atk_Dec, Lower<&T::Atk, P1>},
    {Def_Add, Raise<&T::Def, P1>},
    {Def_Dec, Lower<&T::Def, P1>},
    {Crit_Add, Raise<&T::Crit, P1>},
    {Crit_Dec, Lower<&T::Crit, P1>},
    {Crit_Damage_Add, Raise<&T::CritDamageRate, P1>},
    {Crit_Damage_Dec, Lower<&T::CritDamageRate, P1>},
    {Ace_Damage_Add, Raise<&T::AceSkillDamageRate, P1>},
    {Ace_Damage_Dec, Lower<&T::AceSkillDamageRate, P1>},
    {ST_Add, Raise<&T::STAdd, P2>},
    {ST_Dec, Lower<&T::STAdd, P2>},
    {Petrochemical, Raise<&T::Def, P1>},
    {Sleep, Raise<&T::HPRecoverAdd, P2>},
    {Anti_Buff_Add, RaiseFor<&T::BuffEffectResistance, P2, P1>},
    {Anti_Buff_Add, RaiseFor<&T::BuffGroupIdResistance, P4, P3>},
    {Anit_Buff_Dec, LowerFor<&T::BuffEffectResistance, P2, P1>},
    {Anit_Buff_Dec, LowerFor<&T::BuffGroupIdResistance, P4, P3>},
    {Feature_Damage_Add, RaiseFor<&T::FeatureDamageRate, P2, P1>},
    {Feature_Def_Add, RaiseFor<&T::FeatureDefRate, P2, P1>},
    {Element_Damage_Add, RaiseFor<&T::ElementDamageRate, P2, P1>},
    {Element_Damage_Dec, LowerFor<&T::ElementDamageRate, P2, P1>},
    {Element_Def_Add, RaiseFor<&T::ElementDefRate, P2, P1>},
    {Element_Def_Dec, LowerFor<&T::ElementDefRate, P2, P1>},
    {Buff_Damage_Add, RaiseFor<&T::BuffEffectDamageRate, P2, P1>},
    {Buff_Damage_Add, RaiseFor<&T::BuffGroupIdDamageRate, P4, P3>},
    {Buff_Dmagae_Dec, LowerFor<&T::BuffEffectDamageRate, P2, P1>},
    {Buff_Dmagae_Dec, LowerFor<&T::BuffGroupIdDamageRate, P4, P3>},
    {HP_Recover, Raise<&T::HPRecoverRate, P1>},
    {HP_Recover, Raise<&T::HPRecoverAdd, P2>},
    {ST_Recover, Raise<&T::STRecoverRate, P1>},
    {ST_Recover, Raise<&T::STRecoverAdd, P2>},
    {Damage_Dec, Raise<&T::DamageDec, P2>},
    {Hate_Add, Raise<&T::Hate, P2>},
    {Hate_Dec, Lower<&T::Hate, P2>},
    {Buff_Hit_Add, ChangeBuffHit<1>},
    {Buff_Hit_Dec, ChangeBuffHit<-1>},
    {HP_Max_Add, Raise<&T::HPMaxAdd, P1>},
    {HP_Max_Dec, Lower<&T::HPMaxAdd, P1>},
    {Afraid, Lower<&T::Crit, P1>},
    {Afraid, Lower<&T::CritDamageRate, P3>},
    {Afraid, Lower<&T::ActionTimes, P5>},
};

template <class K, bool Z>
Decimal SumFor(const KeyedRates<K, Z>& rates, const Array<K>& keys) {
    Decimal sum;
    for (K key : keys) sum += rates[key];
    return sum;
}

void SortByRoundsLeft(Array<Ref<Buff>>& buffs) {
    std::ranges::stable_sort(buffs, std::greater(), [](const Ref<Buff>& buff) { return buff->Round(); });
}

}  // namespace

void BuffTotals::Add(const Buff& buff) {
    const auto effect = static_cast<uint32_t>(buff.Effect());
    if (effect < 64) Effects |= uint64_t {1} << effect;
    for (const Contribution& contribution : kContributions) {
        if (contribution.Effect == buff.Effect()) contribution.Add(*this, buff);
    }
}

template <class F>
Array<Ref<Buff>> BuffAttribute::BuffsThat(F fit) const {
    Array<Ref<Buff>> buffs = Empty;
    ForEachBuff([&](const Ref<Buff>& buff) {
        if (fit(*buff)) buffs.Add(buff);
    });
    return buffs;
}

template <class F>
const Ref<Buff>* BuffAttribute::FirstThat(F fits) const {
    auto fitsRef = [&](const Ref<Buff>& buff) { return fits(*buff); };
    if (const Ref<Buff>* found = _buffs.Find(fitsRef)) return found;
    auto found = std::ranges::find_if(_buffList, fitsRef);
    return found == _buffList.end() ? nullptr : found;
}

bool BuffAttribute::ReCalculateBuff() {
    const bool wasChanged = std::exchange(_isChanged, false);
    const auto hasExpired = [](const Buff& buff) { return !buff.Valid(); };
    if (!wasChanged && !FirstThat(hasExpired)) return false;
    _totals = {};
    SlotList<Ref<Buff>> valid;
    _buffs.ForEach([&](size_t, const Ref<Buff>& buff) {
        if (buff->Valid()) valid.Add(buff);
    });
    _buffs = std::move(valid);
    _buffList.RemoveIf([](const Ref<Buff>& buff) { return !buff->Valid(); });
    ForEachBuff([&](const Ref<Buff>& buff) { _totals.Add(*buff); });
    return true;
}

const Ref<Buff>* BuffAttribute::FindGroup(uint32_t groupId) const {
    return _buffs.Find([&](const Ref<Buff>& buff) { return buff->GroupId() == groupId; });
}

AddResult BuffAttribute::CanAddBuff(const BuffSetting& xml) const {
    const Ref<Buff>* held = xml.CanBeStacked ? nullptr : FindGroup(xml.GroupId);
    return held ? (*held)->CandAddSameGroupBuff(xml) : AddResult::Success;
}

void BuffAttribute::AddBuff(const Guid& attacker, Row<BuffSetting> xml, int32_t level, int32_t round, int32_t times) {
    if (!xml) return;
    _isChanged = true;
    auto make = [&] { return New(Buff(attacker, xml, level, round, times)); };
    if (xml->CanBeStacked) {
        _buffList.Add(make());
    } else if (const Ref<Buff>* held = FindGroup(xml->GroupId)) {
        (*held)->AddSameGroupBuff(attacker, xml, level, round, times);
    } else {
        _buffs.Add(make());
    }
}

Array<Ref<Buff>> BuffAttribute::RemoveBuff(const RemoveBuffInfo& info) {
    if (!info.Success) return Empty;
    _isChanged = true;
    // Each of the two collections loses at most `Number` buffs, those with the most rounds left first.
    auto choose = [&](Array<Ref<Buff>> held) {
        held.RemoveIf([&](const Ref<Buff>& buff) { return !buff->CanRemoveBuff(info.Effect); });
        SortByRoundsLeft(held);
        if (info.Number > 0 && static_cast<uint32_t>(info.Number) < held.Count()) held.Resize(static_cast<uint32_t>(info.Number));
        return held;
    };
    Array<Ref<Buff>> grouped = Empty;
    _buffs.ForEach([&](size_t, const Ref<Buff>& buff) { grouped.Add(buff); });
    Array<Ref<Buff>> removed = choose(std::move(grouped));
    for (const Ref<Buff>& buff : removed) _buffs.Remove(buff);
    const Array<Ref<Buff>> removedFromList = choose(_buffList);
    _buffList.RemoveIf([&](const Ref<Buff>& buff) { return removedFromList.Contains(buff); });
    removed.AddRange(removedFromList);
    return removed;
}

Array<Ref<Buff>> BuffAttribute::GetRemoveBuffs() const {
    return BuffsThat([](const Buff& buff) { return !buff.Valid(); });
}

Array<Ref<Buff>> BuffAttribute::Buffs() const {
    return BuffsThat([](const Buff&) { return true; });
}

Array<Ref<Buff>> BuffAttribute::ShowIconBuffs() const {
    return BuffsThat([](const Buff& buff) { return buff.Show(); });
}

Ref<Buff> BuffAttribute::FindBuff(BuffEffect effect) const {
    const Ref<Buff>* found = FirstThat([&](const Buff& buff) { return buff.Effect() == effect && buff.Valid(); });
    return found ? *found : nullptr;
}

bool BuffAttribute::HaveBuff(BuffEffect effect) const {
    return FirstThat([&](const Buff& buff) { return buff.Effect() == effect && buff.Valid(); });
}

bool BuffAttribute::HaveBuff(uint32_t buffGroupId) const {
    return FirstThat([&](const Buff& buff) { return buff.GroupId() == buffGroupId && buff.Valid(); });
}

int32_t BuffAttribute::CountNegativeBuffs() const {
    int32_t count = 0;
    ForEachBuff([&](const Ref<Buff>& buff) { count += buff->Type() == BuffType::Negative && buff->Valid(); });
    return count;
}

bool BuffAttribute::IsBuffImmunology(const BuffSetting& xml) const {
    return FirstThat([&](const Buff& buff) { return buff.IsBuffImmunology(xml); });
}

Ref<Buff> BuffAttribute::EffectProbability(Random& seed, BuffEffect effect) const {
    const Ref<Buff>* found = FirstThat([&](const Buff& buff) { return buff.EffectProbability(seed, effect); });
    return found ? *found : nullptr;
}

void BuffAttribute::DecBuffRound() {
    ForEachBuff([](const Ref<Buff>& buff) { buff->DecRound(); });
}

void BuffAttribute::DecBuffTimes(CostRuleType rule, BuffEffect effect) {
    ForEachBuff([&](const Ref<Buff>& buff) { buff->DecTimes(rule, effect); });
}

int64_t BuffAttribute::DecHP(BuffEffect effect, int64_t maxHP) const {
    int64_t lost = 0;
    ForEachBuff([&](const Ref<Buff>& buff) { lost += buff->DecHP(effect, maxHP); });
    return lost;
}

bool BuffAttribute::LaunchDeathDeclaration() const {
    return FirstThat([](const Buff& buff) { return buff.Effect() == BuffEffect::Death_Declaration && buff.IsExpired(); });
}

Decimal BuffAttribute::GetFeatureDamageRate(const Array<uint32_t>& features) const {
    return SumFor(_totals.FeatureDamageRate, features);
}

Decimal BuffAttribute::GetFeatureDefRate(const Array<uint32_t>& features) const {
    return SumFor(_totals.FeatureDefRate, features);
}

Decimal BuffAttribute::GetBuffResistance(const BuffSetting& xml) const {
    return _totals.BuffEffectResistance[xml.Effect] + _totals.BuffGroupIdResistance[xml.GroupId];
}

Decimal BuffAttribute::GetBuffDamageRate(const BuffAttribute& target) const {
    Decimal sum;
    for (const auto& [effect, rate] : _totals.BuffEffectDamageRate) {
        if (target.FirstThat([&](const Buff& buff) { return buff.Effect() == effect; })) sum += rate;
    }
    for (const auto& [groupId, rate] : _totals.BuffGroupIdDamageRate) {
        if (target.FirstThat([&](const Buff& buff) { return buff.GroupId() == groupId; })) sum += rate;
    }
    return sum;
}

}  // namespace game
