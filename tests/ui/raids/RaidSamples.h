#pragma once

#include "protocol/records/Raids.h"
#include "tests/client/SampleClient.h"

namespace game {

/// A raid that the player has joined. Two others have done as much damage.
Ref<RaidClient> SampleRaid(SampleClient& client, uint32_t players, bool isKilled = true);
/// The player's rewards for a boss that was killed.
Ref<RaidRewardData> SampleRewards();

}  // namespace game
