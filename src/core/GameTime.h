#pragma once

#include "core/Prelude.h"

namespace game {

// How the player reads a time, in the game's zone. A time that is not set gives an empty text.

/// "2026/07/01"
Text GameDayText(DateTime utc);
/// "2026/07/01 12:00"
Text GameTimeText(DateTime utc);
/// "2026/07/01 12:00:00"
Text ExactGameTimeText(DateTime utc);
/// When the day begins: "5:00"
Text ResetTimeText();

}  // namespace game
