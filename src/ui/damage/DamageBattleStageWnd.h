#pragma once

#include "core/ReturnTarget.h"

namespace game {

/// The bosses of the damage battles.
class DamageBattleStageWnd {
public:
    static void Create(Ref<ReturnTarget> back = {}, uint32_t selectId = 0);
};

}  // namespace game
