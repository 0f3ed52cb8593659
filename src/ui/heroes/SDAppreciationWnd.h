/*
 * Declares a window class whose single entry point takes one hero.
 */
#pragma once

#include "core/Prelude.h"

namespace game {

class BattleUnit;

class SDAppreciationWnd {
public:
    static void Create(Ref<BattleUnit> hero);
};

}  // namespace game
