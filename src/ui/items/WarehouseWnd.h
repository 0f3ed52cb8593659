#pragma once

#include "core/Prelude.h"

namespace game {

/// The player's items and equipment.
class WarehouseWnd final {
public:
    static void Create(uint32_t defaultItemId);
};

}  // namespace game
