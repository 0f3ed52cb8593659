#pragma once

#include "state/heroes/HeroSortFilterData.h"

namespace game {

/// The list of the player's heroes.
class HeroSelectWnd {
public:
    /// Without a state it sorts as it did the last time.
    static void Create(const std::optional<HeroSortFilterData>& heroSortFilterData = {});
};

}  // namespace game
