#pragma once

#include "core/NotBuiltYet.h"

namespace game {

/// The hub before the shops.
class ShopAreaWnd {
public:
    static void Create() { NotBuiltYet("ShopAreaWnd"); }
};

}  // namespace game
