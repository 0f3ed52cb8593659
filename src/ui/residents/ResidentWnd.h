#pragma once

#include "core/Prelude.h"

namespace game {

/// The rooms that heroes live in.
class ResidentWnd {
public:
    static void Create();
};

}  // namespace game
