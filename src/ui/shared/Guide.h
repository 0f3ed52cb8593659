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

    /// The window has come to where the step that opened it goes on.
    static void Ready(const Handle<Window>& window);
    static void Next(float delay = 0);
    /// For a request that has failed: the overlay makes way until the player has closed the alert.
    static void AfterAlert(Action<> action);

    static void TeamSaved(Ref<TeamData> team);
    /// Asks whether to keep the heroes that were drawn.
    static void AskToKeepDraw();

    // The two guided battles.
    static void RoundBegins(const Handle<BattleWnd>& battle, bool isFirstBattle, int32_t round);
    static void PositionChanged();
    /// Those for speed, skipping and automatic play.
    static bool BarsSwitches();
    /// Ends the tutorial with a fresh login, which discards the records that it has made up.
    static void EndWithLogin();
};

}  // namespace game
