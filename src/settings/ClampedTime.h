#pragma once

#include "settings/Prelude.h"

namespace game {

/// `time + span` for times from the server, which can be the first moment of the calendar ("not set") or the last ("never"): the sum
/// stops at these in place of throwing.
constexpr DateTime AddClamped(DateTime time, TimeSpan span) {
    return DateTime(time.Ticks + std::clamp(span.Ticks, -time.Ticks, DateTime::MaxTicks - time.Ticks), time.Kind);
}

}  // namespace game
