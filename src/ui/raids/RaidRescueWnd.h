#pragma once

#include "core/Prelude.h"

namespace game {

/// Other players' calls for help, and the rewards of past raids.
class RaidRescueWnd {
public:
    enum class TabType : uint8_t { PermanentHelpList, EventHelpList, NotGetReward, GotReward };

    static void Create(std::optional<TabType> tabType = {});
};

}  // namespace game
