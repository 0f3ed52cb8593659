#pragma once

#include "core/NotBuiltYet.h"

namespace game {

/// Lets the player arrange what the home window shows.
class MainWndAniSetWnd {
public:
    /// `updateBack` runs when new sets were saved.
    static void Create(Action<> updateBack, Action<bool> setHcgObjActive) { NotBuiltYet("MainWndAniSetWnd"); }
};

}  // namespace game
