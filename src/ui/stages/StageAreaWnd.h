#pragma once

#include "core/Prelude.h"

namespace game {

/// The hub of all adventures.
class StageAreaWnd {
public:
    static void Create();
};

}  // namespace game
