#pragma once

#include "server/GameServer.h"
#include "server/people/Guilds.h"
#include "state/managers/GuildManager.h"
#include "tests/client/SampleClient.h"

namespace game {

/// The player is in the first guild, and the client knows what he has done today.
inline void Enlist(SampleClient& client) {
    auto own = New<GuildMemberClient>();
    client.Server.Change([&](server::Player& player) {
        if (!server::OwnMembership(player)) server::EnterGuild(player, server::GuildId(0));
        static_cast<GuildMemberData&>(*own) = *server::OwnMembership(player);
    });
    client.Settle();
    Service<GuildManager>().UpdateMember({own});
}

}  // namespace game
