#include "ui/shared/heroes/HeroSortFilterWnd.h"

namespace game {

COMPONENT_FIELDS(HeroSortFilterWnd, _sortTypeBtns, _positives)
const WindowSetup HeroSortFilterWnd::Setup {.Template = "Assets/Bundles/GUI/HeroSortFilterWnd/HeroSortFilterWnd"};

void HeroSortFilterWnd::Create(const HeroSortFilterData& sortData, Action<HeroSortFilterData> actionBack) {
    Open<HeroSortFilterWnd>(StoringFirst(std::move(actionBack)), sortData);
}

void HeroSortFilterWnd::SetData(const HeroSortFilterData& sortData) {
    using enum HeroSortType;
    Bind(_sortTypeBtns, &HeroSortFilterData::SortType, {Level, BattlePower, Rare, Rank, Element, Favorability, Hp, Atk, GetTime, HeroBook});
    Bind(_positives, &HeroSortFilterData::IsPositive, {false, true});
    HeroFilterWnd::SetData(sortData);
}

}  // namespace game
