#pragma once

#include "core/NotBuiltYet.h"

namespace game {

/// The day's gifts of stamina.
class GetApWnd {
public:
    /// `updateBack` runs when one was taken.
    static void Create(Action<> updateBack) { NotBuiltYet("GetApWnd"); }
};

}  // namespace game
