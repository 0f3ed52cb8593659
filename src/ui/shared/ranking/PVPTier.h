#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"

namespace game {

struct PVPScoreSetting;

/// What every window of the arena says of a score. The atlas is that of the set.
struct PVPTier {
    /// The picture and the name; "-" without a tier.
    static void Show(const Handle<Image>& picture, const Handle<Label>& name, const Asset<SpriteAtlas>& atlas, Row<PVPScoreSetting> tier);
    /// How far the score has come on its way to the next tier. Full in the last one, empty below the first.
    static float ShareToNext(uint32_t setId, uint32_t score);
};

}  // namespace game
