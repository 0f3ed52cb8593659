#pragma once

#include "protocol/GuildWars.h"
#include "protocol/Guilds.h"
#include "server/GameServer.h"
#include "state/managers/GuildManager.h"
#include "tests/client/SampleClient.h"

namespace game {

/// What the client learns on every way into the war: who is in the guild, and what the player has done today.
inline void LoadGuild(SampleClient& client) {
    Service<GuildManager>().UpdateData(client.Server.Ask(New<C2M_OpenWndLoadGuild>())->Data);
}

inline TimeSpan UntilTheWarEnds(SampleClient& client) {
    return client.Server.Ask(New<C2M_LoadGuildWar>())->Data->Wars.First()->EndTime - client.Server.Now();
}

}  // namespace game
