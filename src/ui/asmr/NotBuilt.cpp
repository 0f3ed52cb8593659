// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/asmr/ASMRWnd.h"

namespace game {

void ASMRWnd::Create(uint32_t) {
    NotBuiltYet("ASMRWnd");
}

}  // namespace game
