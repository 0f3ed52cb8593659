#pragma once

#include "ui/items/stamina/RefillWnd.h"

namespace game {

/// Refills AP. `Create` takes the callbacks of `RefillWnd::SetData`.
class AddAPWnd final : public RefillWnd {
    COMPONENT(AddAPWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<> callApUpdate, Action<uint32_t> notEnoughCallBack);
};

}  // namespace game
