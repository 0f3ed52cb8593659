#pragma once

#include <cstdint>

namespace game {

// The texts that alerts show when their caller names no others.
inline constexpr uint32_t kAlertSure = 1002, kAlertCancel = 1003, kAlertTitle = 1004;

}  // namespace game
