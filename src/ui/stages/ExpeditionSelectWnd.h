#pragma once

#include "core/Prelude.h"

namespace game {

/// The list of expeditions.
class ExpeditionSelectWnd {
public:
    /// Opens the map instead while one runs.
    static void Create();
};

}  // namespace game
