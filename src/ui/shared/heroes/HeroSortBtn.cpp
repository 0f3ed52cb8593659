#include "ui/shared/heroes/HeroSortBtn.h"

#include "core/Widgets.h"
#include "ui/shared/heroes/HeroSortFilterWnd.h"

namespace game {

COMPONENT_FIELDS(HeroSortBtn, _sortBtn, _sortText, _positiveTags, _filterTag)

void HeroSortBtn::Init(const HeroSortFilterData& sort, Action<> changed) {
    _sortFilterData = sort;
    _changed = std::move(changed);
    _sortBtn->Click.Add({this, [this] { HeroSortFilterWnd::Create(_sortFilterData, {this, &HeroSortBtn::SetSort}); }});
    UpdateSortObj();
}

void HeroSortBtn::SetSort(HeroSortFilterData sort) {
    _sortFilterData = sort;
    UpdateSortObj();
    _changed();
}

void HeroSortBtn::UpdateSortObj() {
    _sortText->text = GetString(static_cast<uint32_t>(_sortFilterData.SortType));
    _positiveTags[0]->Show(_sortFilterData.IsPositive);
    _positiveTags[1]->Show(!_sortFilterData.IsPositive);
    _filterTag->Show(!_sortFilterData.IsRareAll() || !_sortFilterData.IsElement_All());
}

}  // namespace game
