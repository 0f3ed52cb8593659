#pragma once

#include "core/Prelude.h"
#include "engine/Event.h"

namespace game {

struct QuestSetting;

/// The player's quests.
class QuestManager {
public:
    /// Quests that have just been completed and that the player is told of.
    Event<const Array<Row<QuestSetting>>&> ShowCompleteCal;
};

}  // namespace game
