#pragma once

#include "core/NotBuiltYet.h"

namespace game {

/// The points that the player has bought.
class BuyPointLogWnd {
public:
    static void Create() { NotBuiltYet("BuyPointLogWnd"); }
};

}  // namespace game
