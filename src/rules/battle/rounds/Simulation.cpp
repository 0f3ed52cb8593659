#include "rules/battle/BattleModel.h"

namespace game {

namespace {

using OrderType = BattleOrder::OrderType;

/// Plays a battle by itself. Each stage takes its steps and names the next stage.
class Simulation {
public:
    explicit Simulation(BattleModel& model) : _model(model) {}

    void Run() {
        for (Stage stage {&Simulation::SimulateWaveInitialize}; stage.Run;) stage = (this->*stage.Run)();
    }

private:
    /// An empty one ends the battle.
    struct Stage {
        Stage (Simulation::*Run)() = nullptr;
    };

    BattleModel& _model;
    RulingResult _ruling {};
    bool _needRoundEnd = true;
    bool _needSetAction = true;

    RulingResult Take(OrderType order) { return _model.CalculateBattleOrder(_model.RecordBattleOrder(order)); }
    bool IsDecided() const { return _model.Result != RulingResult::None; }
    bool IsNextWave() const { return _ruling == RulingResult::Next_Right_Wave || _ruling == RulingResult::Next_Left_Wave; }

    Stage SimulateWaveInitialize() {
        Take(OrderType::Wave_Initialize);
        return IsDecided() ? Stage {} : Stage {&Simulation::SimulateRoundInitialize};
    }

    Stage SimulateRoundInitialize() {
        _needRoundEnd = _needSetAction = true;
        Take(OrderType::Round_Initialize);
        return IsDecided() ? Stage {} : Stage {&Simulation::SimulateUnitSetAction};
    }

    Stage SimulateUnitSetAction() {
        if (_model.HaveTriggerSkill()) return {&Simulation::SimulateUseSkill};
        _needSetAction = false;
        Array<UnitUseSkillData> actions = Empty;
        for (const Ref<BattleUnit>& unit : _model.GetMembers(true, true)) {
            if (!unit->DontActive()) actions.Add({.Attacker = unit->UniqueId, .ToCoverAttack = unit->ToCoverAttack});
        }
        _model.CalculateBattleOrder(_model.RecordBattleOrder(OrderType::Set_Unit_Use_Skill, actions));
        return {&Simulation::SimulateNextUnitUseSkill};
    }

    Stage SimulateUseSkill() {
        _model.RecordBattleOrder(OrderType::Unit_Use_Skill);
        if (!_model.NextUnitUseSkill()) return {&Simulation::SimulateNextUnitUseSkill};
        Take(OrderType::After_Unit_Use_Skill);
        Take(OrderType::After_Action_Get_Dead_Info);
        _ruling = Take(OrderType::After_Action_Ruling);
        if (IsDecided()) return {};
        if (!IsNextWave()) return {&Simulation::SimulateNextUnitUseSkill};
        if (_model.HaveTriggerSkill()) return {&Simulation::SimulateUseSkill};
        return {_needRoundEnd ? &Simulation::SimulateRoundEnd : &Simulation::SimulateRuling};
    }

    Stage SimulateNextUnitUseSkill() {
        if (_model.HaveTriggerSkill() || _model.UnitUseSkillDataCount()) return {&Simulation::SimulateUseSkill};
        return {_needSetAction ? &Simulation::SimulateUnitSetAction : &Simulation::SimulateRoundEnd};
    }

    Stage SimulateRoundEnd() {
        _needRoundEnd = false;
        Take(OrderType::Round_End);
        Take(OrderType::Round_End_Get_Dead_Info);
        _ruling = Take(OrderType::Round_End_Ruling);
        return {&Simulation::SimulateRuling};
    }

    Stage SimulateRuling() {
        if (IsDecided()) return {};
        if (!IsNextWave()) return {&Simulation::SimulateRoundInitialize};
        if (_model.Kind() == BattleKind::PVP || _model.Kind() == BattleKind::Temple) return {&Simulation::NextTeamOfBothSides};
        if (_ruling == RulingResult::Next_Right_Wave) return {&Simulation::SimulateWaveInitialize};
        Take(OrderType::Next_Team);
        return {&Simulation::SimulateRoundInitialize};
    }

    Stage NextTeamOfBothSides() {
        Take(OrderType::Wave_Initialize);
        if (IsDecided()) return {};
        if (_model.Kind() == BattleKind::Temple) _model.SetTempleLeftWaveInfo();
        Take(OrderType::Next_Team);
        return {&Simulation::SimulateRoundInitialize};
    }
};

}  // namespace

void BattleModel::SimulateBattle() {
    Simulation(*this).Run();
}

}  // namespace game
