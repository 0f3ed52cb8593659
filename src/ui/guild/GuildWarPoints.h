#pragma once

#include "core/Prelude.h"

// Stamina that is spent on stages earns attempts on the guild's boss. The reports of battles and of quick battles show them.

namespace protocol {
struct ShowGetResult;
}

namespace game {

struct GuildWarBossSetting;

bool IsGuildWarOpen(DateTime utcNow);
bool HasGuildWarAttempts();
/// The stamina that earns all attempts of a day.
uint32_t GuildWarApForAll();
/// How full the bar of today's attempts is, from 0 to 1.
float GuildWarAttemptsShare(uint32_t todayCostAp);
/// Supplies for the war, as one more reward.
Ref<ShowGetResult> GuildWarResReward(uint32_t amount);
/// Asks whether to go to the war and use an attempt.
void AskToVisitGuildWar(Action<> go, Action<> later = {});

/// "Boss 3". The last boss of a war comes again in every round: "Boss 5 (round 2)".
Text GuildWarBossNumber(const GuildWarBossSetting& xml, uint32_t serialNo);

}  // namespace game
