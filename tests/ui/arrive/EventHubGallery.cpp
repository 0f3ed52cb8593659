/*
 * Opens the event hub, its story list and its book on rows of the event table, for the default
 * player or for "late", who has got further.
 */
#include "core/Widgets.h"
#include "rules/arrive/ArriveRows.h"
#include "tests/client/Gallery.h"
#include "ui/arrive/ArriveBookWnd.h"
#include "ui/arrive/ArriveStoryWnd.h"
#include "ui/arrive/ArriveWnd.h"

using namespace game;

static Row<ArriveSetting> TheEvent(uint32_t id) {
    return Tables().Arrive.Find(id);
}

GALLERY(ArriveWnd) {
    ArriveWnd::Create(TheEvent(1));
}

GALLERY(ArriveWnd_Linked, .Player = "late") {
    ArriveWnd::Create(TheEvent(7));
}

GALLERY(ArriveWnd_Raid, .Player = "late") {
    ArriveWnd::Create(TheEvent(3));
}

GALLERY(ArriveWnd_Trial, .Player = "late") {
    ArriveWnd::Create(TheEvent(2));
}

GALLERY(ArriveStoryWnd) {
    ArriveStoryWnd::Create(TheEvent(1), {});
}

GALLERY(ArriveStoryWnd_Started, .Player = "late") {
    ArriveStoryWnd::Create(TheEvent(1), {});
}

GALLERY(ArriveBookWnd) {
    ArriveBookWnd::Create(TheEvent(1), {}, nullptr);
}

// This book is opened from the hub instead of being created directly. The hub has to settle before
// its button can be pressed.
GALLERY(ArriveBookWnd_Full, .Player = "late") {
    ArriveWnd::Create(TheEvent(7));
    client.Settle();
    client.Press(GetString(TextId("EventHub.Book")));
}
