#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game {

/// Automatic play speeds up the game's time, not the real one.
enum class TimeBase : uint8_t { Game, Real };

/// Calls `apply` once a frame with the share of the time that has passed, and last with 1.
inline Routine Ramp(float seconds, TimeBase base, Action<float> apply) {
    auto now = base == TimeBase::Game ? &Clock::Now : &Clock::RealNow;
    for (const double start = now(); seconds > 0 && !Clock::HasPassed(start + seconds, now());) {
        apply(static_cast<float>((now() - start) / seconds));
        co_await NextFrame();
    }
    apply(1);
}

}  // namespace game
