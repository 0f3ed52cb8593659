#pragma once

#include "settings/Recovery.h"

namespace game {

class GameSettingContext;
struct VIPPeriodAdd;

/// Stamina of both kinds. It is stored as the time at which it will be full again.
struct FatigueProcess {
    /// Minutes for one point. Where the tables lack them, there is no stamina until the full time.
    static float NeedTimePerRecoverOneAP(const GameSettingContext& settings);
    static float NeedTimePerRecoverOneBP(const GameSettingContext& settings);

    static int32_t GetMaxAP(const GameSettingContext& settings, int32_t level, const VIPPeriodAdd& vipAdd);
    /// The same at every level.
    static int32_t GetMaxBP(const GameSettingContext& settings, int32_t level);

    static int32_t GetNowAP(const GameSettingContext& settings, DateTime nowTime, DateTime apTime, int32_t extraAP, int32_t maxAP) {
        return RecoveredPoints(maxAP + extraAP, apTime, nowTime, NeedTimePerRecoverOneAP(settings));
    }
    static int32_t GetNowBP(const GameSettingContext& settings, DateTime nowTime, DateTime bpTime, int32_t extraBP, int32_t maxBP) {
        return RecoveredPoints(maxBP + extraBP, bpTime, nowTime, NeedTimePerRecoverOneBP(settings));
    }

    /// Entries to battles with other players.
    static constexpr auto GetPVPTimes = RecoverTimes;
};

}  // namespace game
