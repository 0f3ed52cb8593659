#pragma once

#include "core/Prelude.h"

namespace protocol {
struct PVPPlayerData;
}

namespace game {

struct PVPAwardSetting;
struct PVPScoreSetting;

/// The tiers of an arena.
struct PVPTiers {
    /// From the lowest to the highest.
    static Array<Row<PVPScoreSetting>> Of(uint32_t setId);
    /// The third tier, shown while the player has no record in the arena; null if there are fewer.
    static Row<PVPScoreSetting> Sample(uint32_t setId);
    /// The highest tier that begins at fewer points than `score`, or null.
    static Row<PVPScoreSetting> Below(uint32_t setId, uint32_t score);
    static Text AtlasPath(uint32_t setId);
};

/// What the player is fighting for: the next tier, and the award on the way there.
struct PVPNextTier {
    Row<PVPScoreSetting> Tier {};  // null at the top
    Row<PVPAwardSetting> Award {};
    float Share = 0;  // how far the player is on the way, from 0 to 1
    Text Score = "-";
    bool IsNew = false;  // the player has never been there

    static PVPNextTier Of(uint32_t setId, const Ref<protocol::PVPPlayerData>& player);
};

}  // namespace game
