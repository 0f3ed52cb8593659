#pragma once

#include "libs/utilities/Random.h"
#include "rules/battle/BattleRows.h"

namespace game {

/// How an attempt to add a buff ended.
enum class AddResult : int32_t { BuffImmunology, Fail, NoEffect, Success };

struct AddBuffInfo {
    AddResult Result = AddResult::Fail;
    Guid Attacker;
    Row<BuffSetting> Xml;
    int32_t Level = 1;
    int32_t Round = 0, Times = 0;

    uint32_t BuffId() const { return Xml ? Xml->Id : 0; }
    BuffType Type() const { return Xml ? Xml->Type : BuffType::Positive; }
};

struct RemoveBuffInfo {
    bool Success = false;
    BuffEffect Effect {};  // one effect, or `Positive`, `Negative` or `All`
    int32_t Number = 0;    // removes up to so many stackable buffs and as many others; 0 for all
};

/// A cover attack: a unit with this buff may join a teammate's attack with its own normal attack.
struct CoverAttackInfo {
    Decimal Prob;
    ElementType HeroElement {};  // of the teammates that it joins; `None` for all
    Decimal DamageRate;          // added to the damage rate of the cover attack
};

/// A buff that a unit holds. It ends when its rounds or uses run out; a buff that starts with 0 of them has no such limit.
class Buff {
public:
    Buff() = default;
    Buff(const Guid& attacker, Row<BuffSetting> xml, int32_t level, int32_t round, int32_t times);

    /// The row of the buff; one that does nothing when there is none.
    const BuffSetting& Xml() const { return _buffXml ? *_buffXml : NoBuff; }
    Row<BuffSetting> BuffXml() const { return _buffXml; }
    uint32_t Id() const { return Xml().Id; }
    uint32_t GroupId() const { return Xml().GroupId; }
    BuffType Type() const { return Xml().Type; }
    BuffEffect Effect() const { return Xml().Effect; }

    const Guid& Attacker() const { return _attacker; }
    int32_t Level() const { return _level; }
    int32_t InitialRound() const { return _initialRound; }
    int32_t Round() const { return _round; }
    int32_t InitialTimes() const { return _initialTimes; }
    int32_t Times() const { return _times; }
    // The row's parameters at the buff's level.
    const Decimal& Parameter1() const { return _parameter1; }
    int32_t Parameter2() const { return _parameter2; }
    const Decimal& Parameter3() const { return _parameter3; }
    int32_t Parameter4() const { return _parameter4; }
    int32_t Parameter5() const { return _parameter5; }

    bool IsResident() const { return Type() == BuffType::Resident; }
    bool HaveRound() const { return _initialRound > 0; }
    bool HaveTimes() const { return _initialTimes > 0; }
    bool IsExpired() const { return !IsResident() && ((_initialRound != 0 && _round < 1) || (_initialTimes != 0 && _times < 1)); }
    bool Valid() const { return _buffXml && !IsExpired(); }
    bool Show() const { return Valid() && Xml().IsShowIcon(); }

    AddResult CandAddSameGroupBuff(const BuffSetting& xml) const;
    /// Turns this buff into a newer one of its group. The higher level stays.
    void AddSameGroupBuff(const Guid& attacker, Row<BuffSetting> xml, int32_t level, int32_t round, int32_t times);

    void DecRound() { _round = std::max(_round - 1, 0); }
    /// Takes one use if the buff's `CostRule` counts the event `rule`.
    void DecTimes(CostRuleType rule, BuffEffect effect);

    /// The HP that the buff takes in a round; 0 if it has another effect. `maxHP` gets the current HP.
    int64_t DecHP(BuffEffect effect, int64_t maxHP) const;
    bool EffectProbability(Random& seed, BuffEffect effect) const;
    bool CanRemoveBuff(BuffEffect effect) const { return Valid() && !IsResident() && Xml().IsSameEffect(effect); }
    bool IsBuffImmunology(const BuffSetting& xml) const;
    /// Reads the values of a buff for cover attacks. False for any other buff.
    bool GetCoverAttack(CoverAttackInfo& cover) const;

    RECORD(Buff)

private:
    static const BuffSetting NoBuff;

    Row<BuffSetting> _buffXml;
    Guid _attacker;
    int32_t _level = 0;
    int32_t _initialRound = 0, _round = 0;
    int32_t _initialTimes = 0, _times = 0;
    Decimal _parameter1, _parameter3;
    int32_t _parameter2 = 0, _parameter4 = 0, _parameter5 = 0;

    void ScaleParameters();
};

}  // namespace game
