#pragma once

#include "core/Prelude.h"

namespace game {

/// The gifts that wait for the player.
class GiftBoxWnd {
public:
    static void Create();
};

}  // namespace game
