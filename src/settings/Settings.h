#pragma once

#include "settings/Prelude.h"

namespace game {

class GameSettingContext;

/// Game time is UTC and a whole number of hours that the tables set. Days, weeks and months of the game begin at a time of day
/// that the tables set too: each function that needs it takes it as a time span.
struct Settings {
    /// The zero time, like every time of the year 1, means "not set" and stays as it is.
    static DateTime UtcToGame(DateTime time);
    static DateTime GameToUtc(DateTime time);
    /// The zero time for a text that does not fit the pattern.
    static DateTime ParseDateTimeToUtc(std::string_view input, std::string_view format);

    static bool IsSameHour(DateTime timeA, DateTime timeB);
    static bool IsSameDay(DateTime timeA, DateTime timeB);
    static bool IsSameWeek(DateTime timeA, DateTime timeB);
    static bool IsSameMonth(DateTime timeA, DateTime timeB);
    /// Midnight of the Monday on or before the time.
    static DateTime FirstDayOfWeek(DateTime time);

    /// The first reset after the time, never the time itself.
    static DateTime GetNextDailyRefreshTime(DateTime time, TimeSpan timeSpan);
    static DateTime GetNextWeeklyRefreshTime(DateTime time, TimeSpan timeSpan);
    static DateTime GetNextMonthlyRefreshTime(DateTime time, TimeSpan timeSpan);

    /// Ten random digits.
    static Text CreatUniqueIdForPlayer();

    /// What a text of the player is for.
    enum class CheckTextType : int32_t { PlayerName, PlayerMsg, TeamName, GuildName, GuildAnnounce, GuildSendMsg };
    static bool CheckTextOK(const GameSettingContext& settings, CheckTextType checkType, std::string_view checkText);
};

/// After which reset a stored count, flag or list is void.
enum class Period : uint8_t { Daily, Weekly, Monthly, Never };

/// The first reset after a UTC time, in UTC. For `Period::Never` the last moment that there is.
DateTime NextReset(Period period, DateTime since, TimeSpan resetTime);

/// Whether a reset lies between the two UTC times. Always for a time that was never set.
bool HasReset(Period period, DateTime since, DateTime utcNow, TimeSpan resetTime);

/// The start of the game day in game time. Its weekday is the game's weekday.
DateTime GameDay(DateTime utcNow, TimeSpan resetTime);

/// What was stored, or nothing once a reset has passed.
template <class T>
T SinceReset(T stored, Period period, DateTime storedAt, DateTime utcNow, TimeSpan resetTime) {
    return HasReset(period, storedAt, utcNow, resetTime) ? T {} : stored;
}

/// Counts of a game day, as operations of a rule class.
struct DailyTimes {
    /// The reset that voids a count of this time.
    static DateTime GetRefreshTime(DateTime updateUtcTime, TimeSpan refreshTimeSpan) {
        return NextReset(Period::Daily, updateUtcTime, refreshTimeSpan);
    }
    static uint32_t GetDailyRefreshTimes(uint32_t times, DateTime updateUtcTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
        return SinceReset(times, Period::Daily, updateUtcTime, utcNow, refreshTimeSpan);
    }
};

}  // namespace game
