// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/pvp/PVPWnd.h"

namespace game {

void PVPWnd::Create(Action<Text> errorBack) {
    NotBuiltYet("PVPWnd");
    errorBack("");
}

void PVPWnd::Create(PVPBattleType, Action<Text> errorBack) {
    Create(errorBack);
}

void PVPWnd::Create(Ref<BattleEndPVPInfo>, uint32_t, Action<Text> errorBack) {
    Create(errorBack);
}

}  // namespace game
