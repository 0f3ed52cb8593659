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
    /// Not set for a player found by a search, or one who has left the guild.
    std::optional<GuildMemberType> MemberType {};

    /// From the member's record. For the player, the newer data of the account come first.
    static GuildPlayer OfMember(const Guid& accountId);
    static GuildPlayer Of(const Ref<SearchPlayerForGuildData>& found);
};

/// The player's own record among the guild's members; null without a guild.
Ref<GuildMemberClient> OwnMember();
int64_t OwnDonationsToday();
/// True when there is a member whom the player may still poke today.
bool CanPokeAnyone();

}  // namespace game
