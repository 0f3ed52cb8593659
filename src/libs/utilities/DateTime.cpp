#include "libs/utilities/DateTime.h"

#include "libs/utilities/Errors.h"

#include <chrono>
#include <cmath>
#include <ctime>
#include <tuple>

namespace NX {

namespace {

using std::chrono::sys_days;
using std::chrono::year_month_day;

constexpr int64_t kEpochDays = DateTime::UnixEpochTicks / TimeSpan::TicksPerDay;
constexpr double kMaxMilliseconds = DateTime::MaxTicks / TimeSpan::TicksPerMillisecond + 1;

year_month_day DayOf(const DateTime& time) {
    return sys_days(std::chrono::days(time.Ticks / TimeSpan::TicksPerDay - kEpochDays));
}

/// False when there is no such moment. `rest` is added: a fraction of a second, less the distance from UTC.
bool TryMake(int year, int month, int day, int hour, int minute, int second, TimeSpan rest, DateTimeKind kind, DateTime& value) {
    if (year < 1 || year > 9999 || month < 1 || month > 12 || day < 1 || day > DateTime::DaysInMonth(year, month)) return false;
    if (hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59) return false;
    year_month_day date {std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                         std::chrono::day(static_cast<unsigned>(day))};
    int64_t days = sys_days(date).time_since_epoch().count() + kEpochDays;
    const TimeSpan time = TimeSpan::Days(days) + TimeSpan::Hours(hour) + TimeSpan::Minutes(minute) + TimeSpan::Seconds(second) + rest;
    if (time.Ticks < 0 || time.Ticks > DateTime::MaxTicks) return false;
    value = DateTime(time.Ticks, kind);
    return true;
}

/// Adds so many units, rounded to whole milliseconds with halves away from zero.
DateTime Moved(const DateTime& time, double value, int64_t ticksPerUnit) {
    const double milliseconds = std::round(value * static_cast<double>(ticksPerUnit / TimeSpan::TicksPerMillisecond));
    if (std::isnan(milliseconds)) throw ArgumentOutOfRange("value");
    return time + TimeSpan::Milliseconds(static_cast<int64_t>(std::clamp(milliseconds, -kMaxMilliseconds, kMaxMilliseconds)));
}

/// How far the local clock is ahead of UTC. With `isLocal` the ticks are what the local clock shows, else they are UTC.
TimeSpan LocalOffset(int64_t ticks, bool isLocal) {
    std::time_t seconds = (ticks - DateTime::UnixEpochTicks) / TimeSpan::TicksPerSecond;
    std::tm parts {};
    if (isLocal) {
        std::tm clock {};
        gmtime_r(&seconds, &clock);
        clock.tm_isdst = -1;
        seconds = std::mktime(&clock);
    }
    localtime_r(&seconds, &parts);
    return TimeSpan::Seconds(parts.tm_gmtoff);
}

void AppendNumber(std::string& out, int64_t value, size_t digits) {
    std::string text = std::to_string(value);
    if (text.size() < digits) out.append(digits - text.size(), '0');
    out += text;
}

/// Takes a whole number of `least` to `most` digits from the start of the text.
bool TakeNumber(std::string_view& text, size_t least, size_t most, int& value) {
    size_t count = 0;
    for (value = 0; count < most && count < text.size() && text[count] >= '0' && text[count] <= '9'; ++count) {
        value = value * 10 + (text[count] - '0');
    }
    text.remove_prefix(count);
    return count >= least;
}

bool TakeSign(std::string_view& text, char sign) {
    if (!text.starts_with(sign)) return false;
    text.remove_prefix(1);
    return true;
}

/// Takes up to seven decimal places of a second.
bool TakeFraction(std::string_view& text, int& ticks) {
    size_t before = text.size();
    if (!TakeNumber(text, 1, 7, ticks)) return false;
    for (size_t places = before - text.size(); places < 7; ++places) ticks *= 10;
    return true;
}

/// One piece of a pattern: a letter and how often it is repeated, or a literal character with the count 0.
struct Token {
    char Letter;
    size_t Count;
};

Token TakeToken(std::string_view& pattern) {
    char letter = pattern.front();
    if (letter == '\\' && pattern.size() > 1) {
        Token token {pattern[1], 0};
        pattern.remove_prefix(2);
        return token;
    }
    size_t count = std::min(pattern.find_first_not_of(letter), pattern.size());
    if (std::string_view("yMdHhmsfz").find(letter) == std::string_view::npos) count = 0;
    pattern.remove_prefix(std::max<size_t>(count, 1));
    return {letter, count};
}

void AppendFraction(std::string& out, int64_t ticks, size_t places) {
    std::string text;
    AppendNumber(text, ticks % TimeSpan::TicksPerSecond, 7);
    out += text.substr(0, places);
}

}  // namespace

bool TimeSpan::TryParse(std::string_view text, TimeSpan& value) {
    constexpr int kMaxDays = INT64_MAX / TicksPerDay - 1;
    bool negative = TakeSign(text, '-');
    int days = 0, hours = 0, minutes = 0, seconds = 0, ticks = 0;
    if (!TakeNumber(text, 1, 8, days)) return false;
    if (!text.empty()) {
        if (!TakeSign(text, '.')) {
            hours = std::exchange(days, 0);  // there are no days, so the first number is the hours
        } else if (!TakeNumber(text, 1, 2, hours)) {
            return false;
        }
        if (!TakeSign(text, ':') || !TakeNumber(text, 1, 2, minutes)) return false;
        if (TakeSign(text, ':')) {
            if (!TakeNumber(text, 1, 2, seconds)) return false;
            if (TakeSign(text, '.') && !TakeFraction(text, ticks)) return false;
        }
    }
    if (!text.empty() || days > kMaxDays || hours > 23 || minutes > 59 || seconds > 59) return false;
    value = Days(days) + Hours(hours) + Minutes(minutes) + Seconds(seconds) + TimeSpan {ticks};
    if (negative) value = -value;
    return true;
}

TimeSpan TimeSpan::Parse(std::string_view text) {
    TimeSpan value;
    if (!TryParse(text, value)) throw FormatError("This is no time span: " + NX::Text(text));
    return value;
}

Text TimeSpan::ToText() const {
    std::string text = Ticks < 0 ? "-" : "";
    if (Day()) text += std::to_string(std::abs(Day())) + '.';
    text += ToText("hh\\:mm\\:ss").View();
    if (Ticks % TicksPerSecond) {
        text += '.';
        AppendFraction(text, std::abs(Ticks % TicksPerSecond), 7);
    }
    return NX::Text(text);
}

Text TimeSpan::ToText(std::string_view pattern) const {
    std::string text;
    while (!pattern.empty()) {
        auto [letter, count] = TakeToken(pattern);
        switch (count ? letter : '\0') {
            case 'd': AppendNumber(text, std::abs(Day()), count); break;
            case 'h': AppendNumber(text, std::abs(Hour()), count); break;
            case 'm': AppendNumber(text, std::abs(Minute()), count); break;
            case 's': AppendNumber(text, std::abs(Second()), count); break;
            case 'f': AppendFraction(text, std::abs(Ticks % TicksPerSecond), count); break;
            default: text.append(std::max<size_t>(count, 1), letter);
        }
    }
    return NX::Text(text);
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateTimeKind kind) {
    if (!TryMake(year, month, day, hour, minute, second, {}, kind, *this)) throw ArgumentOutOfRange("date");
}

DateTime DateTime::UtcNow() {
    using TickCount = std::chrono::duration<int64_t, std::ratio<1, TimeSpan::TicksPerSecond>>;
    auto now = std::chrono::system_clock::now().time_since_epoch();
    return DateTime(UnixEpochTicks + std::chrono::duration_cast<TickCount>(now).count(), DateTimeKind::Utc);
}

DateTime DateTime::Now() {
    return UtcNow().ToLocal();
}

int DateTime::DaysInMonth(int year, int month) {
    if (year < 1 || year > 9999 || month < 1 || month > 12) throw ArgumentOutOfRange("month");
    auto last = std::chrono::year(year) / std::chrono::month(static_cast<unsigned>(month)) / std::chrono::last;
    return static_cast<int>(static_cast<unsigned>(last.day()));
}

int DateTime::Year() const {
    return static_cast<int>(DayOf(*this).year());
}

int DateTime::Month() const {
    return static_cast<int>(static_cast<unsigned>(DayOf(*this).month()));
}

int DateTime::Day() const {
    return static_cast<int>(static_cast<unsigned>(DayOf(*this).day()));
}

DateTime DateTime::AddDays(double days) const {
    return Moved(*this, days, TimeSpan::TicksPerDay);
}

DateTime DateTime::AddHours(double hours) const {
    return Moved(*this, hours, TimeSpan::TicksPerHour);
}

DateTime DateTime::AddMinutes(double minutes) const {
    return Moved(*this, minutes, TimeSpan::TicksPerMinute);
}

DateTime DateTime::AddSeconds(double seconds) const {
    return Moved(*this, seconds, TimeSpan::TicksPerSecond);
}

DateTime DateTime::AddMonths(int months) const {
    int64_t count = Year() * int64_t {12} + Month() - 1 + months;
    if (count < 12) return DateTime(0, Kind);
    if (count >= 120000) return DateTime(MaxTicks, Kind);
    int year = static_cast<int>(count / 12), month = static_cast<int>(count % 12) + 1;
    return DateTime(year, month, std::min(Day(), DaysInMonth(year, month)), 0, 0, 0, Kind) + TimeOfDay();
}

DateTime DateTime::ToUniversal() const {
    if (Kind == DateTimeKind::Utc) return *this;
    return DateTime(std::clamp<int64_t>(Ticks - LocalOffset(Ticks, true).Ticks, 0, MaxTicks), DateTimeKind::Utc);
}

DateTime DateTime::ToLocal() const {
    if (Kind == DateTimeKind::Local) return *this;
    return DateTime(std::clamp<int64_t>(Ticks + LocalOffset(Ticks, false).Ticks, 0, MaxTicks), DateTimeKind::Local);
}

bool DateTime::TryParse(std::string_view text, DateTime& value) {
    int year, month, day, hour = 0, minute = 0, second = 0, ticks = 0, offset = 0, offsetMinutes = 0;
    if (!TakeNumber(text, 1, 4, year)) return false;
    char separator = text.starts_with('-') ? '-' : '/';
    if (!TakeSign(text, separator) || !TakeNumber(text, 1, 2, month) || !TakeSign(text, separator) || !TakeNumber(text, 1, 4, day))
        return false;
    // "MM/dd/yyyy", the form of `ToText`.
    if (separator == '/' && day > 31) std::tie(month, day, year) = std::tuple(year, month, day);
    if (TakeSign(text, 'T') || (text.size() > 1 && TakeSign(text, ' '))) {
        if (!TakeNumber(text, 1, 2, hour) || !TakeSign(text, ':') || !TakeNumber(text, 1, 2, minute)) return false;
        if (TakeSign(text, ':') && !TakeNumber(text, 1, 2, second)) return false;
        if (TakeSign(text, '.') && !TakeFraction(text, ticks)) return false;
    }
    DateTimeKind kind = text.empty() ? DateTimeKind::Unspecified : DateTimeKind::Utc;
    if (!text.empty() && !TakeSign(text, 'Z')) {
        bool behind = TakeSign(text, '-');
        if ((!behind && !TakeSign(text, '+')) || !TakeNumber(text, 2, 2, offset)) return false;
        TakeSign(text, ':');
        if (!text.empty() && !TakeNumber(text, 2, 2, offsetMinutes)) return false;
        offsetMinutes = (offset * 60 + offsetMinutes) * (behind ? -1 : 1);
    }
    const TimeSpan rest = TimeSpan {ticks} - TimeSpan::Minutes(offsetMinutes);
    return text.empty() && TryMake(year, month, day, hour, minute, second, rest, kind, value);
}

bool DateTime::TryParseExact(std::string_view text, std::string_view pattern, DateTime& value) {
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0, ticks = 0, offset = 0;
    bool hasOffset = false;
    auto number = [&](size_t count, int& part) { return TakeNumber(text, count, std::max<size_t>(count, 2), part); };
    while (!pattern.empty()) {
        auto [letter, count] = TakeToken(pattern);
        bool fits = true;
        switch (count ? letter : '\0') {
            case 'y': fits = number(count, year); break;
            case 'M': fits = number(count, month); break;
            case 'd': fits = number(count, day); break;
            case 'H': fits = number(count, hour); break;
            case 'm': fits = number(count, minute); break;
            case 's': fits = number(count, second); break;
            case 'f': fits = TakeFraction(text, ticks); break;
            case 'z': {
                bool behind = TakeSign(text, '-');
                fits = (behind || TakeSign(text, '+')) && number(count, offset) && offset <= 14;
                hasOffset = true;
                if (behind) offset = -offset;
                break;
            }
            default: fits = TakeSign(text, letter);
        }
        if (!fits) return false;
    }
    const DateTimeKind kind = hasOffset ? DateTimeKind::Utc : DateTimeKind::Unspecified;
    return text.empty() && TryMake(year, month, day, hour, minute, second, TimeSpan {ticks} - TimeSpan::Hours(offset), kind, value);
}

Text DateTime::ToText() const {
    return ToText("MM/dd/yyyy HH:mm:ss");
}

Text DateTime::ToText(std::string_view pattern) const {
    std::string text;
    year_month_day date = DayOf(*this);
    while (!pattern.empty()) {
        auto [letter, count] = TakeToken(pattern);
        switch (count ? letter : '\0') {
            case 'y': AppendNumber(text, count == 2 ? Year() % 100 : Year(), count); break;
            case 'M': AppendNumber(text, static_cast<unsigned>(date.month()), count); break;
            case 'd': AppendNumber(text, static_cast<unsigned>(date.day()), count); break;
            case 'H': AppendNumber(text, Hour(), count); break;
            case 'h': AppendNumber(text, (Hour() + 11) % 12 + 1, count); break;
            case 'm': AppendNumber(text, Minute(), count); break;
            case 's': AppendNumber(text, Second(), count); break;
            case 'f': AppendFraction(text, Ticks, count); break;
            case 'z': {
                int64_t hours = Kind == DateTimeKind::Utc ? 0 : LocalOffset(Ticks, true).Ticks / TimeSpan::TicksPerHour;
                text += hours < 0 ? '-' : '+';
                AppendNumber(text, std::abs(hours), count);
                break;
            }
            default: text.append(std::max<size_t>(count, 1), letter);
        }
    }
    return NX::Text(text);
}

DateTime operator+(const DateTime& a, TimeSpan b) {
    return DateTime(a.Ticks + std::clamp(b.Ticks, -a.Ticks, DateTime::MaxTicks - a.Ticks), a.Kind);
}

DateTime operator-(const DateTime& a, TimeSpan b) {
    return DateTime(a.Ticks - std::clamp(b.Ticks, a.Ticks - DateTime::MaxTicks, a.Ticks), a.Kind);
}

}  // namespace NX
