#pragma once

#include "core/Prelude.h"
#include "libs/utilities/Guid.h"

namespace game {

/// Celebrates a hero that has reached the highest rank.
class UnlockHeroSkeletonShow {
public:
    static void Create(Guid heroId, uint32_t heroBookId);
};

}  // namespace game
