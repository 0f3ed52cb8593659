#pragma once

#include "protocol/Guilds.h"

namespace game {

/// Checks of a guild's name, for founding a guild and for searching one.
struct GuildName {
    using Result = M2C_CreateGuild::ResultType;

    /// If the name is empty, asks the player for one and returns true.
    static bool AlertIfEmpty(const Text& name);
    static bool IsTooLong(const Text& name);
    static bool IsAllowed(const Text& name);
    static void ShowRefusal(Result result);
};

}  // namespace game
