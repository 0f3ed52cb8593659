#pragma once

#include "protocol/records/GuildWars.h"
#include "rules/stages/StageRows.h"
#include "server/Rule.h"

// What the player's stages mean for the guild war.

namespace server {

/// The stages around a boss open when that is beaten. Refuses with a `CreateBattleResultType`.
void CheckWarStage(Player& player, const StageAreaSetting& area);
/// Stamina that is spent earns attempts on the bosses.
void EarnWarAttempts(Player& player, int64_t ap);
/// What so many wins of a stage bring; null without a guild.
Ref<BattleEndGuildWarInfo> GrantWarSupplies(Player& player, const StageSetting& stage, uint32_t wins);

}  // namespace server
