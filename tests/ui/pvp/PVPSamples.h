#pragma once

#include "protocol/records/PVP.h"
#include "tests/client/SampleClient.h"

namespace game {

/// The result of a battle in a set; 2 is the one of three against three, of which the second wave was lost.
Ref<BattleEndPVPInfo> SampleResult(SampleClient& client, uint32_t setId);

}  // namespace game
