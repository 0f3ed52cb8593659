#pragma once

#include "libs/utilities/Random.h"
#include "rules/battle/rounds/BattleResult.h"
#include "rules/stages/StageRows.h"

#include <deque>
#include <map>

namespace game {

/// A battle's random generator. It counts its draws: where two replays differ, the counts differ first.
class BattleRandom final : public MersenneTwister {
public:
    explicit BattleRandom(int seed) : MersenneTwister(seed) {}

    double NextDouble() override {
        ++_draws;
        return MersenneTwister::NextDouble();
    }
    uint64_t Draws() const { return _draws; }

private:
    uint64_t _draws = 0;
};

/// One battle. Only its steps decide how it goes: the server replays the client's steps on a model of its own and must come to the same
/// end. So no order, rounding or draw may change on one side alone.
///
///     model.TakeStep(BattleOrder::OrderType::Unit_Use_Skill);
///     Show(model.LastAction());
///
/// Each group of functions below has a source file of its own.
class BattleModel {
public:
    static constexpr uint32_t HeroActionUnitLength = 5;
    static constexpr uint32_t MonsterActionUnitLength = 9;

    /// The tables must outlive the model. Without `data` the field stays empty.
    BattleModel(const GameSettingContext& settings, Ref<CreateBattleData> data);

    Array<UnitWaveInfo> LeftWaves = Empty;           // the player's teams
    Array<Ref<BattleUnit>> LeftActionUnits = Empty;  // the team on the field by slot; null where nobody stands
    Array<UnitWaveInfo> RightWaves = Empty;
    Array<Ref<BattleUnit>> RightActionUnits = Empty;
    RulingResult Result {};  // `None` while the battle runs
    int32_t MaxRound = 30;
    int32_t Round = 0;
    Array<int32_t> PVPWaveResult = Empty;  // 1 for each duel that the left side has won, 0 for each lost
    // In temple battles: by wave number, the player's team and the last round that it fought.
    std::map<int32_t, std::pair<Array<Ref<BattleUnit>>, int32_t>> TempleLeftWaveInfos;
    Array<Ref<BattleOrder>> BattleOrders = Empty;
    int64_t BossOtherDmg = 0;  // damage to a shared boss by other players

    // BattleModel.cpp: the field.
    const Ref<CreateBattleData>& BattleData() const { return _data; }
    BattleKind Kind() const { return _data ? _data->Kind : BattleKind::Normal; }
    uint32_t Parameter1() const { return _data ? _data->Parameter1 : 0; }
    uint32_t Parameter2() const { return _data ? _data->Parameter2 : 0; }
    int32_t NowWave() const { return _rightWave; }
    int32_t TotalWave() const { return static_cast<int32_t>(RightWaves.Count()); }
    bool SettingIsNull() const { return !_stageXml; }
    Text StageChapter() const { return _stageXml ? _stageXml->Chapter : ""; }
    Text StageName() const { return _stageXml ? _stageXml->Name : ""; }
    Text BattleMap() const { return _stageXml ? _stageXml->BattleMap : ""; }
    uint32_t EndDialog() const { return _stageXml ? _stageXml->EndDialog : 0; }
    Text BGM() const;
    Array<Text> AllBGM() const;
    /// The player's unit that used a skill last; before that, the first of the team.
    Ref<BattleUnit> FinalAttackLeftUnit() const;
    Ref<BattleUnit> GetBoss() const;
    /// How far the boss's HP are below their maximum.
    int64_t DamageBattleScore() const;
    /// Null for the empty id and for places where nobody stands. The dead are found too.
    Ref<BattleUnit> GetBattleUnit(const Guid& uniqueId) const;
    Ref<BattleUnit> GetBattleUnit(bool isLeft, int32_t position) const;
    Ref<BattleUnit> GetBattleUnit(const Ref<OrderUnit>& unit) const;
    /// The living units of this side, or with `getTeammate` false of the opposing side.
    Array<Ref<BattleUnit>> GetMembers(bool isLeft, bool getTeammate) const;
    bool HasAliveUnit(bool isLeft) const;
    void SetLeftActionUnits();
    void SetRightActionUnits();
    void SetTempleLeftWaveInfo();
    BattleRandom& Seed() { return _battleSeed; }

    // rounds/Replay.cpp: steps.
    /// Records a step with its data and applies it. The `Last...` functions below tell what it did.
    template <class... Payload>
    RulingResult TakeStep(BattleOrder::OrderType order, const Payload&... payload) {
        return CalculateBattleOrder(RecordBattleOrder(order, payload...));
    }
    Ref<BattleOrder> RecordBattleOrder(BattleOrder::OrderType order, int64_t longValue = 0);
    Ref<BattleOrder> RecordBattleOrder(BattleOrder::OrderType order, const Array<UnitUseSkillData>& useSkillDatas);
    Ref<OrderUnit> GetBattleOrderUnit(const Guid& uniqueId) const;
    Array<UnitUseSkillData> ToUnitUseSkillData(const Array<Ref<BattleOrder::UseSkillData>>& useSkillDatas) const;
    /// Applies a recorded step and returns `Result`. Ruling steps can also return `Next_Right_Wave` or `Next_Left_Wave`.
    RulingResult CalculateBattleOrder(const Ref<BattleOrder>& order);
    RulingResult ReproduceSetUnitUseSkillData(const Array<Ref<BattleOrder::UseSkillData>>& useSkillDatas);
    RulingResult AfterActionGetDeadInfo();
    /// Applies the steps up to the one that decides the battle.
    void VerifyOrder(const Array<Ref<BattleOrder>>& orders);
    /// Replays recorded steps on a new model and returns the result.
    static BattleEndReslutData VerifyBattle(const GameSettingContext& settings, Ref<CreateBattleData> data,
                                            const Array<Ref<BattleOrder>>& orders, const ActivityAddStageAdd& stageAdd);

    // rounds/Simulation.cpp.
    /// Plays the whole battle and records its steps; every unit chooses for itself.
    void SimulateBattle();

    // rounds/Rounds.cpp.
    /// True when the round limit has decided the battle.
    bool RoundInitialize();
    RoundEndInfo RoundEnd();
    void WaveInitialize();
    void SetNextTeam();
    /// Queues the left side's actions in their order, then those of the enemies.
    void SetUnitActionEnd(const Array<UnitUseSkillData>& useSkillDatas);
    uint32_t UnitUseSkillDataCount() const { return static_cast<uint32_t>(_unitUseSkillDatas.size()); }
    /// Takes the next action, and chooses skill and target if it has none.
    std::optional<UnitUseSkillData> GetUnitUseSkillData();
    bool HaveTriggerSkill() const { return !_triggerSkills.empty(); }
    std::optional<TriggerSkillInfo> GetNextTriggerSkill();
    /// Performs the next action, triggered skills first. Returns its `TookTurn`.
    bool NextUnitUseSkill();
    /// Lets units without HP die, or revives them. A unit with a death skill uses it first.
    DeadInfo GetDeadInfo();
    RulingResult Ruling();
    /// Calls `Ruling`, and counts a PVP duel that has ended.
    RulingResult AfterActionRuling();
    RulingResult AfterRoundEndRuling();
    /// Takes the damage of other players from a shared boss.
    void RaidBossOtherDmg(int64_t otherDmg);

    // skills/SkillUse.cpp.
    /// Applies all effects but buffs; these follow in `AfterUseSkill`. For cover attacks see `CoverAttackInfo`.
    UseSkillResult CalculateUseSkill(const Ref<SkillInfo>& skill, const Guid& attacker, const Guid& target, bool isCoverAttack);
    UseSkillResult CalculateUseSkill(UseSkillInfo info);
    /// Adds and removes buffs, and queues the cover attacks and trigger skills that follow.
    void AfterUseSkill(const Ref<BattleUnit>& attacker, const Ref<SkillInfo>& skill, const Array<DamageInfo>& allDamages,
                       bool isCoverAttack);
    /// For a skill that was refused because the unit is sealed or cannot act.
    void AfterUseSkillWithDontActive(const Ref<BattleUnit>& attacker, const Ref<SkillInfo>& skill);

    // skills/TargetSelection.cpp.
    /// An entry can be null.
    Array<Ref<BattleUnit>> FindTargets(const UseSkillInfo& info);
    /// The units that `type` reaches for `unit` if a skill was aimed at `skillTarget`.
    Array<Ref<BattleUnit>> FindTargets(const Ref<BattleUnit>& unit, const Ref<BattleUnit>& skillTarget, SkillTargetType type) const;

    // choice/SkillChoice.cpp.
    CheckSkillResult CanUseSkill(const Ref<BattleUnit>& attacker, const Ref<SkillInfo>& skill) const;
    /// If the skill can be used, also pays its cost.
    CheckSkillResult CanUseSkillAndCost(const Ref<BattleUnit>& attacker, const Ref<SkillInfo>& skill);
    /// Chooses skill and target for an action that has none.
    void UseSkillJudge(UnitUseSkillData& data);

    // rounds/BattleResult.cpp.
    BattleEndReslutData GetBattleEndReslutData(const ActivityAddStageAdd& stageAdd);
    M2C_BattleEnd::ResultType GetBattleEndResult() const;
    uint8_t GetStageStar() const;
    uint32_t Money() const { return IsWin() && _stageXml ? _stageXml->Money : 0; }
    uint32_t PlayerExp() const { return IsWin() && _stageXml ? _stageXml->PlayerExp : 0; }
    Array<Ref<BaseItem>> GetFirstPassAwards() const;
    Array<Ref<BaseItem>> GetMonsterDropItems();
    Array<Ref<BaseItem>> GetStageDropItems(const ActivityAddStageAdd& stageAdd) const;

    /// The action of the last `Unit_Use_Skill` step, for the steps that follow it.
    struct PerformedAction {
        Ref<BattleUnit> Attacker;
        Ref<BattleUnit> Target;
        Ref<SkillInfo> Skill;
        CheckSkillResult Check = CheckSkillResult::Attacker_Null;
        std::optional<UseSkillResult> Result;  // none when it was refused

        /// True when the action was performed, or refused because the unit is sealed or cannot act. Otherwise no further step follows the
        /// action.
        bool TookTurn() const {
            using enum CheckSkillResult;
            return Check == Success || Check == SealSkill || Check == Dont_Active;
        }
    };
    const PerformedAction& LastAction() const { return _lastAction; }
    const DeadInfo& LastDeadInfo() const { return _lastDeadInfo; }
    const RoundEndInfo& LastRoundEnd() const { return _lastRoundEnd; }

private:
    const GameSettingContext& _settings;
    Ref<CreateBattleData> _data;
    BattleRandom _battleSeed;
    Row<StageSetting> _stageXml;
    // The numbers of the waves on the field, from 1.
    int32_t _leftWave = 0;
    int32_t _rightWave = 0;
    bool _isBossWave = false;
    Ref<BattleUnit> _finalAttackLeftUnit;
    Array<Ref<BaseItem>> _dropItems = Empty;
    std::deque<UnitUseSkillData> _unitUseSkillDatas;
    std::deque<TriggerSkillInfo> _triggerSkills;  // used before the actions in `_unitUseSkillDatas`
    PerformedAction _lastAction;
    DeadInfo _lastDeadInfo;
    RoundEndInfo _lastRoundEnd;
    bool _needRoundEnd = false;

    bool IsWin() const { return Result == RulingResult::Left_Win; }
    bool IsPVP3v3() const;
    /// True when monsters drop their items at the victory, not when they die.
    bool DropsAtEnd() const { return Kind() == BattleKind::Tower || Kind() == BattleKind::Expedition; }
    uint32_t FindStageId() const;
    /// Calls `run(unit)` for everybody on the field, dead or alive, the left side first.
    template <class F>
    void ForEachUnit(F run) const {
        for (const auto* units : {&LeftActionUnits, &RightActionUnits}) {
            for (const Ref<BattleUnit>& unit : *units) {
                if (unit) run(unit);
            }
        }
    }
    template <class F>
    void ForEachAliveUnit(F run) const {
        ForEachUnit([&](const Ref<BattleUnit>& unit) {
            if (unit->IsAlive()) run(unit);
        });
    }

    // rounds/Rounds.cpp.
    void SetEnemySkill();
    bool ReproduceUseSkill(const UnitUseSkillData& data);
    std::optional<DamageInfo> HandleFightAgain(const Ref<BattleUnit>& unit);
    void RemoveTriggerSkill(const Guid& uniqueId);
    void DeadUnitRemoveUseSkillData(const Guid& uniqueId);
    bool HasDeathTrigger(bool isLeft) const;
    void CountDuel(RulingResult ruling);

    // skills/SkillUse.cpp: one function for each kind of effect.
    using ApplyEffect = void (BattleModel::*)(UseSkillInfo& info, const SkillEffectInfo& effectInfo, const Ref<BattleUnit>& target);
    static ApplyEffect EffectOf(SkillEffectType type);
    void Attack(UseSkillInfo& info, const SkillEffectInfo& effectInfo, const Ref<BattleUnit>& target);
    void HPChange(UseSkillInfo& info, const SkillEffectInfo& effectInfo, const Ref<BattleUnit>& target);
    void STRecovery(UseSkillInfo& info, const SkillEffectInfo& effectInfo, const Ref<BattleUnit>& target);
    void AddBuff(UseSkillInfo& info, const SkillEffectInfo& effectInfo, const Ref<BattleUnit>& target);
    void SkillCDDec(UseSkillInfo& info, const SkillEffectInfo& effectInfo, const Ref<BattleUnit>& target);
    void RemoveBuff(UseSkillInfo& info, const SkillEffectInfo& effectInfo, const Ref<BattleUnit>& target);
    void AddBuff(const DamageInfo& info);
    void LandBuff(const Ref<BattleUnit>& unit, const AddBuffInfo& buff);
    void RemoveBuff(const DamageInfo& info);
    void CostDefenseBuffTimes(const DamageInfo& info);
    /// Takes HP, gives the target the ST of a hit, and records the buffs that the attacker adds to whoever it hits.
    void Hurt(UseSkillInfo& info, const Ref<BattleUnit>& target, int64_t damage, int64_t fullST, int32_t fixedST);
    /// Queues the trigger skills that react to the end of buffs.
    void CheckReleaseBuff();
    void HandleReleaseBuff(const Ref<BattleUnit>& unit, const Buff& buff);
    void ReCalculateBuff();
    void AfterUseSkillCoverAttack(const Ref<BattleUnit>& attacker, const SkillInfo& skill, const Array<DamageInfo>& allDamages);

    // skills/TriggerSkills.cpp.
    /// Queues the trigger skills that react when `refer` meets the condition.
    void SetTriggerSkillInfo(SkillConditionType condition, const Ref<BattleUnit>& refer, int32_t parameter);
    bool SkillIsTrigger(const SkillInfo& skill, int32_t parameter, const BattleUnit& unit) const;
    int32_t CountUnits(CoditionReferType refer, const BattleUnit& unit) const;
    /// Whether anybody on the field has a skill for the condition.
    bool HasTriggerSkill(SkillConditionType condition) const;
    void HPBetweenPercentTriggerSkill();

    // choice/SkillChoice.cpp.
    void HeroUseSkillJudge(const Ref<BattleUnit>& attacker, UnitUseSkillData& data);
    void MonsterUseSkillAIJudge(const Ref<BattleUnit>& unit, UnitUseSkillData& data);
    Array<Ref<BattleUnit>> MonsterJudgedUnits(const Ref<BattleUnit>& unit, const SkillConditionInfo& condition) const;
};

}  // namespace game
