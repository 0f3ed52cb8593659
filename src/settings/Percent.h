#pragma once

#include "libs/utilities/Utility.h"
#include "settings/Prelude.h"

namespace game {

/// A scale from the tables in whole percent: 0.155 gives 15. Where the float lies just below the number that was meant, the
/// thousandths end in 9 and are raised: 8.03 gives 803, not 802.
template <std::integral T>
constexpr T ToPercent(float scale) {
    // By way of 64 bits, so that a negative scale wraps where T has no sign. What does not fit into them becomes the smallest number.
    const float product = scale * 1000;
    auto thousandths = static_cast<T>(product < 0x1p63f ? Utility::Truncate<int64_t>(product) : std::numeric_limits<int64_t>::min());
    return (thousandths + (thousandths % 10 == 9)) / 10;
}

}  // namespace game
