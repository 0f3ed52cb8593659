#pragma once

#include "settings/Prelude.h"

// Points and attempts that come back with time, one after the other.

namespace game {

/// How many there are now, when all of `full` will be back at `fullTime`.
int32_t RecoveredPoints(int32_t full, DateTime fullTime, DateTime now, float minutesForOne);

struct RecoveredTimes {
    uint32_t Times = 0;
    DateTime UpdateTime;   // since when the next one is on its way
    bool Changed = false;  // one or more came back
};

/// The attempts now, when there were `times` at `updateTime`. Whoever has `max` or more gets none.
RecoveredTimes RecoverTimes(DateTime utcNow, uint32_t times, DateTime updateTime, int32_t minutesForOne, uint32_t max);

}  // namespace game
