#pragma once

#include "server/Wording.h"
#include "server/people/Guilds.h"

// Coming and going in the player's guild, and what others do there by themselves. Nothing of that is lost while the player is away, nor
// does it matter how often somebody looks.

namespace server {

inline GuildTies& TiesOf(Player& player) {
    return player.Kept<GuildTies>();
}

inline constexpr Phrase kHasLeft {"{0} has left the guild.", "{0}離開了公會。", "{0}さんがギルドを離れました。"};

bool IsFull(Player& player, const Guid& guildId);
/// A message of the guild itself, with the person's name.
void Announce(Player& player, const Guid& guildId, const Phrase& phrase, const Guid& who, DateTime time);
/// The player is let in.
void JoinGuild(Player& player, const Guid& guildId, DateTime time);

// Of the guild that the player is in.

/// As a member, an applicant or an invited person.
void Place(Player& player, const Guid& who, GuildMemberType type, DateTime time);
void Admit(Player& player, const Guid& who, DateTime time);
/// Somebody wants to join, and gets in at once where everybody does.
void Knock(Player& player, const Guid& who, DateTime time);

/// A leader answers an application of the player at the next visit.
void HearFromGuilds(Player& player);
/// Brings everything up to now. Tells whether a new day has begun since the player's last donation.
bool SettleGuild(Player& player);

}  // namespace server
