#include "core/Widgets.h"
#include "rules/arrive/ArriveRows.h"
#include "tests/client/Gallery.h"
#include "ui/arrive/ArriveBookWnd.h"
#include "ui/arrive/ArriveStoryWnd.h"
#include "ui/arrive/ArriveWnd.h"

using namespace game;

static Row<ArriveSetting> Event(uint32_t id) {
    return Tables().Arrive.Find(id);
}

GALLERY(ArriveWnd) {
    ArriveWnd::Create(Event(1));
}

GALLERY(ArriveWnd_Linked, .Player = "late") {
    ArriveWnd::Create(Event(7));
}

GALLERY(ArriveWnd_Raid, .Player = "late") {
    ArriveWnd::Create(Event(3));
}

GALLERY(ArriveWnd_Trial, .Player = "late") {
    ArriveWnd::Create(Event(2));
}

GALLERY(ArriveStoryWnd) {
    ArriveStoryWnd::Create(Event(1), {});
}

GALLERY(ArriveStoryWnd_Started, .Player = "late") {
    ArriveStoryWnd::Create(Event(1), {});
}

GALLERY(ArriveBookWnd) {
    ArriveBookWnd::Create(Event(1), {}, nullptr);
}

GALLERY(ArriveBookWnd_Full, .Player = "late") {
    ArriveWnd::Create(Event(7));
    client.Settle();
    client.Press(GetString(TextId("EventHub.Book")));
}
