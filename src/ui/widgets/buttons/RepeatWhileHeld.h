#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game {

/// Calls `step` for a button that is held down: after half a second, then faster and faster, until it returns false. Stop the routine on
/// release.
inline Routine RepeatWhileHeld(std::function<bool()> step) {
    static constexpr double kDelay = 0.5;
    static constexpr std::array kIntervals {0.1, 0.08, 0.06, 0.04, 0.02};
    static constexpr size_t kStepsPerInterval = 5;
    co_await Seconds {kDelay};
    for (size_t steps = 0; step(); ++steps) {
        const size_t interval = std::min(steps / kStepsPerInterval, kIntervals.size() - 1);
        co_await Seconds {kIntervals[interval]};
    }
}

}  // namespace game
