#include "rules/battle/BattleModel.h"

namespace game {

using OrderType = BattleOrder::OrderType;

Ref<BattleOrder> BattleModel::RecordBattleOrder(OrderType order, int64_t longValue) {
    BattleOrders.Add(New<BattleOrder>({.Order = order, .LongValue = longValue}));
    return BattleOrders.Last();
}

Ref<BattleOrder> BattleModel::RecordBattleOrder(OrderType order, const Array<UnitUseSkillData>& useSkillDatas) {
    Ref<BattleOrder> recorded = RecordBattleOrder(order);
    for (const UnitUseSkillData& data : useSkillDatas) {
        recorded->UseSkillDatas.Add(New<BattleOrder::UseSkillData>({.Attacker = GetBattleOrderUnit(data.Attacker),
                                                                    .Target = GetBattleOrderUnit(data.Target),
                                                                    .SkillId = data.Skill ? data.Skill->SkillId() : 0,
                                                                    .toCoverAttack = data.ToCoverAttack,
                                                                    .setCommandCustom = data.SetCommandCustom,
                                                                    .commandCustom = data.CommandCustom}));
    }
    return recorded;
}

Ref<OrderUnit> BattleModel::GetBattleOrderUnit(const Guid& uniqueId) const {
    if (uniqueId.IsEmpty()) return New<OrderUnit>();
    for (auto kind : {OrderUnit::UnitKind::Left, OrderUnit::UnitKind::Right}) {
        const Array<Ref<BattleUnit>>& units = kind == OrderUnit::UnitKind::Left ? LeftActionUnits : RightActionUnits;
        for (uint32_t i = 0; i < units.Count(); ++i) {
            if (units[i] && units[i]->UniqueId == uniqueId) return New<OrderUnit>({.Kind = kind, .Position = static_cast<uint8_t>(i)});
        }
    }
    return New<OrderUnit>();
}

Array<UnitUseSkillData> BattleModel::ToUnitUseSkillData(const Array<Ref<BattleOrder::UseSkillData>>& useSkillDatas) const {
    Array<UnitUseSkillData> actions = Empty;
    for (const Ref<BattleOrder::UseSkillData>& data : useSkillDatas) {
        Ref<BattleUnit> attacker = data ? GetBattleUnit(data->Attacker) : nullptr;
        if (!attacker) continue;
        Ref<BattleUnit> target = GetBattleUnit(data->Target);
        actions.Add({.Attacker = attacker->UniqueId,
                     .Skill = data->SkillId ? attacker->GetSkill(data->SkillId) : nullptr,
                     .Target = target ? target->UniqueId : Guid(),
                     .ToCoverAttack = data->toCoverAttack,
                     .SetCommandCustom = data->setCommandCustom,
                     .CommandCustom = data->commandCustom});
    }
    return actions;
}

RulingResult BattleModel::CalculateBattleOrder(const Ref<BattleOrder>& order) {
    if (!order) return Result;
    switch (order->Order) {
        case OrderType::Wave_Initialize: WaveInitialize(); break;
        case OrderType::Round_Initialize: RoundInitialize(); break;
        case OrderType::Set_Unit_Use_Skill: return ReproduceSetUnitUseSkillData(order->UseSkillDatas);
        case OrderType::Next_Team: SetNextTeam(); break;
        case OrderType::Raid_Boss_OtherDmg: RaidBossOtherDmg(order->LongValue); break;
        case OrderType::Unit_Use_Skill: NextUnitUseSkill(); break;
        case OrderType::After_Unit_Use_Skill:
            if (_lastAction.Result) {
                AfterUseSkill(_lastAction.Attacker, _lastAction.Skill, _lastAction.Result->DamageInfos, _lastAction.Result->IsCoverAttack);
            }
            break;
        case OrderType::After_Action_Get_Dead_Info: return AfterActionGetDeadInfo();
        case OrderType::After_Action_Ruling: return AfterActionRuling();
        case OrderType::Round_End: _lastRoundEnd = RoundEnd(); break;
        case OrderType::Round_End_Get_Dead_Info: _lastDeadInfo = GetDeadInfo(); break;
        case OrderType::Round_End_Ruling: return AfterRoundEndRuling();
        default: break;
    }
    return Result;
}

RulingResult BattleModel::ReproduceSetUnitUseSkillData(const Array<Ref<BattleOrder::UseSkillData>>& useSkillDatas) {
    SetUnitActionEnd(ToUnitUseSkillData(useSkillDatas));
    return Result;
}

RulingResult BattleModel::AfterActionGetDeadInfo() {
    _lastDeadInfo = _lastAction.Attacker && _lastAction.Skill ? GetDeadInfo() : DeadInfo();
    return Result;
}

void BattleModel::VerifyOrder(const Array<Ref<BattleOrder>>& orders) {
    for (const Ref<BattleOrder>& order : orders) {
        if (Result != RulingResult::None) return;
        CalculateBattleOrder(order);
    }
}

BattleEndReslutData BattleModel::VerifyBattle(const GameSettingContext& settings, Ref<CreateBattleData> data,
                                              const Array<Ref<BattleOrder>>& orders, const ActivityAddStageAdd& stageAdd) {
    BattleModel model(settings, std::move(data));
    model.VerifyOrder(orders);
    return model.GetBattleEndReslutData(stageAdd);
}

}  // namespace game
