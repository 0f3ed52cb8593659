#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game {

/// Presses what a player would after the start. It is no component, since an archive's layout could hold it.
class StartTimer {
public:
    static inline bool HasFailed = false;
    /// Goes on into the game, prints how long each stage took, and ends the program.
    static Routine Run();
    /// Agrees to every question until the title has its start button.
    static Routine ReachStartButton();
    /// Goes on from there into the game: to the home window, or to the tutorial of a new player.
    static Routine ReachGame();

private:
    static Routine Reach(std::function<bool()> isReached);
    static Routine Time(Text stage, std::function<bool()> isReached);
};

}  // namespace game
