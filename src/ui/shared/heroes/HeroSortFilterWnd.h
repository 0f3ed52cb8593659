#pragma once

#include "ui/shared/heroes/HeroFilterWnd.h"

namespace game {

/// Asks how a list of heroes is to be sorted and filtered. `HeroSortBtn` opens it.
class HeroSortFilterWnd final : public HeroFilterWnd {
    COMPONENT(HeroSortFilterWnd)

public:
    static const WindowSetup Setup;
    static void Create(const HeroSortFilterData& sortData, Action<HeroSortFilterData> actionBack);
    void SetData(const HeroSortFilterData& sortData);

private:
    Handle<SceneObject> _sortTypeBtns, _positives;
};

}  // namespace game
