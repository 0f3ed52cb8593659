#include "rules/account/CharacterProcess.h"

namespace game {

int32_t CharacterProcess::GetCreateRoleDays(DateTime utcNow, TimeSpan refreshTimeSpan, DateTime createRoleTime) {
    return (Settings::UtcToGame(utcNow) - GameDay(createRoleTime, refreshTimeSpan)).Day() + 1;
}

M2C_GetDailyAP::ResultType CharacterProcess::CanGetAp(int32_t flag, DateTime flagUpdateTime, DateTime utcNow, TimeSpan refreshTimeSpan,
                                                      const PlayerGetAPData& getApData, int32_t getApDataIndex) {
    // `GetTime` counts from the midnight before the reset. If it lies before the reset, the gift can be taken as soon as the game day
    // begins.
    const TimeSpan timeOfDay = TimeSpan::Hours(getApData.GetTime / 100) + TimeSpan::Minutes(getApData.GetTime % 100);
    if (Settings::UtcToGame(utcNow) < GameDay(utcNow, refreshTimeSpan).Date() + timeOfDay) return M2C_GetDailyAP::ResultType::TimeNotGet;
    const int32_t taken = GetAPFlag(flag, flagUpdateTime, utcNow, refreshTimeSpan);
    return CheckIsGetAP(taken, getApDataIndex) ? M2C_GetDailyAP::ResultType::AlreadyGet : M2C_GetDailyAP::ResultType::Success;
}

}  // namespace game
