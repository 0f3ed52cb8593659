/*
 * Converts between UTC and game time, finds the moments of daily, weekly and monthly resets, makes
 * player ids and checks what players write. Game time is UTC moved by the fixed hours of
 * `GameSettingContext::TimeZone`. The refresh functions calculate in whatever time they are given.
 * `NextReset` puts the conversions around them, and `HasReset` builds on it, so those two take and
 * compare UTC.
 */
#include "settings/Settings.h"

#include "settings/GameSettingContext.h"
#include "settings/Texts.h"

namespace game {

namespace {

DateTime Shift(DateTime time, int32_t hours) {
    // A time in year 1 counts as unset and is not moved. A shift back could otherwise leave the
    // range of the calendar.
    return time.Year() <= 1 ? time : time + TimeSpan::Hours(hours);
}

DateTime FirstDayOfMonth(DateTime time) {
    return time.Date() - TimeSpan::Days(time.Day() - 1);
}

}  // namespace

DateTime Settings::UtcToGame(DateTime time) {
    return Shift(time, GameSettingContext::TimeZone);
}

DateTime Settings::GameToUtc(DateTime time) {
    return Shift(time, -GameSettingContext::TimeZone);
}

DateTime Settings::ParseDateTimeToUtc(std::string_view input, std::string_view format) {
    DateTime time;
    // Input that does not fit the format gives an unset time and no exception.
    return DateTime::TryParseExact(input, format, time) ? time : DateTime();
}

bool Settings::IsSameHour(DateTime timeA, DateTime timeB) {
    // Counts whole hours from the start of the calendar, so the same hour on two days differs.
    return timeA.Ticks / TimeSpan::TicksPerHour == timeB.Ticks / TimeSpan::TicksPerHour;
}

bool Settings::IsSameDay(DateTime timeA, DateTime timeB) {
    return timeA.Date() == timeB.Date();
}

bool Settings::IsSameWeek(DateTime timeA, DateTime timeB) {
    return FirstDayOfWeek(timeA) == FirstDayOfWeek(timeB);
}

bool Settings::IsSameMonth(DateTime timeA, DateTime timeB) {
    return FirstDayOfMonth(timeA) == FirstDayOfMonth(timeB);
}

DateTime Settings::FirstDayOfWeek(DateTime time) {
    // Turns a week that starts with Sunday as 0 into one that starts with Monday: Monday gives 0,
    // Wednesday 2, Sunday 6.
    int sinceMonday = (static_cast<int>(time.Weekday()) + 6) % 7;
    return time.Date() - TimeSpan::Days(sinceMonday);
}

DateTime Settings::GetNextDailyRefreshTime(DateTime time, TimeSpan timeSpan) {
    // The comparison adds one day or none. The exact moment counts as past: for 05:00, a time of
    // 04:59 gives today and 05:00 gives tomorrow.
    return time.Date() + TimeSpan::Days(time.TimeOfDay() >= timeSpan) + timeSpan;
}

DateTime Settings::GetNextWeeklyRefreshTime(DateTime time, TimeSpan timeSpan) {
    DateTime monday = FirstDayOfWeek(time);
    // Only on Monday before the refresh is this week's moment still ahead.
    bool isBefore = time.Date() == monday && time.TimeOfDay() < timeSpan;
    return monday + TimeSpan::Days(isBefore ? 0 : 7) + timeSpan;
}

DateTime Settings::GetNextMonthlyRefreshTime(DateTime time, TimeSpan timeSpan) {
    bool isBefore = time.Day() == 1 && time.TimeOfDay() < timeSpan;
    // The first day plus the length of the month is the first of the next: 1 January and 31 days
    // give 1 February.
    return FirstDayOfMonth(time) + TimeSpan::Days(isBefore ? 0 : DateTime::DaysInMonth(time.Year(), time.Month())) + timeSpan;
}

Text Settings::CreatUniqueIdForPlayer() {
    constexpr size_t kLength = 10;
    std::string digits;
    Guid random = Guid::NewGuid();
    // Each byte adds one or two digits, 7 as "7" and 142 as "42". Ten bytes therefore give at
    // least the ten digits that the cut below needs.
    for (size_t i = 0; i < kLength; ++i) digits += std::to_string(random.Bytes[i] % 100);
    return Text(digits.substr(0, kLength));
}

bool Settings::CheckTextOK(const GameSettingContext& settings, CheckTextType checkType, std::string_view checkText) {
    switch (checkType) {
        case CheckTextType::PlayerMsg:
        case CheckTextType::GuildAnnounce:
        // Messages are held against the filter words, names against the reserved words.
        case CheckTextType::GuildSendMsg: return !HaveSpecialWord(checkText, false) && !HaveFilterWord(settings, checkText);
        case CheckTextType::PlayerName:
        case CheckTextType::TeamName:
        case CheckTextType::GuildName: return !HaveSpecialWord(checkText, true) && !HaveReservedWord(settings, checkText);
    }
    // A kind that no case lists passes.
    return true;
}

DateTime NextReset(Period period, DateTime since, TimeSpan resetTime) {
    // Days, weeks and months turn over in game time, so the calculation happens there and its
    // result goes back to UTC.
    DateTime time = Settings::UtcToGame(since);
    switch (period) {
        case Period::Daily: return Settings::GameToUtc(Settings::GetNextDailyRefreshTime(time, resetTime));
        case Period::Weekly: return Settings::GameToUtc(Settings::GetNextWeeklyRefreshTime(time, resetTime));
        case Period::Monthly: return Settings::GameToUtc(Settings::GetNextMonthlyRefreshTime(time, resetTime));
        // The latest possible time, so a comparison with the present does not find it due.
        default: return DateTime(DateTime::MaxTicks);
    }
}

bool HasReset(Period period, DateTime since, DateTime utcNow, TimeSpan resetTime) {
    if (period == Period::Never) return false;
    // An unset `since` is due at once. `Never` is ruled out first, so it does not fall under this.
    return since.Year() <= 1 || utcNow >= NextReset(period, since, resetTime);
}

DateTime GameDay(DateTime utcNow, TimeSpan resetTime) {
    // One day before the next refresh is the latest one. For 05:00, a game time of 03:00 on the
    // 8th still belongs to the day that began on the 7th at 05:00. The result stays in game time.
    return Settings::GetNextDailyRefreshTime(Settings::UtcToGame(utcNow), resetTime) - TimeSpan::Days(1);
}

}  // namespace game
