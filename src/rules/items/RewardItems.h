#pragma once

#include "settings/Prelude.h"

namespace protocol {
struct BaseItem;
}

namespace game {

struct AwardItem {
    uint32_t ItemId = 0, Amount = 0;
};

struct DropItem {
    uint32_t ItemId = 0, Amount = 0;
    float Probability = 0;
};

/// What a monster may leave behind.
struct DropItemInfo {
    uint32_t ItemId = 0;
    float DropRate = 0;
    uint32_t Amount = 0;

    bool HaveDrop() const { return ItemId != 0 && DropRate > 0 && Amount != 0; }
};

}  // namespace game
