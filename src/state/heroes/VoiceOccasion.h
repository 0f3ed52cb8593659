#pragma once

#include "core/Prelude.h"

namespace game {

struct VoiceSetting;

/// Whether a hero can say this line now: on its day, on the player's birthday, or when the player owns the hero whom it is about. Any other
/// line always fits.
bool IsOccasionOf(const VoiceSetting& voice, DateTime gameNow);

}  // namespace game
