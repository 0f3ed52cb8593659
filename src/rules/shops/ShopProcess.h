#pragma once

#include "rules/shops/ShopRows.h"
#include "settings/BuyLimit.h"

namespace game {

class GameSettingContext;

/// How often an offer may be bought, and a tab of the shop be refreshed.
struct ShopProcess : BuyLimit<ShopSetting, ZeroLimit::AllowsAll> {
    static DateTime GetRefreshTime(DateTime updateUtcTime, TimeSpan refreshTimeSpan) {
        return NextReset(Period::Daily, updateUtcTime, refreshTimeSpan);
    }
    static uint32_t GetDailyRefreshTimes(uint32_t times, DateTime updateUtcTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
        return SinceReset(times, Period::Daily, updateUtcTime, utcNow, refreshTimeSpan);
    }

    /// The offer that sells the next refresh of a tab; null when all of today's are used up.
    static Row<ShopSetting> GetShopTabDailyRefreshXml(const GameSettingContext& settings, DateTime utcNow, TimeSpan refreshTimeSpan,
                                                      uint32_t refreshAmount, DateTime refreshTime);
};

}  // namespace game
