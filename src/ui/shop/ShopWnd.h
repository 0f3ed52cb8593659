#pragma once

#include "core/NotBuiltYet.h"
#include "core/ReturnTarget.h"

namespace game {

/// The tabs of the shops.
class ShopWnd {
public:
    using CallBackWnd = ReturnTarget;

    static void Create(uint32_t defaultTabId, Ref<CallBackWnd> backWndObj = {}) { NotBuiltYet("ShopWnd"); }
    static void CreateGoItemExchange(uint32_t itemId, Ref<CallBackWnd> backWndObj = {}) { NotBuiltYet("ShopWnd"); }
};

}  // namespace game
