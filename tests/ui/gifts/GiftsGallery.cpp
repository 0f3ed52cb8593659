#include "core/Widgets.h"
#include "tests/client/Gallery.h"
#include "ui/gifts/GiftBoxSortWnd.h"
#include "ui/gifts/GiftBoxWnd.h"
#include "ui/gifts/LoginGiftWnd.h"

using namespace game;

GALLERY(LoginGiftWnd) {
    LoginGiftWnd::Create();
}

GALLERY(LoginGiftWnd_Month) {
    LoginGiftWnd::Create();
    client.Press("_arrowRightBtn");
}

GALLERY(GiftBoxWnd) {
    GiftBoxWnd::Create();
}

GALLERY(GiftBoxWnd_Record) {
    GiftBoxWnd::Create();
    client.Press("_getAllBtn");
    client.PressBack();
    client.Press(GetString(TextId("Gifts.Record")));
}

GALLERY(GiftBoxSortWnd) {
    GiftBoxSortWnd::Create({}, {});
}
