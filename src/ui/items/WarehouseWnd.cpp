#include "ui/items/WarehouseWnd.h"

#include "core/NotBuiltYet.h"

namespace game {

void WarehouseWnd::Create(uint32_t defaultItemId) {
    NotBuiltYet("WarehouseWnd");
}

}  // namespace game
