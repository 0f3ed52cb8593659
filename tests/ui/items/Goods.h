#pragma once

// What the sample world has, by name.

#include "core/Tables.h"
#include "rules/items/ItemRows.h"
#include "server/GameServer.h"
#include "state/managers/ItemManager.h"

namespace game {

constexpr uint32_t kMoney = 101, kStabilizer = 108, kRiceBall = 201, kPicnicBasket = 202, kGingerTea = 203, kOldParts = 230;
constexpr uint32_t kFireEssence = 311, kOtherEssence = 312, kRichFireEssence = 321, kPureFireEssence = 331;
constexpr uint32_t kGiftBox = 501, kHeroTicket = 503, kChoiceBox = 507;

inline Row<ItemSetting> ItemRow(uint32_t id) {
    return Tables().Item.Find(id);
}

inline uint32_t Held(uint32_t itemId) {
    return Service<ItemManager>().GetItemAmount(itemId);
}

inline Guid StackOf(uint32_t itemId) {
    return Service<ItemManager>().GetItem(itemId)->UniqueId;
}

/// Leaves the player with exactly so many.
inline void SetHeld(server::Player& player, uint32_t itemId, uint32_t amount) {
    const uint32_t held = player.AmountOf(itemId);
    amount > held ? player.GrantItem(itemId, amount - held) : player.PayItem(itemId, held - amount, ItemType::Normal);
}

/// The baskets have a few hours left.
inline void AgeBaskets(server::Player& player) {
    server::Find(player.Items(), &ItemData::ItemId, kPicnicBasket)->HoldStartTime = player.Now.AddDays(-6.8);
}

}  // namespace game
