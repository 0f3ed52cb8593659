#pragma once

#include "settings/Prelude.h"

namespace game {

/// A line about the player's attempts in today's war: how many are left, or why there are none.
Text GuildWarLine(DateTime utcNow);

}  // namespace game
