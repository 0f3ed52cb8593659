#pragma once

#include "settings/Prelude.h"

namespace game {

/// The tables' word for yes and no.
enum class Solution : uint8_t { No, Yes };
ENUM(Solution)

}  // namespace game
