#pragma once

#include "rules/purchases/VIPRows.h"
#include "settings/GameSettingContext.h"

namespace game {

/// The sum of the lasting benefits of a player's products: more plays of daily stages; factors for drops, player and hero experience in
/// main stages; a higher limit of AP.
struct VIPPeriodAdd {
    uint32_t 每日關卡次數增加 = 0;
    float 主線關卡掉落物增加倍數 = 1;
    float 主線關卡玩家EXP增加倍數 = 1;
    float 主線關卡角色EXP增加倍數 = 1;
    uint32_t AP上限擴充數量 = 0;

    /// Ignores benefits that do not last.
    VIPPeriodAdd& operator+=(const VIPSetting& benefit);
};

/// Until when a timed product lasts.
struct VIPProcess {
    /// The first purchase and each renewal stacked on it last `effectDay` days. With `hasProtect`, a product that has run out gets some
    /// hours of grace.
    static DateTime GetExpireTime(const GameSettingContext& settings, DateTime utcNow, DateTime startTime, uint32_t effectDay,
                                  int32_t stackCount, bool hasProtect);
    static bool CalcHaveFunc(const GameSettingContext& settings, DateTime utcNow, DateTime startTime, uint32_t effectDay,
                             int32_t stackCount, bool hasProtect) {
        return GetExpireTime(settings, utcNow, startTime, effectDay, stackCount, hasProtect) > utcNow;
    }
};

}  // namespace game
