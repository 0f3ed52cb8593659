// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/passes/NoviceSprintWnd.h"
#include "ui/passes/VeteranReturnsWnd.h"

namespace game {

void NoviceSprintWnd::Create(Action<>) {
    NotBuiltYet("NoviceSprintWnd");
}

void VeteranReturnsWnd::Create(Action<>) {
    NotBuiltYet("VeteranReturnsWnd");
}

}  // namespace game
