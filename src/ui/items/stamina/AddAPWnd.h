#pragma once

#include "ui/items/stamina/RefillWnd.h"

namespace game {

/// Refills AP. `notEnoughCallBack` gets the tab of the shop to which the player wants to go.
class AddAPWnd final : public RefillWnd {
    COMPONENT(AddAPWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<> callApUpdate, Action<uint32_t> notEnoughCallBack);
};

}  // namespace game
