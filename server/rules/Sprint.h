#pragma once

#include "server/Rule.h"

// The first days of new players and of those who have come back after long.

namespace server {

/// Runs at the first login of a day, while the records still have the last visit. Whoever was away for a month becomes a returning player.
void WelcomeBack(Player& player);
/// The player's record in the present event for returning players; null for others.
Ref<VeteranReturnData> ReturnOf(Player& player);
/// True while the draw for returning players is open to the player.
bool CanDrawAsReturning(Player& player);

/// Whether a quest may be claimed by now. True for those that belong to no day.
bool HasDayCome(Player& player, const QuestSetting& quest);
/// Grants the awards that the player's claimed quests of the same event have reached.
void PayCountAwards(Player& player, const QuestSetting& quest);

}  // namespace server
