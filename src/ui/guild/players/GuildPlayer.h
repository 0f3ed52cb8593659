#pragma once

#include "protocol/records/Guilds.h"
#include "settings/Prelude.h"

namespace game {

/// A player as the guild's lists, cards and messages show one.
struct GuildPlayer {
    Text Name = "";
    int32_t Level = 1;
    uint32_t MainHeroBookId = 0, MainStickersId = 0, DesignationId = 0, GuildDesignationId = 0;
    DateTime LoginTime {};
    /// None for somebody who has left the guild.
    std::optional<GuildMemberType> MemberType {};

    /// From the guild's members. The own player is shown as the account stands now, which the member's record may lag behind.
    static GuildPlayer OfMember(const Guid& accountId);
    static GuildPlayer Of(const Ref<SearchPlayerForGuildData>& found);
};

/// The player's own record among the guild's members; null without a guild.
Ref<GuildMemberClient> OwnMember();
/// What the player has donated today.
int64_t OwnDonationsToday();

}  // namespace game
