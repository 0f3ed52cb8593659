#pragma once

#include "settings/Prelude.h"

namespace game {

/// How the player stands in today's part of the guild's war, in a line.
Text GuildWarLine(DateTime utcNow);

}  // namespace game
