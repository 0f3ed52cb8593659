#pragma once

#include "core/Prelude.h"

// Stamina that is spent on stages earns attempts on the guild's boss. A battle's report and a fast pass both tell of them.

namespace protocol {
struct ShowGetResult;
}

namespace game {

struct GuildWarBossSetting;

/// Any of the guild's wars is being fought.
bool IsGuildWarOpen(DateTime utcNow);
/// The player may attack a boss today.
bool HasGuildWarAttempts();
/// The stamina that earns all attempts of a day.
uint32_t GuildWarApForAll();
/// How full the bar of today's attempts is.
float GuildWarAttemptsShare(uint32_t todayCostAp);
/// The resources for the war, as one more reward.
Ref<ShowGetResult> GuildWarResReward(uint32_t amount);
/// Says that there is an attempt to use, and asks whether to go there.
void AskToVisitGuildWar(Action<> go, Action<> later = {});

/// "Boss 3"; the last one of a war comes again and again: "Boss 5 (round 2)".
Text GuildWarBossNumber(const GuildWarBossSetting& xml, uint32_t serialNo);

}  // namespace game
