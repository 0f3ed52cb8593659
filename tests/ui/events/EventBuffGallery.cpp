#include "core/Tables.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/draw/DrawCardRows.h"
#include "tests/client/Gallery.h"
#include "ui/events/EventBuffInfoWnd.h"
#include "ui/events/EventBuffListWnd.h"
#include "ui/events/ShareToXWnd.h"

using namespace game;

GALLERY(EventBuffListWnd) {
    EventBuffListWnd::Create(Tables().Arrive.Find(1), ArriveBeforeAfterType::前半);
}

GALLERY(EventBuffListWnd_Heroes) {
    EventBuffListWnd::Create(Array<uint32_t> {10001, 10003, 10018}, ArriveBeforeAfterType::前半);
}

GALLERY(EventBuffInfoWnd) {
    EventBuffInfoWnd::Create(10018, 9000001, 0, 0, true);
}

GALLERY(ShareToXWnd) {
    const Row<DrawTurntableSetting> wheel = Tables().DrawTurntable.Find(1006u);
    ShareToXWnd::Create(wheel->TurntableShows.First(), wheel->TurntableShowSmalls.First(), {});
}
GALLERY(ShareToXWnd_HandGame) {
    ShareToXWnd::Create(GetString(31032), "猜拳分享", {});
}
