#include "ui/gifts/GiftBoxSortWnd.h"

namespace game {

COMPONENT_FIELDS(GiftBoxSortWnd, _filters, _sorts, _orders)
const WindowSetup GiftBoxSortWnd::Setup {.Template = "Assets/Bundles/GUI/GiftBox/GiftBoxSortWnd"};

void GiftBoxSortWnd::Create(const GiftBoxSortData& sortData, Action<GiftBoxSortData> callBack) {
    auto confirm = [callBack](GiftBoxSortData chosen) {
        chosen.SavePlayerPrefs();
        callBack(chosen);
    };
    Open<GiftBoxSortWnd>(Action<GiftBoxSortData>::Around(callBack, confirm), sortData);
}

void GiftBoxSortWnd::SetData(const GiftBoxSortData& sortData) {
    using enum GiftBoxFilterType;
    using enum GiftBoxSortType;
    Bind(_filters, &GiftBoxSortData::FilterType, {All, Item, Equip}, AnyOf(All));
    Bind(_sorts, &GiftBoxSortData::SortType, {CreateTime, ArticleType, ExpireTime});
    Bind(_orders, &GiftBoxSortData::IsDownOrder, {true, false});
    Edit(sortData);
}

}  // namespace game
