#pragma once

#include "server/Player.h"

// Heroes and equipment for players that nobody has played: the samples and the neighbours. All is drawn from the generator in use.

namespace server {

inline constexpr uint8_t kTeamSize = 5;

struct Strength {
    uint32_t Heroes, Equips;
    int32_t HeroLevel, Rank;  // of the best heroes; equipment has half the level
};

/// The heroes named first come first. The five first ones are the best.
void AddHeroes(Player& player, const Strength& strength, Array<uint32_t> first);
void AddEquips(Player& player, const Strength& strength, uint32_t firstRow = 0);
/// The first heroes, each with the rarest pieces that are left for it.
void FormTeam(Player& player, uint8_t members);

}  // namespace server
