#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game {

/// `Game` follows the speed of a battle or a story, `Real` does not.
enum class TimeBase : uint8_t { Game, Real };

/// Calls `apply` once a frame with the share of the time that has passed, and at last with 1.
inline Routine Ramp(float seconds, std::function<void(float share)> apply, TimeBase base = TimeBase::Game) {
    auto now = base == TimeBase::Game ? &Clock::Now : &Clock::RealNow;
    const double start = now();
    while (seconds > 0 && !Clock::HasPassed(start + seconds, now())) {
        apply(static_cast<float>((now() - start) / seconds));
        co_await NextFrame();
    }
    apply(1);
}

}  // namespace game
