#pragma once

#include "core/Prelude.h"

namespace game {

struct ItemSetting;

/// Tells about an item.
class ItemInfoWnd final {
public:
    static void Create(Row<ItemSetting> itemXml, Func<int64_t()> getShowValue = {}, bool showCount = true);
};

}  // namespace game
