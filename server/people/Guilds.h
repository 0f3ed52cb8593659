#pragma once

#include "protocol/records/Guilds.h"
#include "server/people/Neighbours.h"

// Who belongs to which guild. Guilds have numbers and ids like people, and their members follow from the numbers, except for what the
// player did: joined one, founded one, or accepted, invited and removed somebody. All questions here know that.

namespace server {

/// So many that a ranking of guilds has several pages. The first is the one that new players are told of.
inline constexpr uint32_t kGuilds = 40;

Guid GuildId(uint32_t number);
/// At the end the one that the player has founded.
Array<Guid> AllGuilds(Player& player);
Text GuildName(Player& player, const Guid& guildId);
/// Its name, conditions and the like; an empty record for an unknown id.
GuildData SettingsOf(Player& player, const Guid& guildId);
/// As windows show it; null when nobody is in it.
Ref<GuildClient> ShowGuild(Player& player, const Guid& guildId);
/// The guild of a person or the player; an empty id for none. An applicant is not in it yet.
Guid GuildOf(Player& player, const Guid& who);
/// The leader first, then the deputies. Applicants and invited people are not among them.
Array<Guid> MembersOf(Player& player, const Guid& guildId);
/// Where a person or the player belongs: in no guild when it names none, and not yet in it for an applicant or an invited person.
GuildMemberData MembershipOf(Player& player, const Guid& who);

/// The player's own membership, also with what was done in the guild war today; null without a guild. To be changed in place.
Ref<GuildMemberData> OwnMembership(Player& player);
/// Puts the player into a guild, or with an empty id into none.
void EnterGuild(Player& player, const Guid& guildId, GuildMemberType rank = GuildMemberType::Member);

/// What the player did to guilds and their people.
struct GuildTies {
    Ref<GuildMemberData> Own;                   // the player's membership
    Array<Ref<GuildData>> Guilds = Empty;       // those that the player founded or changed, as they are since
    Array<Ref<GuildMemberData>> Moved = Empty;  // people who are no longer where their numbers put them; an empty guild is none
    Array<Ref<GuildMemberData>> Asked = Empty;  // the player's applications, and guilds that invite the player
    Array<Ref<GuildMsgData>> Messages = Empty;  // of the player, and what the guild itself says
    Ref<GuildCheckInData> Seat;                 // the player's last one
    DateTime SettledUntil;                      // who wanted to join up to then has been let in or waits
    RECORD(GuildTies)
};
GuildData& ChangeSettings(Player& player, const Guid& guildId);
/// Not for the player.
GuildMemberData& ChangeMembership(Player& player, const Guid& who);

}  // namespace server
