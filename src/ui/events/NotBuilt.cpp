// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/events/EventBuffInfoWnd.h"
#include "ui/events/EventBuffListWnd.h"
#include "ui/events/MoraEventWnd.h"
#include "ui/events/ShareToXWnd.h"
#include "ui/events/VoteShowWnd.h"

namespace game {

void MoraEventWnd::Create(uint32_t) {
    NotBuiltYet("MoraEventWnd");
}

void VoteShowWnd::Create(Ref<BannerActivityListData>) {
    NotBuiltYet("VoteShowWnd");
}

void ShareToXWnd::Create(const Text&, const Text&, Action<> endBack) {
    NotBuiltYet("ShareToXWnd", endBack);
}

void EventBuffInfoWnd::Create(uint32_t, uint32_t, uint32_t, uint32_t, bool) {
    NotBuiltYet("EventBuffInfoWnd");
}

void EventBuffListWnd::Create(Array<uint32_t>, ArriveBeforeAfterType) {
    NotBuiltYet("EventBuffListWnd");
}

void EventBuffListWnd::Create(Row<ArriveSetting>, ArriveBeforeAfterType) {
    NotBuiltYet("EventBuffListWnd");
}

}  // namespace game
