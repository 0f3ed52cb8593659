#pragma once

#include "state/heroes/HeroSortFilterData.h"

namespace game {

/// Asks for the rarities and elements that a list of heroes is to show.
class HeroFilterWnd {
public:
    static void Create(const HeroSortFilterData& sortData, Action<HeroSortFilterData> actionBack);
};

}  // namespace game
