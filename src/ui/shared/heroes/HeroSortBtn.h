#pragma once

#include "engine/scene/Component.h"
#include "state/heroes/HeroSortFilterData.h"

namespace game {

/// The button over a list of heroes that tells how it is sorted and whether it is filtered. It opens `HeroSortFilterWnd`.
class HeroSortBtn final : public Component {
    COMPONENT(HeroSortBtn)

public:
    /// `changed` runs when the player has confirmed a sort.
    void Init(const HeroSortFilterData& sort, Action<> changed);
    const HeroSortFilterData& Sort() const { return _sortFilterData; }
    /// Shows this sort and runs `changed`. It does not store the sort.
    void SetSort(HeroSortFilterData sort);

private:
    Handle<Button> _sortBtn;
    Handle<Label> _sortText;
    Array<Handle<SceneObject>> _positiveTags;  // ascending, descending
    Handle<SceneObject> _filterTag;
    HeroSortFilterData _sortFilterData;
    Action<> _changed;

    void UpdateSortObj();
};

}  // namespace game
