#pragma once

#include "protocol/DamageBattles.h"
#include "rules/damage/DamageBattleRows.h"
#include "server/people/Ranking.h"

// Who has hit the boss of a damage battle, and how hard. The damage of the other players is computed from the time since the battle began.
// It stops growing when the battle ends.

namespace server {

/// The player's own record with a boss, made when it is first asked for. To be changed in place.
DamageBattlePlayerData& OwnDamage(Player& player, uint32_t battleId);

/// What a ranking goes by: the best single battle, or all together.
enum class DamageOrder : uint8_t { Best, Total };

/// Everybody who has hit the boss, the player among them.
Ranking DamageRanking(Player& player, const DamageBattleSetting& battle, DamageOrder order);
/// A place of that ranking as its windows show it.
Ref<DamageBattlePlayerRanking> ShowDamage(Player& player, const DamageBattleSetting& battle, DamageOrder order, const Place& place);

}  // namespace server
