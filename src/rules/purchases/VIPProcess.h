#pragma once

#include "rules/purchases/VIPRows.h"
#include "settings/GameSettingContext.h"

namespace game {

/// The lasting benefits of all products that a player has now, summed.
struct VIPPeriodAdd {
    uint32_t 每日關卡次數增加 = 0;
    float 主線關卡掉落物增加倍數 = 1;
    float 主線關卡玩家EXP增加倍數 = 1;
    float 主線關卡角色EXP增加倍數 = 1;
    uint32_t AP上限擴充數量 = 0;

    /// Benefits that do not last change nothing.
    VIPPeriodAdd& operator+=(const VIPSetting& benefit);
};

/// Until when a timed product lasts.
struct VIPProcess {
    /// Each renewal that is stacked on the first purchase adds `effectDay` days. One that has run out is kept for some more hours
    /// when it is protected.
    static DateTime GetExpireTime(const GameSettingContext& settings, DateTime utcNow, DateTime startTime, uint32_t effectDay,
                                  int32_t stackCount, bool hasProtect);
    static bool CalcHaveFunc(const GameSettingContext& settings, DateTime utcNow, DateTime startTime, uint32_t effectDay,
                             int32_t stackCount, bool hasProtect) {
        return GetExpireTime(settings, utcNow, startTime, effectDay, stackCount, hasProtect) > utcNow;
    }
};

}  // namespace game
