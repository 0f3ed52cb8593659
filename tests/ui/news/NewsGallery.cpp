#include "state/managers/BannerManager.h"
#include "tests/client/Gallery.h"
#include "ui/news/ActivityListWnd.h"
#include "ui/news/AnnouncementContentWnd.h"
#include "ui/news/AnnouncementWnd.h"
#include "ui/news/GetApWnd.h"

using namespace game;

GALLERY(AnnouncementWnd, .Player = "late") {
    AnnouncementWnd::Create(0);
}
GALLERY(AnnouncementContentWnd) {
    AnnouncementContentWnd::Create(Service<BannerManager>().AnnouncementDatas()[1]);
}

GALLERY(ActivityListWnd, .Player = "late") {
    ActivityListWnd::Create(0, {}, false);
}
GALLERY(ActivityListWnd_Products, .Player = "late") {
    ActivityListWnd::Create(101, {}, false);
}
GALLERY(ActivityListWnd_Questionnaire, .Player = "late") {
    ActivityListWnd::Create(102, {}, false);
}

GALLERY(GetApWnd) {
    client.Engine.Advance(0, 6.5 * 3600);
    GetApWnd::Create();
    client.Press("_scroller/0/_getBtn");
    client.PressBack();
}
GALLERY(GetAPResultWnd) {
    GetAPResultWnd::Create(42, 72);
}
