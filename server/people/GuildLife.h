#pragma once

#include "server/Wording.h"
#include "server/people/Guilds.h"

// Who joins and leaves the player's guild, and what its members do by themselves. It is worked out from the time that has passed, so it
// does not matter how often the player looks.

namespace server {

inline GuildTies& TiesOf(Player& player) {
    return player.Kept<GuildTies>();
}

inline constexpr Phrase kHasLeft {"{0} has left the guild.", "{0}離開了公會。", "{0}さんがギルドを離れました。"};

bool IsFull(Player& player, const Guid& guildId);
/// Whether somebody has the level that the guild asks for.
bool HasLevelFor(Player& player, const Guid& guildId, const Guid& who);
/// Adds a message of the guild itself. `{0}` in the phrase becomes the person's name.
void Announce(Player& player, const Guid& guildId, const Phrase& phrase, const Guid& who, DateTime time);
/// Makes the player a member of the guild, and announces it.
void JoinGuild(Player& player, const Guid& guildId, DateTime time);

// These concern the guild that the player is in.

/// Makes somebody a member, an applicant or an invited person.
void SetMembership(Player& player, const Guid& who, GuildMemberType type, DateTime time);
void Admit(Player& player, const Guid& who, DateTime time);
/// Admits an applicant at once if the guild is open to all, else lists the application. Does nothing if the guild only invites, is full or
/// wants a higher level.
void ReceiveApplication(Player& player, const Guid& who, DateTime time);

/// Lets the player into a guild whose leader has visited since the player's application.
void HearFromGuilds(Player& player);
/// Brings the player's guild or applications up to date. True when a new day has begun since the player's last donation.
bool SettleGuild(Player& player);

}  // namespace server
