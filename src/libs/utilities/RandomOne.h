#pragma once

#include "libs/utilities/Probability.h"

#include <ranges>

namespace NX {

/// One of the choices, by the shared generator; the empty value when there are none.
template <std::ranges::sized_range R>
std::ranges::range_value_t<R> RandomOne(const R& choices) {
    const auto count = static_cast<int>(std::ranges::size(choices));
    return count == 0 ? std::ranges::range_value_t<R>() : choices[static_cast<size_t>(Probability::GetRandomInt(0, count - 1))];
}

}  // namespace NX
