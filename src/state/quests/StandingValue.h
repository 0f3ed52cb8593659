#pragma once

#include "core/Prelude.h"

namespace game {

struct QuestSetting;

/// How much the player has now of what a quest asks for. 0 for quests that only the server can count.
int32_t StandingValue(const QuestSetting& quest, DateTime utcNow, TimeSpan refreshTimeSpan);

}  // namespace game
