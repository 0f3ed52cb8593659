#pragma once

#include "core/Prelude.h"

namespace game {

/// The first days of a player who has come back.
class VeteranReturnsWnd {
public:
    /// The action runs when the window has changed something.
    static void Create(Action<> updateWnd);
};

}  // namespace game
