#pragma once

#include "protocol/records/Guilds.h"
#include "server/people/Neighbours.h"

// Who belongs to which guild. Guilds have numbers and ids like people. Their members follow from the numbers, unless the player has changed
// that: joined or founded a guild, or accepted, invited or removed somebody. All functions here know that.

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
/// The guild and rank of a person or the player. The guild's id may be empty, and the rank that of an applicant or an invited person.
GuildMemberData MembershipOf(Player& player, const Guid& who);

/// The player's own membership, which also counts today's acts in the guild war; null without a guild. To be changed in place.
Ref<GuildMemberData> OwnMembership(Player& player);
/// Puts the player into a guild, or with an empty id into none. A new leader makes the old one a deputy.
void EnterGuild(Player& player, const Guid& guildId, GuildMemberType rank = GuildMemberType::Member);

/// What the player did to guilds and their people.
struct GuildTies {
    Ref<GuildMemberData> Own;                   // the player's membership
    Array<Ref<GuildData>> Guilds = Empty;       // those that the player founded or changed, as they are now
    Array<Ref<GuildMemberData>> Moved = Empty;  // people whom the player has moved; an empty guild id is none
    Array<Ref<GuildMemberData>> Asked = Empty;  // the player's applications, and guilds that invite the player
    Array<Ref<GuildMsgData>> Messages = Empty;  // of the player, and what the guild itself says
    Ref<GuildCheckInData> Seat;                 // the player's last one
    DateTime SettledUntil;                      // who wanted to join up to then has an answer or waits for it
    RECORD(GuildTies)
};
GuildData& ChangeSettings(Player& player, const Guid& guildId);
/// For the player there is `OwnMembership`.
GuildMemberData& ChangeMembership(Player& player, const Guid& who);

/// Somebody's time in a guild. What a member has done for the guild stays when the member leaves.
struct GuildStay {
    Guid GuildId, AccountId;
    DateTime Since, Until;  // now for whoever is still there
    RECORD(GuildStay)
};
/// The stays of all who are or were in the guild, one for each time that they joined.
std::vector<GuildStay> StaysIn(Player& player, const Guid& guildId);
/// Everybody who was in the same guild as `who` at that time, also `who`. Empty if `who` had no guild then.
Array<Guid> MatesOf(Player& player, const Guid& who, DateTime time);
/// Stores how long a member has been in the guild. To be called before the member leaves.
void EndStay(Player& player, const Guid& who);

}  // namespace server
