#pragma once

#include "protocol/records/Raids.h"
#include "tests/client/SampleClient.h"

namespace game {

/// A raid that the player has joined. Two others have hit as hard.
Ref<RaidClient> SampleRaid(SampleClient& client, uint32_t players, bool isKilled = true);
/// What a killed boss has left to the player.
Ref<RaidRewardData> SampleRewards();

}  // namespace game
