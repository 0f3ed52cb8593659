/*
 * Groups the options so that they can be passed around and compared as one value.
 */
#pragma once

#include "protocol/records/Guilds.h"
#include "settings/Prelude.h"

namespace game {

/// What a guild's leader decides about it.
struct GuildOptions {
    GuildLevelLimitStepType LevelLimitStepType {};
    GuildAtmosphereType AtmosphereType {};
    GuildJoinConditionType JoinConditionType {};

    // Values are matched by position, so their order must follow the fields above.
    static GuildOptions Of(const GuildData& guild) { return {guild.LevelLimitStepType, guild.AtmosphereType, guild.JoinConditionType}; }
    bool operator==(const GuildOptions&) const = default;
};

}  // namespace game
