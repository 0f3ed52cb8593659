#pragma once

#include "core/Prelude.h"

namespace game {

/// The event of rock, paper and scissors.
class MoraEventWnd {
public:
    static void Create(uint32_t id);
};

}  // namespace game
