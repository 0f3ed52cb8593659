#pragma once

#include "core/Prelude.h"

namespace game {

/// Other players' calls for help, and the rewards of past raids.
class RaidRescueWnd {
public:
    enum class TabType : uint8_t { PermanentHelpList, EventHelpList, NotGetReward, GotReward };

    static void Create(std::optional<TabType> tabType = {});
    /// For `ReturnTo`. It opens over the boss's window.
    static void OpenAfterBattle(uint32_t bossId);
};

}  // namespace game
