#pragma once

#include "core/Tables.h"

namespace game {

/// A period in game time, by a text with two places: "2026/07/01 12:00 – 2026/07/31 12:00". A start that is not set is left out;
/// without an end it is "From 2026/07/01 12:00", and without either always open.
Text PeriodText(uint32_t text, DateTime startUtc, DateTime endUtc, const Text& dateFormat = "yyyy/MM/dd HH:mm");
/// The period as most events write it.
Text EventPeriodText(DateTime startUtc, DateTime endUtc);

/// The day of the week that an entry of a row's `OpenCycle` names; empty for "every day" and "no day".
template <class Cycle>
Text GetOpenCycleInfo(Cycle openCycle) {
    constexpr uint32_t kMonday = 7016;
    if (openCycle < Cycle::星期一 || openCycle > Cycle::星期日) return "";
    return GetString(kMonday + static_cast<uint32_t>(openCycle) - static_cast<uint32_t>(Cycle::星期一));
}

/// All days of a row's `OpenCycle`: "Open: Friday Saturday Sunday".
template <class Cycle>
Text OpenDaysText(const Array<Cycle>& openCycle) {
    constexpr uint32_t kOpenDays = 7014;
    Text days = " ";
    for (Cycle day : openCycle) {
        if (const Text name = GetOpenCycleInfo(day); !name.IsEmpty()) days += name + " ";
    }
    return FormatString(kOpenDays, days);
}

/// The period of a row that may be open only on some days of the week. These are named when it has no dates.
template <class Setting>
Text EventPeriodText(const Setting& row) {
    const bool hasDates = std::max(row.StartTime, row.EndTime) != DateTime();
    return hasDates || row.OpenCycle.IsEmpty() ? EventPeriodText(row.StartTime, row.EndTime) : OpenDaysText(row.OpenCycle);
}

}  // namespace game
