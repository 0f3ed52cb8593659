#pragma once

#include "core/Prelude.h"

namespace game {

/// Refills AP. `notEnoughCallBack` gets the tab of the shop to which the player wants to go.
class AddAPWnd final {
public:
    static void Create(Action<> callApUpdate, Action<uint32_t> notEnoughCallBack);
};

}  // namespace game
