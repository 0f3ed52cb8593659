#pragma once

#include "server/Wording.h"

// What members write on their guild's board: 60 characters at most.

namespace server {

/// Suits the time of day. `choice` may be any number.
const Phrase& GuildTalk(DateTime time, uint32_t choice);
/// An answer to something that the player wrote.
const Phrase& GuildAnswer(uint32_t choice);

}  // namespace server
