// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/residents/ResidentWnd.h"

namespace game {

void ResidentWnd::Create() {
    NotBuiltYet("ResidentWnd");
}

}  // namespace game
