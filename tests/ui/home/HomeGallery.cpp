/*
 * Puts the home window, its bar and some windows around it into chosen states, one for each
 * gallery entry. Where an entry needs other data, it changes the sample player on the server and
 * settles, so that the client has the change before the window is created. Presses and passing
 * time then bring the window to the state that is wanted.
 */
#include "rules/passes/MonthlyActivityRows.h"
#include "rules/purchases/IAPRows.h"
#include "tests/client/Gallery.h"
#include "tests/ui/home/HomeSamples.h"
#include "ui/home/MainWnd.h"
#include "ui/home/events/Passes.h"
#include "ui/home/events/ShowAllEventActivityWnd.h"
#include "ui/home/offers/IAPBuyNoteWnd.h"
#include "ui/shared/banners/LogoMenuWnd.h"
#include "ui/shared/screens/VideoPlayerWnd.h"

using namespace game;

namespace {
// The scrolling text is cut at both ends.
const Array<Text> kScrolling {"Marquee/_content"};
}  // namespace

GALLERY(MainWnd, .Except = kScrolling) {
    // Has to be set before the window is created, so that it opens as it does right after a login.
    GData::Arrival.IsLoginIn = true;
    MainWnd::Create();
    client.Settle();
    client.Pass(5.2);
}
GALLERY(MainWnd_New, .Player = "new", .Except = kScrolling) {
    MainWnd::Create();
    client.Settle();
    client.Pass(5.2);
}
GALLERY(MainWnd_EverythingOn, .Except = kScrolling) {
    client.Server.Change(TurnEverythingOn);
    client.Settle();
    MainWnd::Create();
    client.Press("_lvBtn");
}
GALLERY(MainWnd_Company, .Player = "late", .Except = {kScrolling[0], "Folding/Entries"}) {
    client.Server.Change(AddDisplaySets);
    client.Settle();
    MainWnd::Create();
    // From the set with hero 10001 this leads to the set with three heroes.
    client.Press("NextSet");
    client.Press("_funUpDownBtns");
}
GALLERY(MainWnd_LongestName, .Except = kScrolling) {
    constexpr uint32_t kFestiveLiese = 10101;
    client.Server.Change([](server::Player& player) {
        player.AddHero(kFestiveLiese);
        // The assignment replaces the sets the player had, so this hero is the one on show.
        player.Get<M2C_LoadAccountExtension>()->MainWndAniSets = {New<MainWndAniSetData>({.MainBgId = 1, .HeroId = kFestiveLiese})};
    });
    client.Settle();
    GData::Arrival.IsLoginIn = true;
    MainWnd::Create();
    client.Settle();
    client.Pass(5.2);
}
GALLERY(MainWnd_Hidden) {
    MainWnd::Create();
    client.Press("_hideBtn");
    client.Press("_touchTemp");
}
GALLERY_PAGE(MainBar, .HasMainBar = true) {
    client.Show(R"(<Screen title="Home.Heroes"><Plate/></Screen>)");
}
GALLERY_PAGE(MainBar_Menu, .Player = "new", .HasMainBar = true) {
    client.Press("_menuBtn");
    client.Pass(0.2);
}
GALLERY(LogoMenuWnd) {
    client.Server.Change(TurnEverythingOn);
    client.Settle();
    LogoMenuWnd::Create({});
}
GALLERY(ShowAllEventActivityWnd) {
    client.Server.Change(TurnEverythingOn);
    client.Settle();
    ShowAllEventActivityWnd::Create(Passes::Covered(), {}, {});
}
GALLERY(IAPBuyNoteWnd) {
    // At 2.5 days the card is near enough to its end for the reminder: the tests see one at 2.9
    // days and none at 3.5.
    client.Server.Change([](server::Player& player) { AddMonthCard(player, 2.5); });
    client.Settle();
    IAPBuyNoteWnd::Create(SampleMonthCard(), {}, {});
}
GALLERY(VideoPlayerWnd, .Except = {"_videoPlayer"}) {
    VideoPlayerWnd::Create({kTestVideo, kTestVideo, kTestVideo}, {});
}
