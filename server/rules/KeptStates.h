#pragma once

// For the modes whose units keep their HP and spirit from one battle to the next.

#include "rules/battle/BattleUnit.h"
#include "server/rules/Battle.h"

namespace server {

/// Without a state the unit stays whole.
void StartAs(auto& unit, const auto& state) {
    if (!state) return;
    unit.StartHP = state->HP;
    unit.StartST = std::max(state->ST, 0);
}

/// The waves of a group without those that are beaten; `stateOf` takes a monster's row. Wounds that would leave nobody do not count.
Array<Ref<MonsterWave>> MonstersLeft(Player& player, uint32_t group, const auto& stateOf) {
    Array<Ref<MonsterWave>> waves = MonsterWave::GenerateMonsterWave(player.Tables, group);
    for (const Ref<MonsterWave>& wave : waves) {
        for (const Ref<CreateBattleMonster>& monster : wave->Monsters) {
            StartAs(*monster, stateOf(*player.Tables.MonsterGroup.Find(monster->MonsterGroupId)));
        }
        wave->Monsters.RemoveIf([](const Ref<CreateBattleMonster>& monster) { return monster->StartHP == 0; });
    }
    waves.RemoveIf([](const Ref<MonsterWave>& wave) { return wave->Monsters.IsEmpty(); });
    return waves.IsEmpty() ? MonsterWave::GenerateMonsterWave(player.Tables, group) : waves;
}

/// Calls `keep` with the row of each monster of a battle, and its unit as the battle has left it.
void ForEachMonster(Player& player, const CreateBattleData& battle, const BattleEndReslutData& end, const auto& keep) {
    for (size_t wave = 0; wave < end.MonsterWaves.Count(); ++wave) {
        for (const Ref<BattleUnit>& unit : end.MonsterWaves[wave].Units) {
            const auto entered = Find(battle.MonsterWaves[wave]->Monsters, &CreateBattleMonster::UniqueId, unit->UniqueId);
            if (entered) keep(*player.Tables.MonsterGroup.Find(entered->MonsterGroupId), *unit);
        }
    }
}

}  // namespace server
