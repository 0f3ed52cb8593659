#pragma once

#include "libs/utilities/Text.h"

namespace NX {

/// A span of time in ticks of 100 nanoseconds.
struct TimeSpan {
    int64_t Ticks = 0;

    static constexpr int64_t TicksPerMillisecond = 10'000;
    static constexpr int64_t TicksPerSecond = 10'000'000;
    static constexpr int64_t TicksPerMinute = TicksPerSecond * 60;
    static constexpr int64_t TicksPerHour = TicksPerMinute * 60;
    static constexpr int64_t TicksPerDay = TicksPerHour * 24;

    static constexpr TimeSpan Days(int64_t n) { return Of(n, TicksPerDay); }
    static constexpr TimeSpan Hours(int64_t n) { return Of(n, TicksPerHour); }
    static constexpr TimeSpan Minutes(int64_t n) { return Of(n, TicksPerMinute); }
    static constexpr TimeSpan Seconds(int64_t n) { return Of(n, TicksPerSecond); }
    static constexpr TimeSpan Milliseconds(int64_t n) { return Of(n, TicksPerMillisecond); }

    constexpr double TotalDays() const { return static_cast<double>(Ticks) / TicksPerDay; }
    constexpr double TotalHours() const { return static_cast<double>(Ticks) / TicksPerHour; }
    constexpr double TotalMinutes() const { return static_cast<double>(Ticks) / TicksPerMinute; }
    constexpr double TotalSeconds() const { return static_cast<double>(Ticks) / TicksPerSecond; }

    // The parts of the span as a clock shows them. Those of a negative span are negative.
    constexpr int Day() const { return static_cast<int>(Ticks / TicksPerDay); }
    constexpr int Hour() const { return static_cast<int>(Ticks / TicksPerHour % 24); }
    constexpr int Minute() const { return static_cast<int>(Ticks / TicksPerMinute % 60); }
    constexpr int Second() const { return static_cast<int>(Ticks / TicksPerSecond % 60); }

    /// Reads "[-][d.]h:m[:s[.fffffff]]" or a number of whole days.
    static bool TryParse(std::string_view text, TimeSpan& value);
    static TimeSpan Parse(std::string_view text);
    /// "[-][d.]hh:mm:ss[.fffffff]"
    Text ToText() const;
    /// Takes a pattern like "hh\:mm\:ss". The sign is not written.
    Text ToText(std::string_view pattern) const;

    friend constexpr auto operator<=>(const TimeSpan&, const TimeSpan&) = default;
    friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.Ticks + b.Ticks}; }
    friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.Ticks - b.Ticks}; }
    constexpr TimeSpan operator-() const { return {-Ticks}; }

private:
    /// Stops at the largest span, since an amount from a server can be beyond it.
    static constexpr TimeSpan Of(int64_t n, int64_t unit) { return {std::clamp(n, -INT64_MAX / unit, INT64_MAX / unit) * unit}; }
};

enum class DateTimeKind : uint8_t { Unspecified, Utc, Local };

enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

/// A moment in ticks of 100 nanoseconds since 0001-01-01 00:00. The zero time means "not set", the last one "never". Comparisons
/// ignore the kind. Adding a span keeps it and stops at these two times, so any time from a server can be calculated with.
struct DateTime {
    int64_t Ticks = 0;
    DateTimeKind Kind = DateTimeKind::Unspecified;

    static constexpr int64_t MaxTicks = 3155378975999999999;
    static constexpr int64_t UnixEpochTicks = 621355968000000000;

    constexpr DateTime() = default;
    constexpr explicit DateTime(int64_t ticks, DateTimeKind kind = DateTimeKind::Unspecified) : Ticks(ticks), Kind(kind) {}
    /// Throws `ArgumentOutOfRange` for a day or time that does not exist.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, DateTimeKind kind = DateTimeKind::Unspecified);

    static DateTime UtcNow();
    static DateTime Now();
    static int DaysInMonth(int year, int month);

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const { return static_cast<int>(Ticks / TimeSpan::TicksPerHour % 24); }
    int Minute() const { return static_cast<int>(Ticks / TimeSpan::TicksPerMinute % 60); }
    int Second() const { return static_cast<int>(Ticks / TimeSpan::TicksPerSecond % 60); }
    DayOfWeek Weekday() const { return static_cast<DayOfWeek>((Ticks / TimeSpan::TicksPerDay + 1) % 7); }
    /// Midnight of the same day.
    DateTime Date() const { return DateTime(Ticks - Ticks % TimeSpan::TicksPerDay, Kind); }
    TimeSpan TimeOfDay() const { return {Ticks % TimeSpan::TicksPerDay}; }

    DateTime AddDays(double days) const;
    DateTime AddHours(double hours) const;
    DateTime AddMinutes(double minutes) const;
    DateTime AddSeconds(double seconds) const;
    /// A day that the month lacks becomes its last one.
    DateTime AddMonths(int months) const;

    /// An unspecified time counts as local for `ToUniversal` and as UTC for `ToLocal`.
    DateTime ToUniversal() const;
    DateTime ToLocal() const;

    /// Reads exactly the pattern ("yyyy/M/d H:m:s", "yyyy/M/d H:m:s zz"); with an offset the result is UTC.
    static bool TryParseExact(std::string_view text, std::string_view pattern, DateTime& value);
    /// Reads the usual forms: "yyyy/M/d" or "yyyy-M-d" or the form of `ToText`, then perhaps a blank or a T and "H:m[:s[.fffffff]]",
    /// then perhaps Z or an offset, which makes the result UTC.
    static bool TryParse(std::string_view text, DateTime& value);
    /// The invariant form "MM/dd/yyyy HH:mm:ss".
    Text ToText() const;
    Text ToText(std::string_view pattern) const;

    friend constexpr bool operator==(const DateTime& a, const DateTime& b) { return a.Ticks == b.Ticks; }
    friend constexpr auto operator<=>(const DateTime& a, const DateTime& b) { return a.Ticks <=> b.Ticks; }
    friend DateTime operator+(const DateTime& a, TimeSpan b);
    friend DateTime operator-(const DateTime& a, TimeSpan b);
    friend constexpr TimeSpan operator-(const DateTime& a, const DateTime& b) { return {a.Ticks - b.Ticks}; }
};

// These round a time to a multiple of `interval`, counted from the zero time: down, to the nearest with halves up, or up.
constexpr DateTime Floor(const DateTime& time, TimeSpan interval) {
    return DateTime(time.Ticks - time.Ticks % interval.Ticks, time.Kind);
}
constexpr DateTime Round(const DateTime& time, TimeSpan interval) {
    return DateTime((time.Ticks + (interval.Ticks + 1) / 2) / interval.Ticks * interval.Ticks, time.Kind);
}
constexpr DateTime Ceiling(const DateTime& time, TimeSpan interval) {
    return DateTime(time.Ticks + (interval.Ticks - time.Ticks % interval.Ticks) % interval.Ticks, time.Kind);
}

/// A clock time with its distance from UTC.
struct DateTimeOffset {
    int64_t Ticks = 0;  // the local clock time
    TimeSpan Offset;

    DateTime UtcTime() const { return DateTime(Ticks - Offset.Ticks, DateTimeKind::Utc); }
    friend bool operator==(const DateTimeOffset& a, const DateTimeOffset& b) { return a.UtcTime() == b.UtcTime(); }
    friend auto operator<=>(const DateTimeOffset& a, const DateTimeOffset& b) { return a.UtcTime() <=> b.UtcTime(); }
};

}  // namespace NX
