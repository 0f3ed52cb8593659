#pragma once

#include "ui/draw/DrawOffers.h"

namespace game {

/// How `ShowDraw` shows a draw. Windows with banners set these fields.
struct DrawShow {
    /// Plays the whole performance; else it begins with the first hero's rarity.
    bool PlayFull = false;
    /// Shows the results on hero cards even when the pool holds no heroes.
    bool AlwaysCards = false;
    // If both are set, the results offer to draw again.
    SelectedBanner GetSelectXml {};
    DrawAgain Again {};
    /// Runs after the performance, before the results open. The results of a pool without heroes run it when they are open.
    Action<> AfterPerformance {};
    /// Runs when the results are closed, but not for those of a pool without heroes.
    Action<> End {};
};

/// Shows a draw from start to end: loads its pictures and voices behind the loading overlay, plays the performance, and opens the results.
/// It goes on even if the window that asked has closed. For heroes that the player simply gets, call `ShowGrant`.
void ShowDraw(const Ref<M2C_DrawCard>& protocol, const DrawShow& show = {});

}  // namespace game
