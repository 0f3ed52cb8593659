#pragma once

#include "protocol/records/WinningStreaks.h"
#include "settings/GameSettingContext.h"

namespace game {

/// The days of the game of rock, paper, scissors. A day of the event begins `refreshAdd` hours after midnight of game time, whatever
/// the daily reset is.
struct WinningStreakProcess {
    /// Whether the event is over before its time, since no game is left that a forecast could count on.
    static bool CheckNumCalEnd(const GameSettingContext& settings, DateTime forecastTime, int32_t winningStreakNumCal);
    /// Whether the last game lies on an earlier day, so that the next one is due.
    static bool CheckNext(DateTime utcNow, DateTime checkTime, int32_t refreshAdd);
    /// Of the event's days. False for a time that was never set.
    static bool IsSameDay(DateTime utcTime, DateTime utcNow);
    /// Whether nobody of those that a forecast could name has won more often in a row than this player.
    static bool HoldsTopStreak(const Array<Ref<ForecastPlayerData>>& candidates, const Guid& forecastId);
    /// The day of the last game that was counted, from 1. 0 before the start.
    static int32_t GetRuningDays(DateTime utcNow, DateTime startTime, DateTime winningStreakNumCalTime, int32_t refreshAdd);
};

}  // namespace game
