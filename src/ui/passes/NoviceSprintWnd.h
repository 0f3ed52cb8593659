#pragma once

#include "core/Prelude.h"

namespace game {

/// The first days of a new player.
class NoviceSprintWnd {
public:
    /// The action runs when the window has changed something.
    static void Create(Action<> updateWnd);
};

}  // namespace game
