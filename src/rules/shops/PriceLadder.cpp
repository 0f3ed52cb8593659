#include "rules/shops/PriceLadder.h"

#include "settings/GameSettingContext.h"
#include "settings/RowSearch.h"

namespace game {

Array<Row<ShopSetting>> GetEffectShops(const GameSettingContext& settings, ShopEffect effect, DateTime utcNow) {
    return SortedById(RowsWhere(settings.Shop, [&](Row<ShopSetting> shop) { return shop->Effect == effect && shop->OnSale(utcNow); }));
}

Row<ShopSetting> GetNextShop(const Array<Row<ShopSetting>>& effectShops, uint32_t bought) {
    for (Row<ShopSetting> shop : effectShops) {
        if (shop->LimitAmount == 0 || bought < shop->LimitAmount) return shop;
        bought -= shop->LimitAmount;
    }
    return nullptr;
}

}  // namespace game
