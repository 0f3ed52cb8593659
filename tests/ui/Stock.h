#pragma once

#include "rules/items/ItemRows.h"
#include "server/GameServer.h"
#include "state/managers/ItemManager.h"
#include "tests/client/SampleClient.h"

namespace game {

/// How many of an item the player has, as the client knows it.
inline uint32_t Held(uint32_t itemId) {
    return Service<ItemManager>().GetItemAmount(itemId);
}

/// Grants or takes items until the player has exactly `amount`.
inline void SetHeld(server::Player& player, uint32_t itemId, uint32_t amount) {
    const uint32_t held = player.AmountOf(itemId);
    if (held < amount) player.GrantItem(itemId, amount - held);
    if (held > amount) player.PayItem(itemId, held - amount, ItemType::Normal);
}

/// Sets the player's amount on the server, and waits until the client knows.
inline void SetStock(SampleClient& client, uint32_t itemId, uint32_t amount) {
    client.Server.Change([&](server::Player& player) { SetHeld(player, itemId, amount); });
    client.Settle();
}

}  // namespace game
