#pragma once

#include "core/Prelude.h"

namespace game {

/// The player's quests and achievements.
class QuestWnd {
public:
    /// On the daily ones.
    static void Create();
};

}  // namespace game
