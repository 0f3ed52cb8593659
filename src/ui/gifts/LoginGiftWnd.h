#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game {

/// The calendars of gifts for logging in.
class LoginGiftWnd {
public:
    static void Create(Action<> closeAction = {});
    /// The same as a step of a routine, which goes on when the window stands.
    static Routine LoadWnd(Action<> closeAction);
};

}  // namespace game
