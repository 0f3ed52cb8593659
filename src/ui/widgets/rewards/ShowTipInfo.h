#pragma once

#include "core/Prelude.h"
#include "libs/utilities/AnyRow.h"

namespace game {

/// What a press on an icon leads to.
struct ShowTipInfo {
    /// Opens the window with the information on a row. `showCount`: for an item, also how many the player holds.
    static void ShowWnd(AnyRow xml, bool showCount = true);
};

}  // namespace game
