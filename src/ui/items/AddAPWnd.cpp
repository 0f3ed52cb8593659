#include "ui/items/AddAPWnd.h"

#include "core/NotBuiltYet.h"

namespace game {

void AddAPWnd::Create(Action<> callApUpdate, Action<uint32_t> notEnoughCallBack) {
    NotBuiltYet("AddAPWnd");
}

}  // namespace game
