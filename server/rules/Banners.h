#pragma once

#include "protocol/Banners.h"
#include "server/Rule.h"

// The banners on the list of what is on, the only way to many an event. Each feature hangs up its own and numbers them itself: no
// other may have the same `UniqueId`, and the highest `Order` comes first.

namespace server {

/// Hangs up the banner of something that is always on.
void AddBanner(Player& player, BannerActivityListData banner);
/// At a login: the same, once, for a player who has found the way around. False for one who hasn't.
bool InviteOnce(Player& player, BannerActivityListData banner);

}  // namespace server
