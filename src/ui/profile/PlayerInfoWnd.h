#pragma once

#include "core/NotBuiltYet.h"

namespace game {

/// The player's profile.
class PlayerInfoWnd {
public:
    static void Create() { NotBuiltYet("PlayerInfoWnd"); }
};

}  // namespace game
