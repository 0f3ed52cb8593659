#pragma once

#include "core/Prelude.h"

namespace game {

/// Lets the player choose a title.
class ChangeDesignationWnd {
public:
    /// The action runs after a change.
    static void Create(Action<> updateAction);
};

}  // namespace game
