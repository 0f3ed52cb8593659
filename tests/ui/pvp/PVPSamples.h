#pragma once

#include "protocol/Battles.h"
#include "tests/client/SampleClient.h"

namespace game {

struct PVPSetSetting;

inline constexpr uint32_t kDuelSet = 1, kRelaySet = 2;

/// The result of a battle in a set; `kRelaySet` is the one of three against three, of which the second wave was lost.
Ref<BattleEndPVPInfo> SampleResult(SampleClient& client, uint32_t setId);

Row<PVPSetSetting> ArenaSet(uint32_t setId);
/// The player "late" has defended the duels from the start. This gives a defense of three teams too.
void DefendRelay(SampleClient& client);
/// Fights the rivals of a set by skipping, in their order, and hands back what the client would be told.
Array<Ref<M2C_BattleEnd>> SkipSomeBattles(SampleClient& client, uint32_t setId);

}  // namespace game
