#pragma once

#include "server/people/Guilds.h"

// The daily life of the player's guild, as of now: what its members have donated, where they sit, and what they have said.

namespace server {

/// In money, by a member or the player.
int64_t DonatedToday(Player& player, const Guid& who);
int64_t DonatedYesterday(Player& player, const Guid& who);
/// By all members since the guild was founded, up to and with yesterday.
int64_t DonatedBefore(Player& player, const Guid& guildId);
/// How good the rewards for yesterday's donations are, from 1 to 4; 0 when nobody donated.
uint32_t DonationStep(Player& player, const Guid& guildId);
/// What somebody gets for a donation of yesterday; null without one.
Row<ActivityRewardListSetting> DonationReward(Player& player, const Guid& who, uint32_t step);

/// The guild with its sums of today.
Ref<GuildClient> ShowGuildToday(Player& player, const Guid& guildId);
/// With their donations and rewards, the leader first; after them those who asked to join or were invited.
Array<Ref<GuildMemberClient>> ShowMembers(Player& player, const Guid& guildId);

/// Who sits where today.
Array<Ref<GuildCheckInData>> CheckInsOf(Player& player, const Guid& guildId);
/// Today's lucky seats. The more the guild has donated, the more there are.
Array<int32_t> LuckySeatsOf(Player& player, const Guid& guildId);

/// The latest messages, the oldest first.
Array<Ref<GuildMsgData>> MessagesOf(Player& player, const Guid& guildId);

}  // namespace server
