#pragma once

#include "settings/Settings.h"

namespace game {

enum class Ends : uint8_t { Excluded, Included };
enum class Bounds : uint8_t { Optional, Literal };

/// start <= now < end. A bound in the year 1 was never set and does not count, unless the bounds are taken literally.
constexpr bool InWindow(const DateTime& now, const DateTime& start, const DateTime& end, Ends ends = Ends::Excluded,
                        Bounds bounds = Bounds::Optional) {
    constexpr DateTime firstSet(365 * TimeSpan::TicksPerDay);
    if (now < start) return false;  // a start that was never set lies before every moment
    return (bounds == Bounds::Optional && end < firstSet) || now < end || (ends == Ends::Included && now == end);
}
constexpr bool InWindow(const DateTime& now, const DateTime& start, const DateTime& end, Bounds bounds) {
    return InWindow(now, start, end, Ends::Excluded, bounds);
}

/// Whether an entry of a row's `OpenCycle` names the day: 0 is every day, 1 none, 2 to 8 are Monday to Sunday.
template <class Cycle>
constexpr bool CheckOpenCycle(Cycle openCycle, DayOfWeek dayOfWeek) {
    int entry = static_cast<int>(openCycle);
    return entry == 0 || (entry >= 2 && entry <= 8 && (entry - 1) % 7 == static_cast<int>(dayOfWeek));
}

/// Whether the present game day is one of the row's days. Null means every day, an empty list none.
template <class Cycle>
bool IsOpenToday(const Array<Cycle>& openCycle, const DateTime& utcNow, TimeSpan refreshTimeSpan) {
    if (openCycle.IsNull()) return true;
    DayOfWeek today = GameDay(utcNow, refreshTimeSpan).Weekday();
    return std::ranges::any_of(openCycle, [&](Cycle entry) { return CheckOpenCycle(entry, today); });
}

/// A column that holds a moment in game time, and the member that takes it in UTC.
struct TimeField {
    const Text& Info;
    DateTime& Time;
};

/// Reads the columns. An empty text leaves its time as it is, one that can't be read gives the zero time. `timeZone` is like "+09".
void ReadTimes(std::string_view timeZone, std::initializer_list<TimeField> fields);

}  // namespace game

/// Defines the `TimeInitialize` of a row: TIME_FIELDS(ShopSetting, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime})
#define TIME_FIELDS(Class, ...)                        \
    void Class::TimeInitialize(const Text& timeZone) { \
        ::game::ReadTimes(timeZone, {__VA_ARGS__});    \
    }
