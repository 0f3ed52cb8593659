#pragma once

#include "settings/Prelude.h"

namespace game {

class GameSettingContext;

/// Game time is UTC plus a whole number of hours, which the tables set. They also set the time of day at which the days, weeks and months
/// of the game begin. Functions that need it take it as a `TimeSpan`.
struct Settings {
    /// Times in the year 1, like the zero time, mean "not set" and stay as they are.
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

    /// The first reset after `time`, never `time` itself. Both are in game time.
    static DateTime GetNextDailyRefreshTime(DateTime time, TimeSpan timeSpan);
    static DateTime GetNextWeeklyRefreshTime(DateTime time, TimeSpan timeSpan);
    static DateTime GetNextMonthlyRefreshTime(DateTime time, TimeSpan timeSpan);

    /// Ten random digits.
    static Text CreatUniqueIdForPlayer();

    /// What a text that the player has typed is for.
    enum class CheckTextType : int32_t { PlayerName, PlayerMsg, TeamName, GuildName, GuildAnnounce, GuildSendMsg };
    /// False for a text with forbidden signs or words. Does not check its length.
    static bool CheckTextOK(const GameSettingContext& settings, CheckTextType checkType, std::string_view checkText);
};

/// How often a stored count, flag or list starts again.
enum class Period : uint8_t { Daily, Weekly, Monthly, Never };

/// The first reset after `since`, both in UTC. For `Period::Never` the last moment that there is.
DateTime NextReset(Period period, DateTime since, TimeSpan resetTime);

/// Whether a reset lies between the two UTC times. If `since` was never set: always, except for `Period::Never`.
bool HasReset(Period period, DateTime since, DateTime utcNow, TimeSpan resetTime);

/// The start of the game day in which `utcNow` lies, in game time. Its weekday is the game's weekday.
DateTime GameDay(DateTime utcNow, TimeSpan resetTime);

/// `stored`, or an empty value once a reset has passed.
template <class T>
T SinceReset(T stored, Period period, DateTime storedAt, DateTime utcNow, TimeSpan resetTime) {
    return HasReset(period, storedAt, utcNow, resetTime) ? T {} : stored;
}

/// Rule classes with daily counts derive from this.
struct DailyTimes {
    /// The reset at which a count of this time starts again.
    static DateTime GetRefreshTime(DateTime updateUtcTime, TimeSpan refreshTimeSpan) {
        return NextReset(Period::Daily, updateUtcTime, refreshTimeSpan);
    }
    static uint32_t GetDailyRefreshTimes(uint32_t times, DateTime updateUtcTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
        return SinceReset(times, Period::Daily, updateUtcTime, utcNow, refreshTimeSpan);
    }
};

}  // namespace game
