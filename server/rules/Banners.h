#pragma once

#include "protocol/Banners.h"
#include "server/Rule.h"

// The banners on the list of events. To many an event they are the only way. Each feature adds its own, with a `UniqueId` that no other
// banner has. The highest `Order` comes first.

namespace server {

/// Adds a banner for something that is always open.
void AddBanner(Player& player, BannerActivityListData banner);
/// What a feature does at every login and resume, and whenever the player reaches a new level: `const OnInvite onInvite {OpenTheStalls};`
using OnInvite = Hook<struct Invitation>;
/// In an `OnInvite`: adds a banner for something that is always open, unless the player has it already. False for players below level 10
/// and for events that the tables no longer have, which get none.
bool InviteOnce(Player& player, BannerActivityListData banner);

}  // namespace server
