#pragma once

#include "server/Rule.h"
#include "server/people/Guilds.h"

namespace server {

/// Everything that the guild's windows show, as nearly every guild reply carries it.
Ref<GuildLoadData> LoadGuild(Player& player);
/// The player's membership. Refuses with `none` without a guild.
GuildMemberData& RequireGuild(Player& player, Refusal none);
/// True in the last three days of a guild war, when nobody may leave a guild.
bool IsInWar(Player& player);

/// What a feature adds to `LoadGuild`, like the ranks in the guild war.
using OnGuildLoad = Hook<struct GuildLoaded, GuildLoadData&>;

}  // namespace server
