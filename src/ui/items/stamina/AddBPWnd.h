#pragma once

#include "ui/items/stamina/RefillWnd.h"

namespace game {

/// Refills BP. `Create` takes the callbacks of `RefillWnd::SetData`.
class AddBPWnd final : public RefillWnd {
    COMPONENT(AddBPWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<> callBpUpdate, Action<uint32_t> notEnoughCallBack);
};

}  // namespace game
