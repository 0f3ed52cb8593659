#pragma once

#include "protocol/Guilds.h"
#include "tests/client/SampleClient.h"

namespace game {

/// A guild for tests: the player with this rank, Ann as the leader (or a deputy, if the player leads), the deputy Bo, the members Cleo and
/// Dai, the applicant Eve, and Finn, who is invited. The client knows it at once, and the guild's window will be told the same.
class GuildWorld {
public:
    GuildWorld(SampleClient& client, GuildMemberType rank);

    /// The player's account id.
    Guid Self() const;
    Guid IdOf(const Text& name) const;
    Ref<GuildMemberClient> Member(const Text& name) const;
    /// Brings the client up to date after a change of `Data`, and the guild's window when it opens.
    void Tell();

    Ref<GuildLoadData> Data;

private:
    SampleClient& _client;

    void Add(const Text& name, GuildMemberType rank, uint32_t hero, int hoursAway);
};

}  // namespace game
