#pragma once

#include "protocol/Purchases.h"
#include "server/GameServer.h"
#include "state/managers/IAPShopManager.h"
#include "tests/client/SampleClient.h"

// The ids of some tabs and products of the sample world's shop.

namespace game {

inline constexpr uint32_t kItemsTab = 11, kWeeklyTab = 12, kMonthlyTab = 13, kPassesTab = 14, kGemsTab = 16, kPacksTab = 17;
inline constexpr uint32_t kPartsTab = 21, kExpeditionTab = 23, kTowerTab = 24, kFestivalTab = 31;
inline constexpr uint32_t kBargain = 105, kMonthCard = 201, kTicket = 202, kGrowthFund = 211, kLevelOffer = 222, kTravelOffer = 223;
inline constexpr uint32_t kSeasonPass = 231;

/// Opens a timed offer now, and returns its record.
inline Ref<IAPShopTimeOpenData> OpenOffer(SampleClient& client, uint32_t iapId) {
    client.Server.Change([&](server::Player& player) {
        player.Get<M2C_LoadIAPShop>()->OpenTimeDatas.Add(New<IAPShopTimeOpenData>({.IAPId = iapId, .CastNum = 1, .StartTime = player.Now}));
    });
    client.Settle();
    return Service<IAPShopManager>().GetOpenTimeData(iapId);
}

inline void GivePass(SampleClient& client, uint32_t iapId) {
    client.Server.Change([&](server::Player& player) {
        player.Get<M2C_LoadVIP>()->Datas.Add(New<VIPData>({.IAPId = iapId, .UpdateTime = player.Now, .StartTime = player.Now}));
    });
    client.Settle();
}

}  // namespace game
