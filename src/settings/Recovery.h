#pragma once

#include "settings/Prelude.h"

// Points and attempts that come back one by one as time passes.

namespace game {

/// The points that the player has now, if all of `full` are back at `fullTime`.
int32_t RecoveredPoints(int32_t full, DateTime fullTime, DateTime now, float minutesForOne);

struct RecoveredTimes {
    uint32_t Times = 0;
    DateTime UpdateTime;   // when the wait for the next one began
    bool Changed = false;  // one or more came back
};

/// The attempts now, when there were `times` at `updateTime`. Whoever has `max` or more gets none.
RecoveredTimes RecoverTimes(DateTime utcNow, uint32_t times, DateTime updateTime, int32_t minutesForOne, uint32_t max);

}  // namespace game
