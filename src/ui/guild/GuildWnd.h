#pragma once

#include "core/Prelude.h"

namespace game {

/// The player's guild, or the search for one.
class GuildWnd {
public:
    static void Create();
    static void CreateWithOutCheckIn();
};

}  // namespace game
