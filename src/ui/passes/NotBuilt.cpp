// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/passes/NewReturnCallWnd.h"

namespace game {

void NewReturnCallWnd::Load(uint32_t, Action<>) {
    NotBuiltYet("NewReturnCallWnd");
}

}  // namespace game
