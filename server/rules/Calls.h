#pragma once

#include "rules/quests/QuestRows.h"
#include "rules/shops/ShopRows.h"
#include "server/Rule.h"

// The event in which players call new ones and bring others back, for the features that pay or take its points.
namespace server {

enum class CallPoint : uint8_t { New, Return, Call };

void GrantCallPoints(Player& player, CallPoint kind, uint32_t amount);
/// Pays for a good that costs one of the event's points. Also refuses when no event is open.
void PayCallPoints(Player& player, CoinType coin, uint64_t price);

/// The event's quests are only for new and returning players who are linked to a caller. True for all other quests.
bool MayClaimCallQuest(Player& player, const QuestSetting& quest);
/// Grants the points that a claimed quest brings, and counts what it brings to whoever has called the player.
void CreditCalls(Player& player, const QuestSetting& quest);

}  // namespace server
