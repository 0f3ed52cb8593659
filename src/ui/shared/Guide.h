#pragma once

// Written in ui/tutorial/Guide.cpp.

#include "core/Prelude.h"

namespace protocol {
struct TeamData;
}

namespace game {

class BattleWnd;
class Window;

/// What other windows tell the tutorial (docs/tutorial.md) and ask it. While it does not run, all of this does nothing.
struct Guide {
    static bool IsRunning();

    /// Tells the tutorial that this window is ready, so the step that opened it can go on.
    static void Ready(const Handle<Window>& window);
    /// Goes on to the next step, after `delay` seconds.
    static void Next(float delay = 0);
    /// After a failed request: hides the tutorial until the player has closed the alert, then runs `action`.
    static void AfterAlert(Action<> action);

    static void TeamSaved(Ref<TeamData> team);
    static void AskToKeepDraw();

    // The two guided battles.
    static void RoundBegins(const Handle<BattleWnd>& battle, bool isFirstBattle, int32_t round);
    static void PositionChanged();
    /// True while the tutorial blocks the switches for speed, skipping and automatic play.
    static bool BarsSwitches();
    /// Ends the tutorial with a fresh login, which discards the tutorial's made-up records.
    static void EndWithLogin();
};

}  // namespace game
