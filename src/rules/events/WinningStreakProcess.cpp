#include "rules/events/WinningStreakProcess.h"

#include "settings/ParameterSetting.h"
#include "settings/Settings.h"
#include "settings/Texts.h"

namespace game {

namespace {

DateTime StartOfDay(DateTime utcTime, int32_t refreshAdd) {
    return Settings::UtcToGame(utcTime).Date() + TimeSpan::Hours(refreshAdd);
}

}  // namespace

bool WinningStreakProcess::CheckNumCalEnd(const GameSettingContext& settings, DateTime forecastTime, int32_t winningStreakNumCal) {
    return GetParameter<uint32_t>(settings, ParameterDefine::WinningStreak_NumCal_0_End) == 1 && forecastTime.Ticks &&
           winningStreakNumCal < 1;
}

bool WinningStreakProcess::CheckNext(DateTime utcNow, DateTime checkTime, int32_t refreshAdd) {
    return Settings::UtcToGame(checkTime) < StartOfDay(utcNow, refreshAdd);
}

bool WinningStreakProcess::IsSameDay(DateTime utcTime, DateTime utcNow) {
    return utcTime != DateTime() && StartOfDay(utcTime, 0) == StartOfDay(utcNow, 0);
}

bool WinningStreakProcess::HoldsTopStreak(const Array<Ref<ForecastPlayerData>>& candidates, const Guid& forecastId) {
    uint32_t chosen = 0, best = 0;
    for (const Ref<ForecastPlayerData>& candidate : candidates) {
        if (!candidate) continue;
        best = std::max(best, candidate->InitWinningStreakNum);
        if (candidate->AccountId == forecastId) chosen = candidate->InitWinningStreakNum;
    }
    return chosen == best;
}

int32_t WinningStreakProcess::GetRuningDays(DateTime utcNow, DateTime startTime, DateTime winningStreakNumCalTime, int32_t refreshAdd) {
    if (utcNow < startTime) return 0;
    return (Settings::UtcToGame(winningStreakNumCalTime) - StartOfDay(startTime, refreshAdd)).Day() + 1;
}

}  // namespace game
