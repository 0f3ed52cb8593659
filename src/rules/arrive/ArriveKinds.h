#pragma once

#include "settings/Prelude.h"

namespace game {

/// The first and the second half of an event.
enum class ArriveBeforeAfterType : int32_t { 前半, 後半 };
ENUM(ArriveBeforeAfterType)

}  // namespace game
