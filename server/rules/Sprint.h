#pragma once

#include "server/Rule.h"

// The first days of new players and of those who have come back after long.

namespace server {

/// On the first login of a day, while the records still tell of the last visit: who has stayed away for a month is a returning player.
void WelcomeBack(Player& player);
/// The player's record in the present event for returning players; null for others.
Ref<VeteranReturnData> ReturnOf(Player& player);
/// Whether the event's banner is still open to the player.
bool CanDrawAsReturning(Player& player);

/// Whether a quest may be claimed by now. True for those that belong to no day.
bool HasDayCome(Player& player, const QuestSetting& quest);
/// Pays what the claimed quests of the same event add up to.
void PayCountAwards(Player& player, const QuestSetting& quest);

}  // namespace server
