#include "core/prefs/PlayerPrefsManager.h"
#include "tests/client/Gallery.h"
#include "tests/ui/home/display/Stored.h"
#include "ui/home/MainWnd.h"
#include "ui/home/display/DisplayCards.h"
#include "ui/home/display/MainWndAniSetEditSelectHeroWnd.h"
#include "ui/home/display/MainWndAniSetEditShowWnd.h"
#include "ui/home/display/MainWndAniSetHcgWnd.h"

using namespace game;

GALLERY(MainWndAniSetWnd, .Player = "late") {
    MainWndAniSetWnd::Create({}, {});
    client.Press(client.Shown<MainWndAniSetWnd>()->Object().AllBelow<MainWndAniSetObj>()[1]);
}
GALLERY(MainWndAniSetWnd_Empty, .Player = "new") {
    MainWndAniSetWnd::Create({}, {});
}
GALLERY(MainWndAniSetWnd_Backgrounds) {
    StoreSets(client, {{.MainBgId = 2, .HeroId = 10002}});
    MainWndAniSetWnd::Create({}, {});
    client.Press("BackgroundTab");
}
GALLERY(MainWndAniSetEditShowWnd) {
    MainWndAniSetEditShowWnd::Create(
        New<MainWndAniSetData>(
            {.HeroId = 10002, .AniSetType = MainAniSetType::Skeleton, .HeroSets = {Slot(2, 10001, -300, 0.8f), Slot(3, 10005, 300, 0.8f)}}),
        {});
}
GALLERY(MainWndAniSetEditSelectHeroWnd, .Player = "late") {
    MainWndAniSetEditSelectHeroWnd::Create(New<MainWndAniSetData>({.HeroId = 10002, .HeroSets = {Slot(1, 10002), Slot(2, 10005)}}), 2, {});
}
GALLERY(MainWndAniSetHcgWnd) {
    MountNeutralCgs();
    MainWndAniSetHcgWnd::Create("Pond", 1, {}, {});
    client.Pass(1);
}
GALLERY(MainWnd_Arranged, .Player = "late", .Except = {"Marquee"}) {
    PlayerPrefsManager::MainWndAniSetIndex.Set(1);
    MainWnd::Create();
}
