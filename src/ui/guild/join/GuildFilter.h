#pragma once

#include "protocol/Guilds.h"
#include "settings/Prelude.h"

namespace game {

/// Which guilds a player wants to see. The members stand in the order of the marks that show them.
struct GuildFilter {
    enum class AtmosphereChoice : uint8_t { All, Relaxing, Serious, Best };
    enum class JoinConditionChoice : uint8_t { All, Free, Apply };

    AtmosphereChoice Atmosphere {};
    JoinConditionChoice JoinCondition {};

    bool Matches(const GuildClient& guild) const;
    /// The same as a question to the server.
    Ref<C2M_SearchGuild> Search() const;
};

/// The largest guilds first, or last. Those of one size keep their order.
Array<Ref<SearchGuildData>> ShownGuilds(Array<Ref<SearchGuildData>> guilds, const GuildFilter& filter, bool largestFirst);

/// The guilds that this player has asked to join, or that have invited the player.
Array<Ref<SearchGuildData>> GuildsInTouch(const Ref<GuildLoadData>& data, const Guid& accountId);

}  // namespace game
