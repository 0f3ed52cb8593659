#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game {

/// Lists the items that expire around the next daily reset.
class ItemExpirationReminderWnd {
public:
    /// Without such items only the end runs.
    static Routine LoadWnd(Action<> endBack);
};

}  // namespace game
