#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game {

/// Presses what a player would from the splash to the home window, prints how long each stage took, and ends the program. It is no
/// component, since an archive's layout could hold it.
class StartTimer {
public:
    static inline bool HasFailed = false;
    static Routine Run();

private:
    /// Waits for a stage, and agrees to every question meanwhile.
    static Routine Reach(Text stage, std::function<bool()> isReached);
};

}  // namespace game
