#pragma once

#include "settings/Prelude.h"

namespace game {

/// The half of an event.
enum class ArriveBeforeAfterType : int32_t { 前半, 後半 };
ENUM(ArriveBeforeAfterType)

}  // namespace game
