#pragma once

#include "core/Prelude.h"

namespace game {

/// The raids that are always there.
class PermanentRaidWnd {
public:
    static void Create();
};

}  // namespace game
