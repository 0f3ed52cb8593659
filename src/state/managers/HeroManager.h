#pragma once

#include "core/Prelude.h"
#include "protocol/records/Heroes.h"

namespace game {

/// The heroes that the player owns.
class HeroManager {
public:
    Array<Ref<HeroData>> Heroes;

    /// The first one of that kind; null when there is none.
    Ref<HeroData> GetHero(uint32_t heroId) const;
};

}  // namespace game
