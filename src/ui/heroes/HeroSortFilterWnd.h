#pragma once

#include "state/heroes/HeroSortFilterData.h"

namespace game {

/// Asks how a list of heroes is to be sorted and filtered.
class HeroSortFilterWnd {
public:
    static void Create(const HeroSortFilterData& sortData, Action<HeroSortFilterData> actionBack);
};

}  // namespace game
