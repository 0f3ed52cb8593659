#include "ui/items/stamina/AddAPWnd.h"

#include "core/Widgets.h"
#include "ui/items/stamina/Stamina.h"

namespace game {

COMPONENT_FIELDS(AddAPWnd)
const WindowSetup AddAPWnd::Setup {.Template = "Assets/Bundles/GUI/AddAPWnd/AddAPWnd"};

void AddAPWnd::Create(Action<> callApUpdate, Action<uint32_t> notEnoughCallBack) {
    if (!HasChoice(Stamina::AP)) return BuyDirectly(Stamina::AP, notEnoughCallBack);
    Open<AddAPWnd>(&Stamina::AP, callApUpdate, notEnoughCallBack);
}

}  // namespace game
