/*
 * Works out from two moments how much has come back, so nothing needs counting while time passes.
 */
#include "settings/Recovery.h"

#include "libs/utilities/Utility.h"

#include <cmath>

namespace game {

int32_t RecoveredPoints(int32_t full, DateTime fullTime, DateTime now, float minutesForOne) {
    if (now >= fullTime) return std::max(full, 0);
    // A point that is still on its way counts as missing: 61 minutes at 30 for one are 3 missing
    // points.
    int64_t missing = Utility::Truncate<int32_t>(std::ceil((fullTime - now).TotalMinutes() / minutesForOne));
    return static_cast<int32_t>(std::max<int64_t>(full - missing, 0));
}

RecoveredTimes RecoverTimes(DateTime utcNow, uint32_t times, DateTime updateTime, int32_t minutesForOne, uint32_t max) {
    if (times >= max || utcNow <= updateTime) return {times, updateTime};
    auto regained = Utility::Truncate<uint32_t>((utcNow - updateTime).TotalMinutes() / minutesForOne);
    if (regained == 0) return {times, updateTime};
    // `times` is below `max` here, so the subtraction cannot wrap.
    if (regained >= max - times) return {max, utcNow, true};
    // Moves the start by whole intervals, which keeps the minutes already waited: 70 minutes at 30
    // for one give 2 and leave 10.
    return {times + regained, updateTime + TimeSpan::Minutes(int64_t {regained} * minutesForOne), true};
}

}  // namespace game
