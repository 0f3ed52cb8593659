#pragma once

#include "rules/items/ItemRows.h"
#include "server/GameServer.h"
#include "state/managers/ItemManager.h"
#include "tests/client/SampleClient.h"

// How many of an item the player has.

namespace game {

/// As the client knows it.
inline uint32_t Held(uint32_t itemId) {
    return Service<ItemManager>().GetItemAmount(itemId);
}

/// Leaves the player with exactly so many.
inline void SetHeld(server::Player& player, uint32_t itemId, uint32_t amount) {
    const uint32_t held = player.AmountOf(itemId);
    if (held < amount) player.GrantItem(itemId, amount - held);
    if (held > amount) player.PayItem(itemId, held - amount, ItemType::Normal);
}

/// The same by itself; the client has heard of it afterwards.
inline void SetStock(SampleClient& client, uint32_t itemId, uint32_t amount) {
    client.Server.Change([&](server::Player& player) { SetHeld(player, itemId, amount); });
    client.Settle();
}

}  // namespace game
