#include "rules/shops/ShopProcess.h"

#include "rules/shops/PriceLadder.h"

namespace game {

Row<ShopSetting> ShopProcess::GetShopTabDailyRefreshXml(const GameSettingContext& settings, DateTime utcNow, TimeSpan refreshTimeSpan,
                                                        uint32_t refreshAmount, DateTime refreshTime) {
    auto shops = GetEffectShops(settings, ShopEffect::ShopTabRefresh, utcNow);
    shops.RemoveIf([](Row<ShopSetting> shop) { return shop->Parameter1 != 0; });  // those serve one tab alone
    return GetNextShop(shops, GetDailyRefreshTimes(refreshAmount, refreshTime, utcNow, refreshTimeSpan));
}

}  // namespace game
