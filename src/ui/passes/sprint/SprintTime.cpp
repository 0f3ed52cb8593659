/*
 * Turns the time left in the two events into a labelled line of text, measured against the
 * server's time.
 */
#include "ui/passes/sprint/SprintTime.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/account/AccountRows.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

static constexpr uint32_t kNoviceTimeLeft = 18134, kVeteranTimeLeft = 18334;

Text NoviceTimeLine(int32_t createDays, int32_t totalDays) {
    if (createDays > totalDays) return "-";
    const DateTime now = GData::ServerTime();
    // With 7 total days, day 5 shows 2 days, day 7 shows the time until the next daily reset, and
    // day 8 has already returned "-".
    const TimeSpan left =
        createDays < totalDays ? TimeSpan::Days(totalDays - createDays) : NextReset(Period::Daily, now, ResetTime()) - now;
    return GetString(kNoviceTimeLeft) + TimeLeftText(left, {.Seconds = kUnderAMinute});
}

Text VeteranTimeLine() {
    const TimeSpan left = Tables().VeteranReturns.EndTime - GData::ServerTime();
    // An end in the past gives a negative span, which becomes "-" behind the label.
    return GetString(kVeteranTimeLeft) + (left < TimeSpan() ? Text("-") : TimeLeftText(left, {.Seconds = kUnderAMinute}));
}

}  // namespace game
