#pragma once

#include "core/Prelude.h"

namespace game {

/// Sends heroes out to explore.
class ExploreWnd {
public:
    static void Create();
};

}  // namespace game
