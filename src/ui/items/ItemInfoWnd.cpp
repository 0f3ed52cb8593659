#include "ui/items/ItemInfoWnd.h"

#include "core/NotBuiltYet.h"

namespace game {

void ItemInfoWnd::Create(Row<ItemSetting> itemXml, Func<int64_t()> getShowValue, bool showCount) {
    NotBuiltYet("ItemInfoWnd");
}

}  // namespace game
