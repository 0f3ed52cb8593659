#pragma once

#include "core/Prelude.h"

namespace game {

/// The event for new and returning players and those who call them.
class NewReturnCallWnd {
public:
    /// Asks the server first. The action runs when the window has changed something.
    static void Load(uint32_t activityId, Action<> update);
};

}  // namespace game
