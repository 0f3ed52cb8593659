#pragma once

#include "settings/Recovery.h"

namespace game {

class GameSettingContext;
struct VIPPeriodAdd;

/// The player's AP and BP. They are stored as the time at which they will be full again.
struct FatigueProcess {
    /// Minutes for one point. If the tables lack the number, the player has none until all are back.
    static float NeedTimePerRecoverOneAP(const GameSettingContext& settings);
    static float NeedTimePerRecoverOneBP(const GameSettingContext& settings);

    static int32_t GetMaxAP(const GameSettingContext& settings, int32_t level, const VIPPeriodAdd& vipAdd);
    /// Does not depend on the level.
    static int32_t GetMaxBP(const GameSettingContext& settings, int32_t level);

    static int32_t GetNowAP(const GameSettingContext& settings, DateTime nowTime, DateTime apTime, int32_t extraAP, int32_t maxAP) {
        return RecoveredPoints(maxAP + extraAP, apTime, nowTime, NeedTimePerRecoverOneAP(settings));
    }
    static int32_t GetNowBP(const GameSettingContext& settings, DateTime nowTime, DateTime bpTime, int32_t extraBP, int32_t maxBP) {
        return RecoveredPoints(maxBP + extraBP, bpTime, nowTime, NeedTimePerRecoverOneBP(settings));
    }

    /// The player's attempts in the arena.
    static constexpr auto GetPVPTimes = RecoverTimes;
};

}  // namespace game
