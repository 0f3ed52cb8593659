#pragma once

#include "core/EscapeManager.h"
#include "core/GData.h"

namespace game {

/// A second of the countdown over a result. It counts only when nothing lies there that has opened since `top` was the `Top()` of the
/// back key, so that the next battle never begins beneath what the player is reading.
inline Routine ReportSecond(uint64_t top) {
    const auto isInSight = [top] { return !GData::EscapeManager->Lock && GData::EscapeManager->Top() <= top; };
    do {
        co_await Until {isInSight};
        co_await Seconds {1};
    } while (!isInSight());
}

}  // namespace game
