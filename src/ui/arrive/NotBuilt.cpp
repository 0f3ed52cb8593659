// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/arrive/ArriveWnd.h"

namespace game {

void ArriveWnd::Create(Row<ArriveSetting>) {
    NotBuiltYet("ArriveWnd");
}

}  // namespace game
