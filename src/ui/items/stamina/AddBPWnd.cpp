#include "ui/items/stamina/AddBPWnd.h"

#include "core/Widgets.h"
#include "ui/items/stamina/Stamina.h"

namespace game {

COMPONENT_FIELDS(AddBPWnd)
const WindowSetup AddBPWnd::Setup {.Template = "Assets/Bundles/GUI/AddBPWnd/AddBPWnd"};

void AddBPWnd::Create(Action<> callBpUpdate, Action<uint32_t> notEnoughCallBack) {
    if (!HasChoice(Stamina::BP)) return BuyDirectly(Stamina::BP, notEnoughCallBack);
    Open<AddBPWnd>(&Stamina::BP, callBpUpdate, notEnoughCallBack);
}

}  // namespace game
