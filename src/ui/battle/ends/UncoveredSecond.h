#pragma once

#include "core/EscapeManager.h"
#include "core/GData.h"

namespace game {

/// Waits for one second of the countdown over a result. A second counts only if nothing covers the result when it ends, so the next battle
/// never begins beneath what the player is reading. `top` is the back key's `Top()` when the countdown began.
inline Routine UncoveredSecond(uint64_t top) {
    const auto isInSight = [top] { return !GData::EscapeManager->Lock && GData::EscapeManager->Top() <= top; };
    do {
        co_await Until {isInSight};
        co_await Seconds {1};
    } while (!isInSight());
}

}  // namespace game
