#include "ui/shared/heroes/HeroFilterWnd.h"

namespace game {

COMPONENT_FIELDS(HeroFilterWnd, _rareTypeBtns, _elementTypeBtns)
const WindowSetup HeroFilterWnd::Setup {.Template = "Assets/Bundles/GUI/HeroSortFilterWnd/HeroFilterWnd"};

void HeroFilterWnd::Create(const HeroSortFilterData& sortData, Action<HeroSortFilterData> actionBack) {
    Open<HeroFilterWnd>(StoringFirst(std::move(actionBack)), sortData);
}

Action<HeroSortFilterData> HeroFilterWnd::StoringFirst(Action<HeroSortFilterData> actionBack) {
    return Action<HeroSortFilterData>::Around(actionBack, [actionBack](HeroSortFilterData sort) {
        sort.SavePlayerPrefs();
        actionBack(sort);
    });
}

void HeroFilterWnd::SetData(const HeroSortFilterData& sortData) {
    using Sort = HeroSortFilterData;
    BindSwitches(_rareTypeBtns, {&Sort::IsRare_R, &Sort::IsRare_SR, &Sort::IsRare_SSR}, Emptied::KeepsLast);
    BindSwitches(_elementTypeBtns,
                 {&Sort::IsElement_Fire, &Sort::IsElement_Water, &Sort::IsElement_Wood, &Sort::IsIsElement_Chaos, &Sort::IsIsElement_Light,
                  &Sort::IsIsElement_Dark},
                 Emptied::KeepsLast);
    Edit(sortData);
}

HeroSortFilterData HeroFilterWnd::Defaults() const {
    HeroSortFilterData sort = Copy();
    sort.Reset();
    return sort;
}

}  // namespace game
