#pragma once

#include "core/Prelude.h"

namespace game {

// The lines below the pages, with the time that is left. Afterwards they show "-".

/// For what ends after `totalDays` of a new player's days, of which `createDays` is the present one.
Text NoviceTimeLine(int32_t createDays, int32_t totalDays);
/// For the event of the returning players.
Text VeteranTimeLine();

}  // namespace game
