#include "protocol/records/Battles.h"
#include "rules/heroes/HeroRows.h"
#include "settings/GameSettingContext.h"

#include <ranges>

namespace protocol {

Array<Ref<MonsterWave>> MonsterWave::GenerateMonsterWave(const game::GameSettingContext& settings, uint32_t monsterGroupId,
                                                         int64_t bossStartHP) {
    std::map<int32_t, Ref<MonsterWave>> waves;
    for (const auto& row : settings.MonsterGroups.GetMonsterGroups(monsterGroupId)) {
        Ref<MonsterWave>& wave = waves[row->Wave];
        if (!wave) wave = New<MonsterWave>();
        int64_t startHP = row->IsBoss() && bossStartHP >= 0 ? bossStartHP : -1;
        wave->Monsters.Add(New<CreateBattleMonster>({.UniqueId = Guid::NewGuid(), .MonsterGroupId = row->Id, .StartHP = startHP}));
    }
    Array<Ref<MonsterWave>> inOrder = Empty;
    inOrder.AddRange(waves | std::views::values);
    return inOrder;
}

}  // namespace protocol
