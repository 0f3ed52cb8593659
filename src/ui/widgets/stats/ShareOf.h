#pragma once

#include <cstdint>

namespace game {

/// How full a bar is: 1 is full. Empty when its maximum is 0.
constexpr float ShareOf(int64_t value, int64_t most) {
    return most > 0 ? static_cast<float>(value) / static_cast<float>(most) : 0;
}

}  // namespace game
