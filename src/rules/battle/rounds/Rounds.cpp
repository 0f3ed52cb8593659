#include "protocol/records/Rewards.h"
#include "rules/battle/BattleModel.h"

namespace game {

bool BattleModel::RoundInitialize() {
    _needRoundEnd = true;
    ++Round;
    if (Round > MaxRound) {
        const bool enemiesRemain = HasAliveUnit(/*isLeft=*/false) || _rightWave < TotalWave();
        Result = enemiesRemain ? RulingResult::Right_Win : RulingResult::Left_Win;
        return true;
    }
    const std::pair<SkillConditionType, int32_t> conditions[] {{SkillConditionType::Before_Round, Round},
                                                               {SkillConditionType::Before_Round_Assignation_Feature, 0},
                                                               {SkillConditionType::Unit_Amount, 0}};
    for (auto [condition, parameter] : conditions) {
        ForEachAliveUnit([&](const Ref<BattleUnit>& unit) { SetTriggerSkillInfo(condition, unit, parameter); });
    }
    return false;
}

RoundEndInfo BattleModel::RoundEnd() {
    _needRoundEnd = false;
    RoundEndInfo info;
    ForEachAliveUnit([&](const Ref<BattleUnit>& unit) {
        for (DamageInfo& change : unit->RoundEnd()) {
            change.Attacker = change.Target = unit;
            info.BuffInfos.Add(std::move(change));
        }
        if (std::optional<int64_t> lostHP = unit->GetDeathDeclaration()) {
            info.DeathDeclarationInfos.Add(
                {.Attacker = unit, .Target = unit, .Effect = DamageInfo::EffectType::Death_Declaration, .Value = *lostHP});
        }
    });
    CheckReleaseBuff();
    ReCalculateBuff();
    HPBetweenPercentTriggerSkill();
    return info;
}

void BattleModel::WaveInitialize() {
    ++_rightWave;
    _unitUseSkillDatas.clear();
    _triggerSkills.clear();
    SetRightActionUnits();
}

void BattleModel::SetNextTeam() {
    ++_leftWave;
    _unitUseSkillDatas.clear();
    _triggerSkills.clear();
    SetLeftActionUnits();
}

void BattleModel::SetUnitActionEnd(const Array<UnitUseSkillData>& useSkillDatas) {
    for (const UnitUseSkillData& data : useSkillDatas) {
        if (Ref<BattleUnit> unit = GetBattleUnit(data.Attacker)) {
            unit->ToCoverAttack = data.ToCoverAttack;
            if (data.SetCommandCustom) unit->UpdateCommandCustom(data.CommandCustom);
        }
        _unitUseSkillDatas.push_back(data);
    }
    SetEnemySkill();
}

void BattleModel::SetEnemySkill() {
    for (const Ref<BattleUnit>& unit : GetMembers(/*isLeft=*/false, /*getTeammate=*/true)) {
        _unitUseSkillDatas.insert(_unitUseSkillDatas.end(), static_cast<size_t>(unit->ActionTimes()),
                                  {.Attacker = unit->UniqueId, .ToCoverAttack = true});
    }
}

std::optional<UnitUseSkillData> BattleModel::GetUnitUseSkillData() {
    if (_unitUseSkillDatas.empty()) return std::nullopt;
    UnitUseSkillData data = std::move(_unitUseSkillDatas.front());
    _unitUseSkillDatas.pop_front();
    if (!data.Skill) UseSkillJudge(data);
    return data;
}

std::optional<TriggerSkillInfo> BattleModel::GetNextTriggerSkill() {
    if (_triggerSkills.empty()) return std::nullopt;
    TriggerSkillInfo next = std::move(_triggerSkills.front());
    _triggerSkills.pop_front();
    return next;
}

bool BattleModel::NextUnitUseSkill() {
    _lastAction = {};
    if (std::optional<TriggerSkillInfo> trigger = GetNextTriggerSkill()) return ReproduceUseSkill(trigger->ToAction());
    std::optional<UnitUseSkillData> data = GetUnitUseSkillData();
    return data && ReproduceUseSkill(*data);
}

bool BattleModel::ReproduceUseSkill(const UnitUseSkillData& data) {
    _lastAction = {.Attacker = GetBattleUnit(data.Attacker), .Target = GetBattleUnit(data.Target), .Skill = data.Skill};
    _lastAction.Check = CanUseSkillAndCost(_lastAction.Attacker, _lastAction.Skill);
    if (_lastAction.Check == CheckSkillResult::Success) {
        _lastAction.Result = CalculateUseSkill({.Skill = _lastAction.Skill,
                                                .Attacker = _lastAction.Attacker,
                                                .Target = _lastAction.Target,
                                                .IsCoverAttack = data.IsCoverAttack});
    } else if (_lastAction.TookTurn()) {
        AfterUseSkillWithDontActive(_lastAction.Attacker, _lastAction.Skill);
    }
    return _lastAction.TookTurn();
}

DeadInfo BattleModel::GetDeadInfo() {
    DeadInfo info;
    ForEachUnit([&](const Ref<BattleUnit>& unit) {
        if (unit->IsAlive() || unit->IsDeadShow) return;
        if (!unit->IsDeadTrigger) {
            unit->IsDeadTrigger = true;
            SetTriggerSkillInfo(SkillConditionType::Death, unit, 0);
        }
        auto isItsLast = [&](const TriggerSkillInfo& skill) { return skill.Unit() == unit && skill.IsDeadSkill(); };
        if (std::ranges::any_of(_triggerSkills, isItsLast)) return;  // the unit dies after that skill
        unit->Dead();
        DeadUnit& dead = info.DeadUnits.Emplace(unit->UniqueId);
        if (std::optional<DamageInfo> revival = HandleFightAgain(unit)) {
            info.FightAgainInfos.Add(*std::move(revival));
            unit->IsDeadTrigger = false;
            return;
        }
        const bool dropsNow = !unit->IsLeft && !DropsAtEnd();
        if (Ref<BaseItem> item = dropsNow ? unit->DiceDropItem(_battleSeed) : nullptr) {
            dead.DropItems.Add(item);
            _dropItems.Add(item);
        }
        RemoveTriggerSkill(unit->UniqueId);
        DeadUnitRemoveUseSkillData(unit->UniqueId);
        unit->IsDeadShow = true;
    });
    return info;
}

std::optional<DamageInfo> BattleModel::HandleFightAgain(const Ref<BattleUnit>& unit) {
    Ref<Buff> buff = unit->FindBuff(BuffEffect::Fight_Again);
    if (!buff) return std::nullopt;
    unit->DecBuffTimes(CostRuleType::Use_Success, BuffEffect::Fight_Again);
    const int64_t revivedHP = std::max<int64_t>((unit->MaxHP() * buff->Parameter1() + buff->Parameter2()).ToLong(), 1);
    unit->SetHP(revivedHP);
    Row<BuffSetting> added = buff->Parameter4() > 0 ? _settings.Buff.Find(static_cast<uint32_t>(buff->Parameter4())) : nullptr;
    if (added) {
        AddResult result = unit->CanAddBuff(nullptr, 1, 0, 0, 0, added);
        LandBuff(unit, {.Result = result, .Attacker = unit->UniqueId, .Xml = added, .Level = 1, .Round = buff->Parameter5()});
    }
    return DamageInfo {.Attacker = unit, .Target = unit, .Effect = DamageInfo::EffectType::Fight_Again, .Value = revivedHP};
}

void BattleModel::RemoveTriggerSkill(const Guid& uniqueId) {
    std::erase_if(_triggerSkills, [&](const TriggerSkillInfo& skill) { return skill.UniqueId() == uniqueId; });
}

void BattleModel::DeadUnitRemoveUseSkillData(const Guid& uniqueId) {
    std::erase_if(_unitUseSkillDatas, [&](const UnitUseSkillData& data) { return data.Attacker == uniqueId; });
}

RulingResult BattleModel::Ruling() {
    Result = RulingResult::None;
    const bool isLeftAlive = HasAliveUnit(true), isRightAlive = HasAliveUnit(false);
    if (isLeftAlive && isRightAlive) return RulingResult::None;
    const bool isLeftBeaten = isRightAlive;  // when both sides are dead, only the right one counts as beaten
    if (HasDeathTrigger(isLeftBeaten)) return RulingResult::None;
    if (isLeftBeaten) {
        // In a temple, the battle is lost as soon as one team is beaten.
        if (Kind() != BattleKind::Temple && _leftWave < static_cast<int32_t>(LeftWaves.Count())) return RulingResult::Next_Left_Wave;
        Result = RulingResult::Right_Win;
        return Result;
    }
    if (_rightWave < TotalWave()) return RulingResult::Next_Right_Wave;
    Result = RulingResult::Left_Win;
    return Result;
}

bool BattleModel::HasDeathTrigger(bool isLeft) const {
    return std::ranges::any_of(_triggerSkills,
                               [&](const TriggerSkillInfo& skill) { return skill.IsDeadSkill() && skill.IsLeft() == isLeft; });
}

RulingResult BattleModel::AfterActionRuling() {
    RulingResult ruling = Ruling();
    // If another team comes next, the duel is counted only when no trigger skill waits and the round has ended.
    const bool isOver = Result != RulingResult::None || (_triggerSkills.empty() && !_needRoundEnd);
    if (isOver) CountDuel(ruling);
    return ruling;
}

RulingResult BattleModel::AfterRoundEndRuling() {
    RulingResult ruling = Ruling();
    CountDuel(ruling);
    return ruling;
}

void BattleModel::CountDuel(RulingResult ruling) {
    if (Kind() != BattleKind::PVP || ruling == RulingResult::None) return;
    PVPWaveResult.Add(ruling == RulingResult::Left_Win || ruling == RulingResult::Next_Right_Wave);
}

void BattleModel::RaidBossOtherDmg(int64_t otherDmg) {
    if ((Kind() != BattleKind::GuildWar && Kind() != BattleKind::Raid) || otherDmg < 0) return;
    Ref<BattleUnit> boss = GetBoss();
    if (!boss || !boss->IsAlive()) return;
    BossOtherDmg += otherDmg;
    boss->SetHP(boss->HP() - otherDmg);
}

}  // namespace game
