#pragma once

#include "core/Prelude.h"

namespace game {

// The lines below the pages. Each begins with a word like "Left:".

/// For what ends after so many game days: the days that are left, and on the last one the time.
Text NoviceTimeLine(int32_t createDays, int32_t totalDays);
/// For the event of the returning players.
Text VeteranTimeLine();

}  // namespace game
