// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/stages/ExpeditionMapWnd.h"
#include "ui/stages/ExpeditionSelectWnd.h"
#include "ui/stages/ExploreWnd.h"

namespace game {

void ExpeditionSelectWnd::Create() {
    NotBuiltYet("ExpeditionSelectWnd");
}

void ExpeditionMapWnd::Create(uint32_t, bool, bool, bool, Action<> errorBack) {
    NotBuiltYet("ExpeditionMapWnd", errorBack);
}

void ExpeditionMapWnd::CreateForActivityCheck(uint32_t) {
    NotBuiltYet("ExpeditionMapWnd");
}

void ExploreWnd::Create() {
    NotBuiltYet("ExploreWnd");
}

}  // namespace game
