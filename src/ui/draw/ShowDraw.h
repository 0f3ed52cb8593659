#pragma once

#include "ui/draw/DrawOffers.h"

namespace game {

/// What a window with banners adds to the showing of a draw.
struct DrawShow {
    /// The whole performance; else it begins at the first hero's rarity.
    bool PlayFull = false;
    /// Results of a pool without heroes lie on the cards of heroes too.
    bool AlwaysCards = false;
    // With both, the results offer to draw again.
    SelectedBanner GetSelectXml {};
    DrawAgain Again {};
    /// When the performance is over, or there is none and the results of a pool without heroes stand.
    Action<> AfterPerformance {};
    /// When the results that follow a performance are closed.
    Action<> End {};
};

/// The whole road of a draw: it loads the art behind the overlay, plays the performance and opens the window of results that fits. It
/// needs no window to stay. Who merely grants heroes calls `ShowGrant`.
void ShowDraw(const Ref<M2C_DrawCard>& protocol, const DrawShow& show = {});

}  // namespace game
