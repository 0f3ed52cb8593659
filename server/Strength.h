#pragma once

#include "protocol/Teams.h"
#include "rules/teams/TeamProcess.h"
#include "server/Player.h"

// Heroes and equipment for players that nobody has played: the samples and the neighbours. All is drawn from the generator in use.

namespace server {

inline constexpr uint8_t kTeamSize = MaxPosition;

struct Strength {
    uint32_t Heroes, Equips;
    int32_t HeroLevel, Rank;  // of the best heroes; equipment has half the level
};

/// Adds the heroes of `ids`, then the others. The first five get the full level and rank.
void AddHeroes(Player& player, const Strength& strength, Array<uint32_t> ids);
void AddEquips(Player& player, const Strength& strength, uint32_t firstRow = 0);
/// Puts the first heroes into a team, each with the rarest pieces that are left.
void FormTeam(Player& player, uint8_t members);
/// Copies the members of the player's first team into another feature's list.
template <class Member>
void CopyFirstTeam(Player& player, Array<Ref<Member>>& members, const Guid& teamId = {}) {
    for (const Ref<TeamMemberData>& member : player.Get<M2C_LoadTeam>()->Teams.First()->Members) {
        members.Add(New<Member>({.Id = player.NewId(),
                                 .TeamId = teamId,
                                 .Wave = 1,
                                 .Position = member->Position,
                                 .HeroId = member->HeroId,
                                 .EquipId1 = member->EquipId1,
                                 .EquipId2 = member->EquipId2,
                                 .EquipId3 = member->EquipId3}));
    }
}

}  // namespace server
