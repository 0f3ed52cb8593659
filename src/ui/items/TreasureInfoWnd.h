#pragma once

#include "core/Prelude.h"

namespace game {

struct ItemSetting;

/// Lists what a treasure holds.
class TreasureInfoWnd final {
public:
    static void Create(Row<ItemSetting> itemXml);
    static void Create(const Text& content, uint32_t treasureId);
};

}  // namespace game
