#include "rules/battle/BattleModel.h"

namespace game {

namespace {

using OrderType = BattleOrder::OrderType;

/// Plays a battle without a player. Each `Stage` takes its steps and returns the next `Stage`. `BattleWnd` (BattleWndRounds.cpp) and the
/// server's `Referee` keep to the same order of steps: change all three together.
class Simulation {
public:
    explicit Simulation(BattleModel& model) : _model(model) {}

    void Run() {
        for (Stage stage {&Simulation::SimulateWaveInitialize}; stage.Run;) stage = (this->*stage.Run)();
    }

private:
    /// An empty `Stage` ends the battle.
    struct Stage {
        Stage (Simulation::*Run)() = nullptr;
    };

    BattleModel& _model;
    RulingResult _ruling {};
    bool _needSetAction = true;

    bool IsDecided() const { return _model.Result != RulingResult::None; }
    bool IsNextWave() const { return _ruling == RulingResult::Next_Right_Wave || _ruling == RulingResult::Next_Left_Wave; }

    Stage SimulateWaveInitialize() {
        _model.TakeStep(OrderType::Wave_Initialize);
        return IsDecided() ? Stage {} : Stage {&Simulation::SimulateRoundInitialize};
    }

    Stage SimulateRoundInitialize() {
        _needSetAction = true;
        _model.TakeStep(OrderType::Round_Initialize);
        return IsDecided() ? Stage {} : Stage {&Simulation::SimulateUnitSetAction};
    }

    Stage SimulateUnitSetAction() {
        if (_model.HaveTriggerSkill()) return {&Simulation::SimulateUseSkill};
        _needSetAction = false;
        Array<UnitUseSkillData> actions = Empty;
        for (const Ref<BattleUnit>& unit : _model.GetMembers(/*isLeft=*/true, /*getTeammate=*/true)) {
            if (!unit->DontActive()) actions.Add({.Attacker = unit->UniqueId, .ToCoverAttack = unit->ToCoverAttack});
        }
        _model.TakeStep(OrderType::Set_Unit_Use_Skill, actions);
        return {&Simulation::SimulateNextUnitUseSkill};
    }

    Stage SimulateUseSkill() {
        _model.TakeStep(OrderType::Unit_Use_Skill);
        if (!_model.LastAction().TookTurn()) return {&Simulation::SimulateNextUnitUseSkill};
        _model.TakeStep(OrderType::After_Unit_Use_Skill);
        _model.TakeStep(OrderType::After_Action_Get_Dead_Info);
        _ruling = _model.TakeStep(OrderType::After_Action_Ruling);
        if (IsDecided()) return {};
        if (!IsNextWave()) return {&Simulation::SimulateNextUnitUseSkill};
        return {_model.HaveTriggerSkill() ? &Simulation::SimulateUseSkill : &Simulation::SimulateRoundEnd};
    }

    Stage SimulateNextUnitUseSkill() {
        if (_model.HaveTriggerSkill() || _model.UnitUseSkillDataCount()) return {&Simulation::SimulateUseSkill};
        return {_needSetAction ? &Simulation::SimulateUnitSetAction : &Simulation::SimulateRoundEnd};
    }

    Stage SimulateRoundEnd() {
        _model.TakeStep(OrderType::Round_End);
        _model.TakeStep(OrderType::Round_End_Get_Dead_Info);
        _ruling = _model.TakeStep(OrderType::Round_End_Ruling);
        return {&Simulation::SimulateRuling};
    }

    Stage SimulateRuling() {
        if (IsDecided()) return {};
        if (!IsNextWave()) return {&Simulation::SimulateRoundInitialize};
        if (_model.Kind() == BattleKind::PVP || _model.Kind() == BattleKind::Temple) return {&Simulation::NextTeamOfBothSides};
        if (_ruling == RulingResult::Next_Right_Wave) return {&Simulation::SimulateWaveInitialize};
        _model.TakeStep(OrderType::Next_Team);
        return {&Simulation::SimulateRoundInitialize};
    }

    Stage NextTeamOfBothSides() {
        _model.TakeStep(OrderType::Wave_Initialize);
        if (IsDecided()) return {};
        if (_model.Kind() == BattleKind::Temple) _model.SetTempleLeftWaveInfo();
        _model.TakeStep(OrderType::Next_Team);
        return {&Simulation::SimulateRoundInitialize};
    }
};

}  // namespace

void BattleModel::SimulateBattle() {
    Simulation(*this).Run();
}

}  // namespace game
