#pragma once

#include "settings/Prelude.h"

namespace game {

/// `time + span` for times from the server, which can be the first moment of the calendar ("not set") or the last ("never"): the sum
/// stops at these in place of throwing.
constexpr DateTime AddClamped(DateTime time, TimeSpan span) {
    return DateTime(time.Ticks + std::clamp(span.Ticks, -time.Ticks, DateTime::MaxTicks - time.Ticks), time.Kind);
}

/// Whether a stored time can only be of a clock that stood ahead. A local server goes by the clock of its machine.
constexpr bool IsFromTheFuture(DateTime stored, DateTime utcNow) {
    return stored > AddClamped(utcNow, TimeSpan::Days(1)) && stored.Ticks < DateTime::MaxTicks;
}

}  // namespace game
