#pragma once

#include "core/Prelude.h"

namespace game {

/// Tells about a hero, also one that the player lacks.
class HeroInfoWnd {
public:
    static void Create(uint32_t heroId);
};

}  // namespace game
