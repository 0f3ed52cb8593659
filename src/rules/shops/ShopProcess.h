#pragma once

#include "rules/shops/ShopRows.h"
#include "settings/BuyLimit.h"

namespace game {

class GameSettingContext;

/// How often an offer may be bought, and a tab of the shop be refreshed.
struct ShopProcess : BuyLimit<ShopSetting, ZeroLimit::AllowsAll>, DailyTimes {
    /// The offer that sells the next refresh of a tab; null when all of today's are used up.
    static Row<ShopSetting> GetShopTabDailyRefreshXml(const GameSettingContext& settings, DateTime utcNow, TimeSpan refreshTimeSpan,
                                                      uint32_t refreshAmount, DateTime refreshTime);
};

}  // namespace game
