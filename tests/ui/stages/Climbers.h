#pragma once

#include "protocol/Temples.h"
#include "protocol/Towers.h"
#include "server/GameServer.h"
#include "tests/ui/Days.h"

namespace game {

inline constexpr uint32_t kStairs = 1, kLookout = 2;  // the second is open from Friday to Sunday
inline constexpr uint32_t kFourthFloor = 1004, kFirstExFloor = 1021;

/// Makes a team of the first tower from the player's first heroes, five in each wave. Those without an entry in `hps` are unhurt.
inline void MakeTowerTeam(server::Player& player, uint32_t team, uint32_t heroes, std::initializer_list<int64_t> hps = {}) {
    auto record = New<TowerTeamData>({.UniqueId = player.NewId(), .TowerId = kStairs, .Team = team});
    for (uint32_t i = 0; i < heroes; ++i) {
        const Guid hero = player.Heroes()[i]->UniqueId;
        record->Members.Add(
            New<TowerTeamMemberData>({.Id = player.NewId(), .Wave = int32_t(i / 5 + 1), .Position = uint8_t(i % 5 + 1), .HeroId = hero}));
        if (i >= hps.size()) continue;
        player.Get<M2C_LoadTower>()->HeroStateDatas.Add(
            New<TowerHeroStateData>({.TowerId = kStairs, .HeroId = hero, .HP = hps.begin()[i], .ST = 300}));
    }
    player.Get<M2C_LoadTower>()->Teams.Add(record);
}

/// Sets the HP of the monster at position 2 of the first wave.
inline void WoundMonster(server::Player& player, int64_t hp) {
    player.Get<M2C_LoadTower>()->MonsterStateDatas.Add(New<TowerMonsterStateData>(
        {.Id = player.NewId(), .TowerId = kStairs, .Wave = 1, .Position = MonsterPositionType::Position2, .HP = hp, .ST = 500}));
}

inline void PassToFriday(SampleClient& client) {
    LetDaysPass(client, 2);
}

inline Ref<TempleLoad> LoadTemple(SampleClient& client) {
    return client.Server.Ask(New<C2M_LoadTempleWnd>())->Load;
}

}  // namespace game
