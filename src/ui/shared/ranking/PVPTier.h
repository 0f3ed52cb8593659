#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"

namespace game {

struct PVPScoreSetting;

/// Shows the tier that a score has reached in an arena.
struct PVPTier {
    /// Shows picture and name of the tier, or "-" without one. `atlas` is the arena's own.
    static void Show(const Handle<Image>& picture, const Handle<Label>& name, const Asset<SpriteAtlas>& atlas, Row<PVPScoreSetting> tier);
    /// How far the score is on its way to the next tier, from 0 to 1. 1 in the last tier, 0 below the first.
    static float ShareToNext(uint32_t setId, uint32_t score);
};

}  // namespace game
