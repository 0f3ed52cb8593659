#pragma once

#include "libs/utilities/Random.h"
#include "rules/battle/BattleRows.h"

namespace game {

/// How an attempt to put a buff on a unit ended.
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
    BuffEffect Effect {};  // one kind, or one of the selectors
    int32_t Number = 0;    // at most so many of each collection; 0 for all
};

/// How a unit covers the attacks of its teammates.
struct CoverAttackInfo {
    Decimal Prob;
    ElementType HeroElement {};  // of the teammates that it covers; `None` for all
    Decimal DamageRate;
};

/// A buff that a unit holds. It ends when its rounds or its uses have run out; 0 given at landing is no limit.
class Buff {
public:
    Buff() = default;
    Buff(const Guid& attacker, Row<BuffSetting> xml, int32_t level, int32_t round, int32_t times);

    /// The row; one that does nothing when there is none.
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
    /// The same buff, or another of its group, has landed again.
    void AddSameGroupBuff(const Guid& attacker, Row<BuffSetting> xml, int32_t level, int32_t round, int32_t times);

    void DecRound() { _round = std::max(_round - 1, 0); }
    /// Takes one use when the buff's rule counts the event.
    void DecTimes(CostRuleType rule, BuffEffect effect);

    /// What the buff takes from a unit with so many HP in a round.
    int64_t DecHP(BuffEffect effect, int64_t maxHP) const;
    bool EffectProbability(Random& seed, BuffEffect effect) const;
    bool CanRemoveBuff(BuffEffect effect) const { return Valid() && !IsResident() && Xml().IsSameEffect(effect); }
    bool IsBuffImmunology(const BuffSetting& xml) const;
    /// False for a buff that lets nobody cover.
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
