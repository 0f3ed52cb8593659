#include "rules/battle/BattleModel.h"
#include "tests/battle/BattleWorld.h"

#include <benchmark/benchmark.h>

namespace {

using namespace game;

const BattleWorld& World() {
    static const BattleWorld world;
    return world;
}

/// What the server does when a player reports a battle of five against five over ten rounds.
void ReplayBattle(benchmark::State& state) {
    const Ref<CreateBattleData> data = World().MakeLongBattle(1);
    BattleModel played(World().Settings(), data);
    played.SimulateBattle();
    for (auto _ : state) {
        BattleModel model(World().Settings(), data);
        model.VerifyOrder(played.BattleOrders);
        benchmark::DoNotOptimize(model.Result);
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(ReplayBattle)->Unit(benchmark::kMicrosecond);

void BuildBattle(benchmark::State& state) {
    const Ref<CreateBattleData> data = World().MakeLongBattle(1);
    for (auto _ : state) benchmark::DoNotOptimize(BattleModel(World().Settings(), data).Result);
}
BENCHMARK(BuildBattle)->Unit(benchmark::kMicrosecond);

/// One normal attack with what follows it.
void UseSkill(benchmark::State& state) {
    BattleModel model(World().Settings(), World().MakeLongBattle(1));
    model.WaveInitialize();
    const Ref<BattleUnit> attacker = model.LeftActionUnits[0], target = model.RightActionUnits[0];
    for (auto _ : state) {
        UseSkillResult result = model.CalculateUseSkill(attacker->NormalAtk, attacker->UniqueId, target->UniqueId, false);
        model.AfterUseSkill(attacker, attacker->NormalAtk, result.DamageInfos, false);
    }
}
BENCHMARK(UseSkill);

}  // namespace
