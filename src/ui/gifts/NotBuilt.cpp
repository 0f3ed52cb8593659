// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/gifts/GiftBoxWnd.h"
#include "ui/gifts/LoginGiftWnd.h"

namespace game {

void GiftBoxWnd::Create() {
    NotBuiltYet("GiftBoxWnd");
}

void LoginGiftWnd::Create(Action<> closeAction) {
    NotBuiltYet("LoginGiftWnd", closeAction);
}

Routine LoginGiftWnd::LoadWnd(Action<> closeAction) {
    co_return Create(closeAction);
}

}  // namespace game
