#pragma once

#include "core/ReturnTarget.h"

namespace game {

/// The shop.
class ShopWnd final {
public:
    using CallBackWnd = ReturnTarget;

    static void Create(uint32_t defaultTabId);
    static void Create(uint32_t defaultTabId, Ref<CallBackWnd> backWndObj);
};

}  // namespace game
