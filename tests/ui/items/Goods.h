#pragma once

// The ids of some items and offers of the sample world.

#include "core/Tables.h"
#include "protocol/Shops.h"
#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"
#include "server/GameServer.h"
#include "state/managers/ItemManager.h"
#include "tests/client/PressTwice.h"
#include "tests/ui/Stock.h"

namespace game {

constexpr uint32_t kMoney = 101, kStabilizer = 108, kRiceBall = 201, kPicnicBasket = 202, kGingerTea = 203, kOldParts = 230,
                   kStarseaCrest = 610;
constexpr uint32_t kFireEssence = 311, kOtherEssence = 312, kRichFireEssence = 321, kPureFireEssence = 331;
constexpr uint32_t kGiftBox = 501, kHeroTicket = 503, kChoiceBox = 507;
constexpr uint32_t kMoraleForPoints = 6113, kMoraleForParts = 6114, kMoraleForChargePoints = 6115;

inline Row<ItemSetting> ItemRow(uint32_t id) {
    return Tables().Item.Find(id);
}

inline Guid StackOf(uint32_t itemId) {
    return Service<ItemManager>().GetItem(itemId)->UniqueId;
}

/// Records that the player has bought all that an offer has today.
inline void SellOut(server::Player& player, uint32_t shopId) {
    const uint32_t all = player.Tables.Shop.Find(shopId)->LimitAmount;
    player.Get<M2C_LoadShop>()->Datas.Add(New<ShopData>({.ShopId = shopId, .RefreshAmount = all, .RefreshTime = player.Now}));
}

/// Leaves the picnic baskets a few hours until they expire.
inline void AgeBaskets(server::Player& player) {
    server::Find(player.Items(), &ItemData::ItemId, kPicnicBasket)->HoldStartTime = player.Now.AddDays(-6.8);
}

}  // namespace game
