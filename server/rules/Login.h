#pragma once

#include "server/Rule.h"

namespace server {

/// What a feature does at every login and resume, before the records are sent. The result tells whether it is the day's first.
using OnLogin = Hook<LoginResultData&>;

/// All that a login does to the player.
Ref<LoginResultData> Arrive(Player& player);

}  // namespace server
