#pragma once

#include "core/Prelude.h"

namespace game {

class BattleUnit;

/// How much damage each hero has dealt in a battle.
class DamageInfoWnd {
public:
    static void Create(Array<Ref<BattleUnit>> units);
};

}  // namespace game
