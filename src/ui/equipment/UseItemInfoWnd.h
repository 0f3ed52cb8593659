#pragma once

#include "core/Prelude.h"

namespace game {

struct ItemSetting;

/// Tells about an item, and asks whether to use it.
class UseItemInfoWnd {
public:
    static void Create(Row<ItemSetting> itemXml, Func<int64_t()> getShowValue, bool showCount, Action<Row<ItemSetting>> onSure);
};

}  // namespace game
