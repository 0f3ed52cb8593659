#pragma once

#include "core/Prelude.h"

namespace protocol {
struct PVPPlayerData;
}

namespace game {

struct PVPAwardSetting;
struct PVPScoreSetting;

/// The tiers of a set, from the lowest to the highest.
struct PVPTiers {
    static Array<Row<PVPScoreSetting>> Of(uint32_t setId);
    /// The one that stands for a set in which the player has not fought yet; null for a set with fewer than three.
    static Row<PVPScoreSetting> Sample(uint32_t setId);
    /// The highest one that begins below the score.
    static Row<PVPScoreSetting> Below(uint32_t setId, uint32_t score);
    static Text AtlasPath(uint32_t setId);
};

/// What the player is fighting for: the next tier, and the award on the way there.
struct PVPNextTier {
    Row<PVPScoreSetting> Tier {};  // null at the top
    Row<PVPAwardSetting> Award {};
    float Share = 0;
    Text Score = "-";
    bool IsNew = false;  // the player has never been there

    static PVPNextTier Of(uint32_t setId, const Ref<protocol::PVPPlayerData>& player);
};

}  // namespace game
