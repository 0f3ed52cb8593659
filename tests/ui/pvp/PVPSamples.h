#pragma once

#include "protocol/Battles.h"
#include "tests/client/SampleClient.h"

namespace game {

struct PVPSetSetting;

inline constexpr uint32_t kDuelSet = 1, kRelaySet = 2;

/// The result of a battle in this arena. In `kRelaySet` three teams fight three, and the second wave was lost.
Ref<BattleEndPVPInfo> SampleResult(SampleClient& client, uint32_t setId);

Row<PVPSetSetting> ArenaSet(uint32_t setId);
/// Gives the player the three teams that defend the relay. The player "late" already defends the duels.
void DefendRelay(SampleClient& client);
/// Fights the three rivals of an arena by quick battles, and returns the replies that the client would get.
Array<Ref<M2C_BattleEnd>> SkipSomeBattles(SampleClient& client, uint32_t setId);

}  // namespace game
