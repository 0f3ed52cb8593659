#pragma once

#include "protocol/records/GuildWars.h"
#include "rules/stages/StageRows.h"
#include "server/Rule.h"

// What the player's stages mean for the guild war.

namespace server {

/// Refuses, with a `CreateBattleResultType`, unless a war is open and the guild has beaten the boss of this area.
void CheckWarStage(Player& player, const StageAreaSetting& area);
/// Counts spent AP, which earn attempts on the bosses.
void EarnWarAttempts(Player& player, int64_t ap);
/// Grants the supplies for these wins. Null without a guild.
Ref<BattleEndGuildWarInfo> GrantWarSupplies(Player& player, const StageSetting& stage, uint32_t wins);

}  // namespace server
