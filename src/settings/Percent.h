#pragma once

#include "libs/utilities/Utility.h"
#include "settings/Prelude.h"

namespace game {

/// A scale from the tables in whole percent, rounded down: 0.155 gives 15. A float can lie just below the number that was meant. Its
/// thousandths then end in 9 and are raised, so 8.03 gives 803 and not 802.
template <std::integral T>
constexpr T ToPercent(float scale) {
    // Goes through 64 bits, so that a negative scale wraps if T has no sign. A larger product becomes the lowest number.
    const float product = scale * 1000;
    auto thousandths = static_cast<T>(product < 0x1p63f ? Utility::Truncate<int64_t>(product) : std::numeric_limits<int64_t>::min());
    return (thousandths + (thousandths % 10 == 9)) / 10;
}

/// An amount times a scale from the tables, rounded down.
template <std::integral T>
constexpr T Scaled(T amount, float scale) {
    return static_cast<T>(amount * ToPercent<int64_t>(scale) / 100);
}

}  // namespace game
