#pragma once

#include "core/Prelude.h"

namespace game {

struct QuestSetting;

/// What the player holds or has reached now of that which a quest asks for; 0 for the quests that only the server can count.
int32_t StandingValue(const QuestSetting& quest, DateTime utcNow, TimeSpan refreshTimeSpan);

}  // namespace game
