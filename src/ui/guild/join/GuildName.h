#pragma once

#include "protocol/Guilds.h"

namespace game {

/// What founding a guild and looking for one ask of its name.
struct GuildName {
    using Result = M2C_CreateGuild::ResultType;

    /// Then it asks the player for one.
    static bool IsMissing(const Text& name);
    static bool IsTooLong(const Text& name);
    static bool IsAllowed(const Text& name);
    static void ShowRefusal(Result result);
};

}  // namespace game
