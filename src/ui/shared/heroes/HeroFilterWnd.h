#pragma once

#include "state/heroes/HeroSortFilterData.h"
#include "ui/widgets/selectors/EditCopy.h"

namespace game {

/// Asks for the rarities and elements that a list of heroes is to show.
class HeroFilterWnd : public EditCopy<HeroSortFilterData> {
    COMPONENT(HeroFilterWnd)

public:
    static const WindowSetup Setup;
    /// Stores what the player confirms for this list, and then passes it to `actionBack`.
    static void Create(const HeroSortFilterData& sortData, Action<HeroSortFilterData> actionBack);
    void SetData(const HeroSortFilterData& sortData);

protected:
    HeroSortFilterData Defaults() const override;
    static Action<HeroSortFilterData> StoringFirst(Action<HeroSortFilterData> actionBack);

private:
    Handle<SceneObject> _rareTypeBtns, _elementTypeBtns;
};

}  // namespace game
