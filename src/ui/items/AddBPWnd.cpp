#include "ui/items/AddBPWnd.h"

#include "core/NotBuiltYet.h"

namespace game {

void AddBPWnd::Create(Action<> callBpUpdate, Action<uint32_t> notEnoughCallBack) {
    NotBuiltYet("AddBPWnd");
}

}  // namespace game
