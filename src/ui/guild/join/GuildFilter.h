#pragma once

#include "protocol/Guilds.h"
#include "settings/Prelude.h"

namespace game {

/// Which guilds the player wants to see. The layout has a mark for each choice, in the same order.
struct GuildFilter {
    enum class AtmosphereChoice : uint8_t { All, Relaxing, Serious, Best };
    enum class JoinConditionChoice : uint8_t { All, Free, Apply };

    AtmosphereChoice Atmosphere {};
    JoinConditionChoice JoinCondition {};

    bool Matches(const GuildClient& guild) const;
    /// Makes a request for the guilds that pass this filter.
    Ref<C2M_SearchGuild> Search() const;
};

/// The guilds that pass the filter, by their number of members. Guilds of equal size keep their order.
Array<Ref<SearchGuildData>> ShownGuilds(Array<Ref<SearchGuildData>> guilds, const GuildFilter& filter, bool largestFirst);

/// The guilds that this player has asked to join, or that have invited the player.
Array<Ref<SearchGuildData>> GuildsInTouch(const Ref<GuildLoadData>& data, const Guid& accountId);

}  // namespace game
