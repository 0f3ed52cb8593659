#pragma once

#include "core/Prelude.h"
#include "libs/utilities/Guid.h"

namespace protocol {
struct GuildClient;
}  // namespace protocol

namespace game {

/// Tells about a guild.
class GuildInfoWnd {
public:
    /// The answer is the guild's id, when the player wants to join.
    static void Create(Ref<GuildClient> guildClient, bool showJoin, Action<Guid> callBack);
};

}  // namespace game
