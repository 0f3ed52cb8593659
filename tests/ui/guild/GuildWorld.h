#pragma once

#include "protocol/Guilds.h"
#include "tests/client/SampleClient.h"

namespace game {

/// The guild of a test, as the server would tell of it: the player with this rank, a leader or a deputy, three members, an applicant and an
/// invited player. The client knows it at once, and the guild's window will be told the same.
class GuildWorld {
public:
    GuildWorld(SampleClient& client, GuildMemberType rank);

    /// The player's own account, and somebody else's by their names.
    Guid Self() const;
    Guid IdOf(const Text& name) const;
    Ref<GuildMemberClient> Member(const Text& name) const;
    /// After a change of `Data`.
    void Tell();

    Ref<GuildLoadData> Data;

private:
    SampleClient& _client;

    void Add(const Text& name, GuildMemberType rank, uint32_t hero, int hoursAway);
};

}  // namespace game
