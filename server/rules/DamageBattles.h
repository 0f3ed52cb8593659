#pragma once

#include "protocol/DamageBattles.h"
#include "rules/damage/DamageBattleRows.h"
#include "server/people/Ranking.h"

// Who has hit the boss of a damage battle, and how hard. What the others have dealt follows from the time, as everywhere, and no longer
// grows after the boss's end.

namespace server {

/// The player's own record with a boss. It is made when it is first asked for, and to be changed in place.
DamageBattlePlayerData& OwnDamage(Player& player, uint32_t battleId);

/// What a ranking goes by: the best single battle, or all together.
enum class DamageOrder : uint8_t { Best, Total };

/// Everybody who has hit the boss, the player among them.
Ranking DamageRanking(Player& player, const DamageBattleSetting& battle, DamageOrder order);
/// A place of that ranking as its windows show it.
Ref<DamageBattlePlayerRanking> ShowDamage(Player& player, const DamageBattleSetting& battle, DamageOrder order, const Place& place);

}  // namespace server
