#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game {

/// Presses what a player would from the splash to the home window, prints what each stage has cost, and ends the program. No component,
/// since an archive's layout could hold one.
class StartTimer {
public:
    static inline bool HasFailed = false;
    static Routine Run();

private:
    /// Agrees to every question meanwhile.
    static Routine Reach(Text stage, std::function<bool()> isReached);
};

}  // namespace game
