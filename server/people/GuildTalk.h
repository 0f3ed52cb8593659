#pragma once

#include "server/Wording.h"

// What members write on their guild's board: 60 characters at most.

namespace server {

/// Fits the hour.
const Phrase& GuildTalk(DateTime time, uint32_t choice);
/// To something that the player wrote.
const Phrase& GuildAnswer(uint32_t choice);

}  // namespace server
