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
    /// Runs between the performance and the results. Without hero cards, it runs when the results are open.
    Action<> AfterPerformance {};
    /// Runs when results on hero cards are closed.
    Action<> End {};
};

/// Shows a draw from start to end, even if the window that asked has closed: loads what it needs behind the loading overlay, plays the
/// performance and opens the results. For heroes that were not drawn, call `ShowGrant`.
void ShowDraw(const Ref<M2C_DrawCard>& protocol, const DrawShow& show = {});

}  // namespace game
