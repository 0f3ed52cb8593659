#include "ui/shop/ShopWnd.h"

#include "core/NotBuiltYet.h"

namespace game {

void ShopWnd::Create(uint32_t defaultTabId) {
    NotBuiltYet("ShopWnd");
}

void ShopWnd::Create(uint32_t defaultTabId, Ref<CallBackWnd> backWndObj) {
    NotBuiltYet("ShopWnd");
}

}  // namespace game
