// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/events/MoraEventWnd.h"
#include "ui/events/VoteShowWnd.h"

namespace game {

void MoraEventWnd::Create(uint32_t) {
    NotBuiltYet("MoraEventWnd");
}

void VoteShowWnd::Create(Ref<BannerActivityListData>) {
    NotBuiltYet("VoteShowWnd");
}

}  // namespace game
