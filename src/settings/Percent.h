#pragma once

#include "libs/utilities/Utility.h"
#include "settings/Prelude.h"

namespace game {

/// A scale from the tables in whole percent: 0.155 gives 15. Where the float lies just below the number that was meant, the
/// thousandths end in 9 and are raised: 8.03 gives 803, not 802.
template <std::integral T>
constexpr T ToPercent(float scale) {
    T thousandths = Utility::Truncate<T>(scale * 1000);
    return (thousandths + (thousandths % 10 == 9)) / 10;
}

}  // namespace game
