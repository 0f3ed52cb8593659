#pragma once

#include "state/heroes/HeroSortFilterData.h"
#include "ui/widgets/selectors/EditCopy.h"

namespace game {

/// Asks for the rarities and elements that a list of heroes is to show.
class HeroFilterWnd : public EditCopy<HeroSortFilterData> {
    COMPONENT(HeroFilterWnd)

public:
    static const WindowSetup Setup;
    /// A confirmed sort is stored for its list before `actionBack` gets it.
    static void Create(const HeroSortFilterData& sortData, Action<HeroSortFilterData> actionBack);
    void SetData(const HeroSortFilterData& sortData);

protected:
    HeroSortFilterData Defaults() const override;
    static Action<HeroSortFilterData> StoringFirst(Action<HeroSortFilterData> actionBack);

private:
    Handle<SceneObject> _rareTypeBtns, _elementTypeBtns;
};

}  // namespace game
