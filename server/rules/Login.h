#pragma once

#include "server/Rule.h"

namespace server {

/// What a feature does at every login and resume, before the records are sent. The result tells whether it is the day's first.
using OnLogin = Hook<struct LoggedIn, LoginResultData&>;

/// Brings the player up to date at a login or resume.
Ref<LoginResultData> Arrive(Player& player);

}  // namespace server
