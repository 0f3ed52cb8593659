#include "ui/shared/items/HeldItems.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "settings/RowSearch.h"
#include "settings/Settings.h"
#include "state/managers/ItemManager.h"
#include "ui/widgets/info/ItemInfoBlock.h"

namespace game {

/// Lower numbers come first: items to use, and of each kind those that expire.
static int GetItemSortId(const HeldItem& item) {
    static constexpr std::array kFirst {ItemFeature::SelectTeasure, ItemFeature::AP, ItemFeature::BP};
    const auto kind = std::ranges::find(kFirst, item.Xml->ItemFeature) - kFirst.begin();
    return 2 * static_cast<int>(kind) + (item.IsDated() ? 0 : 1);
}

DateTime HeldItem::End() const {
    return ItemEnd(*Xml, Data->HoldStartTime);
}

Array<HeldItem> UsableItems() {
    const DateTime now = GData::ServerTime();
    Array<HeldItem> items = Empty;
    for (const Ref<ItemData>& stack : Service<ItemManager>().Datas()) {
        Row<ItemSetting> xml;
        const uint32_t usable = ItemManager::GetItemAmount(stack, now, xml);  // also sets `xml`
        if (usable != 0) items.Add({stack, xml});
    }
    return items;
}

Array<HeldItem> ItemsEndingSoon() {
    const DateTime next = NextReset(Period::Daily, GData::ServerTime(), ResetTime());
    Array<HeldItem> items = UsableItems();
    items.RemoveIf([next](const HeldItem& item) { return item.End() <= next.AddDays(-1) || item.End() > next.AddDays(1); });
    return items;
}

Array<HeldItem> RefillItems(ItemFeature feature) {
    Array<HeldItem> items = UsableItems();
    items.RemoveIf([feature](const HeldItem& item) { return item.Xml->ItemFeature != feature; });
    std::ranges::stable_sort(items, {}, [](const HeldItem& item) { return std::pair(item.End().Ticks, item.Xml->Id); });
    return items;
}

Array<HeldItem> WarehouseItems(bool nurtured) {
    Array<HeldItem> items = UsableItems();
    items.RemoveIf([nurtured](const HeldItem& item) { return !item.Xml->IsShow() || IsNurturedItem(item.Xml->ItemType) != nurtured; });
    std::ranges::stable_sort(items, {}, [](const HeldItem& item) { return std::pair(GetItemSortId(item), item.Xml->Id); });
    return items;
}

bool IsNurturedItem(ItemType itemType) {
    return itemType >= ItemType::HeroExp && itemType <= ItemType::HeroFavorability;
}

Array<Row<ItemSetting>> ItemsWith(ItemFeature feature) {
    return SortedById(RowsWhere(Tables().Item, [feature](Row<ItemSetting> item) { return item->ItemFeature == feature; }));
}

Row<ItemSetting> FirstItemWith(ItemFeature feature) {
    return FirstRowWhere(Tables().Item, [feature](Row<ItemSetting> item) { return item->ItemFeature == feature; });
}

}  // namespace game
