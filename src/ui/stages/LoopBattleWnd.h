#pragma once

#include "core/Prelude.h"

namespace game {

/// Asks how often a battle is to be repeated.
class LoopBattleWnd {
public:
    enum class CostType : uint8_t { AP, Item };

    static void Create(CostType type, uint32_t costItemId, const Text& content, int32_t onceCostAmount, int32_t maxTimes, bool useMax,
                       Action<int32_t> backAction);
};

}  // namespace game
