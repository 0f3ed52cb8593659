#pragma once

#include "core/Prelude.h"

namespace game {

/// Refills BP. `notEnoughCallBack` gets the tab of the shop to which the player wants to go.
class AddBPWnd final {
public:
    static void Create(Action<> callBpUpdate, Action<uint32_t> notEnoughCallBack);
};

}  // namespace game
