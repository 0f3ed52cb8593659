#include "rules/battle/Buff.h"

#include "rules/battle/skills/BattleCalculation.h"

namespace game {

RECORD_FIELDS("GameCore.Battles.Buff", Buff)

const BuffSetting Buff::NoBuff {};

bool BuffSetting::IsSameEffect(BuffEffect effect) const {
    switch (effect) {
        case BuffEffect::None: return false;
        case BuffEffect::Positive: return Type == BuffType::Positive;
        case BuffEffect::Negative: return Type == BuffType::Negative;
        case BuffEffect::All: return true;
        default: return effect == Effect;
    }
}

bool BuffSetting::EffectProbability(Random& seed, BuffEffect effect) const {
    return effect == Effect && Parameter1 > 0 && DrawChance(seed, Parameter1);
}

int64_t BuffSetting::RecoverCalculation(int64_t rateLimit, int64_t addLimit, int64_t addValue) {
    for (int64_t limit : {rateLimit, addLimit}) {
        if (limit > 0) addValue = std::min(addValue, limit);
    }
    return addValue;
}

Buff::Buff(const Guid& attacker, Row<BuffSetting> xml, int32_t level, int32_t round, int32_t times) {
    if (!xml) return;
    _buffXml = xml;
    _attacker = attacker;
    _level = level;
    _initialRound = round;
    _round = std::max(round, 0);
    _initialTimes = times;
    _times = std::max(times, 0);
    ScaleParameters();
}

void Buff::ScaleParameters() {
    const BuffSetting& xml = Xml();
    const Decimal levels = _level - 1;
    _parameter1 = xml.Parameter1 + xml.Parameter1Add * levels;
    _parameter2 = (xml.Parameter2 + xml.Parameter2Add * levels).ToInt();
    _parameter3 = xml.Parameter3 + xml.Parameter3Add * levels;
    _parameter4 = (xml.Parameter4 + xml.Parameter4Add * levels).ToInt();
    _parameter5 = (xml.Parameter5 + xml.Parameter5Add * levels).ToInt();
}

AddResult Buff::CandAddSameGroupBuff(const BuffSetting& xml) const {
    return Valid() && xml.GroupId == GroupId() ? AddResult::Success : AddResult::NoEffect;
}

void Buff::AddSameGroupBuff(const Guid& attacker, Row<BuffSetting> xml, int32_t level, int32_t round, int32_t times) {
    _attacker = attacker;
    _buffXml = xml;
    // A death declaration goes on counting down.
    if (Effect() != BuffEffect::Death_Declaration) {
        _initialRound = round;
        _round = std::max(round, 0);
    }
    _level = std::max(_level, level);
    _initialTimes = times;
    _times = std::max(times, 0);
    ScaleParameters();
}

void Buff::DecTimes(CostRuleType rule, BuffEffect effect) {
    if (_initialTimes < 1) return;
    const CostRuleType own = Xml().CostRule;
    bool counts = own == rule;
    if (own == CostRuleType::Atk_Or_Def) counts = rule == CostRuleType::Atk || rule == CostRuleType::Def;
    if (own == CostRuleType::Use_Success) counts = counts && Xml().IsSameEffect(effect);
    if (counts) _times = std::max(_times - 1, 0);
}

int64_t Buff::DecHP(BuffEffect effect, int64_t maxHP) const {
    return effect == Effect() ? (maxHP * _parameter1 + _parameter2).ToLong() : 0;
}

bool Buff::EffectProbability(Random& seed, BuffEffect effect) const {
    return Valid() && Xml().EffectProbability(seed, effect);
}

bool Buff::IsBuffImmunology(const BuffSetting& xml) const {
    return Effect() == BuffEffect::Buff_Immunology && Valid() &&
           xml.IsSameBuff(static_cast<BuffEffect>(_parameter2), static_cast<uint32_t>(_parameter4));
}

bool Buff::GetCoverAttack(CoverAttackInfo& cover) const {
    if (Effect() != BuffEffect::CoverAttack) return false;
    cover = {_parameter1, static_cast<ElementType>(_parameter2), _parameter3};
    return true;
}

}  // namespace game
