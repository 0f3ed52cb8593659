#pragma once

#include "core/Prelude.h"

namespace game {

/// The voice dramas.
class ASMRWnd {
public:
    static void Create(uint32_t defaultSelectId = 0);
};

}  // namespace game
