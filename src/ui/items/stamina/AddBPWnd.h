#pragma once

#include "ui/items/stamina/RefillWnd.h"

namespace game {

/// Refills BP. `notEnoughCallBack` gets the tab of the shop to which the player wants to go.
class AddBPWnd final : public RefillWnd {
    COMPONENT(AddBPWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<> callBpUpdate, Action<uint32_t> notEnoughCallBack);
};

}  // namespace game
