#pragma once

#include "core/Prelude.h"

namespace game {

struct VoiceSetting;

/// Whether the occasion of a hero's line has come: its day, the player's birthday, or the company of another hero.
bool IsOccasionOf(const VoiceSetting& voice, DateTime gameNow);

}  // namespace game
