#pragma once

#include <cstdint>

namespace game {

// The texts that alerts show when their caller names no others.
inline constexpr uint32_t kAlertSure = 1002, kAlertCancel = 1003, kAlertTitle = 1004;

// What many alerts say: no reply has come in time, or something has gone wrong, which {0} names.
inline constexpr uint32_t kAlertTimeOut = 1006, kAlertFailure = 1009;

}  // namespace game
