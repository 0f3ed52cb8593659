#pragma once

#include "protocol/records/Guilds.h"
#include "server/people/Neighbours.h"

// Who belongs to which guild. Guilds have numbers and ids like people. Their members follow from the numbers, unless the player has changed
// that: joined or founded a guild, or accepted, invited or removed somebody. All functions here take that into account.

namespace server {

/// Enough for several pages of a ranking. The first is the one that new players are told of.
inline constexpr uint32_t kGuilds = 40;

Guid GuildId(uint32_t number);
/// The guild that the player has founded comes last.
Array<Guid> AllGuilds(Player& player);
Text GuildName(Player& player, const Guid& guildId);
/// Its name, conditions and the like; an empty record for an unknown id.
GuildData SettingsOf(Player& player, const Guid& guildId);
/// The guild as windows show it; null when nobody is in it.
Ref<GuildClient> ShowGuild(Player& player, const Guid& guildId);
/// The guild of a person or the player; an empty id for none. An applicant is not in it yet.
Guid GuildOf(Player& player, const Guid& who);
/// The leader first, then the deputies. Applicants and invited people are not among them.
Array<Guid> MembersOf(Player& player, const Guid& guildId);
/// The guild and rank of a person or the player. Without a guild its id is empty. The rank may say that somebody has only applied or is
/// only invited.
GuildMemberData MembershipOf(Player& player, const Guid& who);

/// The player's own membership, which also counts today's acts in the guild war; null without a guild. To be changed in place.
Ref<GuildMemberData> OwnMembership(Player& player);
/// Puts the player into a guild, or with an empty id into none. If the player is to lead it, the present leader becomes a deputy.
void EnterGuild(Player& player, const Guid& guildId, GuildMemberType rank = GuildMemberType::Member);

/// What the player did to guilds and their people.
struct GuildTies {
    Ref<GuildMemberData> Own;                   // the player's membership
    Array<Ref<GuildData>> Guilds = Empty;       // those that the player founded or changed, as they are now
    Array<Ref<GuildMemberData>> Moved = Empty;  // people whom the player has moved; an empty guild id is none
    Array<Ref<GuildMemberData>> Asked = Empty;  // the player's applications, and guilds that invite the player
    Array<Ref<GuildMsgData>> Messages = Empty;  // of the player, and what the guild itself says
    Ref<GuildCheckInData> Seat;                 // the player's last one
    DateTime SettledUntil;                      // everybody who wanted to join up to then has had an answer or waits for one
    RECORD(GuildTies)
};
/// A guild's settings, to be changed in place.
GuildData& ChangeSettings(Player& player, const Guid& guildId);
/// A person's membership, to be changed in place. The player's is `OwnMembership`.
GuildMemberData& ChangeMembership(Player& player, const Guid& who);

}  // namespace server
