#pragma once

#include "protocol/records/WinningStreaks.h"
#include "settings/GameSettingContext.h"

namespace game {

/// The days of the game of rock, paper, scissors. A day of the event begins `refreshAdd` hours after midnight of game time, whatever
/// the daily reset is.
struct WinningStreakProcess {
    /// Whether the event has ended early: a forecast was made and no game is left to count. The parameter `WinningStreak_NumCal_0_End`
    /// allows this.
    static bool CheckNumCalEnd(const GameSettingContext& settings, DateTime forecastTime, int32_t winningStreakNumCal);
    /// Whether the last game, at `checkTime`, lies before the start of today, so that the next one is due.
    static bool CheckNext(DateTime utcNow, DateTime checkTime, int32_t refreshAdd);
    /// Compares calendar days of game time, not days of the event. False for a time that was never set.
    static bool IsSameDay(DateTime utcTime, DateTime utcNow);
    /// Whether no candidate of a forecast has a longer winning streak than this player.
    static bool HoldsTopStreak(const Array<Ref<ForecastPlayerData>>& candidates, const Guid& forecastId);
    /// The event's day, from 1, on which the last game was counted. 0 before the start.
    static int32_t GetRuningDays(DateTime utcNow, DateTime startTime, DateTime winningStreakNumCalTime, int32_t refreshAdd);
};

}  // namespace game
