#pragma once

#include "server/Rule.h"
#include "server/people/Guilds.h"

namespace server {

/// Everything that the guild's windows show, as nearly every guild reply carries it.
Ref<GuildLoadData> LoadGuild(Player& player);
/// The player's membership.
GuildMemberData& RequireGuild(Player& player, Refusal none);
/// The last days decide a war, so nobody may go then.
bool IsInWar(Player& player);

/// What a feature adds to that: the ranks in the guild war, the members' attacks of today.
using OnGuildLoad = Hook<GuildLoadData&>;

}  // namespace server
