#pragma once

#include "core/Prelude.h"
#include "protocol/records/Login.h"

namespace game {

/// The player's account.
class Character {
public:
    Guid AccountId;     // empty before the login
    Text Account = "";  // as the publisher's platform names it
    ClientLoginPlatform Platform {};
    Guid LoginCheckKey;  // from the login; resuming the session takes it
};

}  // namespace game
