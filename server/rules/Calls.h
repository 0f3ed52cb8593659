#pragma once

#include "rules/quests/QuestRows.h"
#include "rules/shops/ShopRows.h"
#include "server/Rule.h"

// The event in which players call new ones and bring others back, for the features that pay or take its points.
namespace server {

enum class CallPoint : uint8_t { New, Return, Call };

void GrantCallPoints(Player& player, CallPoint kind, uint32_t amount);
/// For a good that takes one of the event's points. Refuses while no event runs.
void PayCallPoints(Player& player, CoinType coin, uint64_t price);

/// The event's quests are only for new and returning players who are linked to somebody. True for all others.
bool MayClaimCallQuest(Player& player, const QuestSetting& quest);
/// What a claimed quest brings to the player here, and to whoever has called them.
void CreditCalls(Player& player, const QuestSetting& quest);

}  // namespace server
