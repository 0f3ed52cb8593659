/*
 * Shows the exploration windows and the animations of setting out and coming home. Windows about
 * runs under way get their records from SendOut, while the animations play real replies, which the
 * server gives when asked directly. Party supplies the heroes for both the picker and those
 * requests.
 */
#include "core/Tables.h"
#include "rules/items/ItemRows.h"
#include "state/managers/ExploreManager.h"
#include "state/managers/HeroManager.h"
#include "tests/client/Gallery.h"
#include "tests/ui/stages/explore/ExploreSamples.h"
#include "ui/shared/explores/ExplorePickers.h"
#include "ui/shared/explores/ExploreResults.h"
#include "ui/stages/explore/ExploreWnd.h"

using namespace game;

namespace {

// Needs a player with at least nine heroes, since it takes those at 0, 4 and 8.
Array<Guid> Party() {
    const auto& heroes = Service<HeroManager>().Datas();
    return {heroes[0]->UniqueId, heroes[4]->UniqueId, heroes[8]->UniqueId};
}

// The clock moves on a day between the two requests, so the single run is over when its end is
// asked for.
Ref<M2C_ExploreEnd> Homecoming(SampleClient& client) {
    client.Server.Ask(New<C2M_ExploreStart>({.ExploreId = 2, .ReservationsAmount = 1, .HeroIds = Party()}));
    client.Server.Advance(TimeSpan::Days(1));
    return client.Server.Ask(New<C2M_ExploreEnd>({.ExploreId = 2}));
}

// Stops 0.8 into the animation, so that the picture catches it while it plays.
void Play(SampleClient& client, Routine show) {
    GData::StartRoutine(std::move(show));
    client.Pass(0.8);
}

}  // namespace

GALLERY(ExploreWnd) {
    SendOut(client, 2, 2, 30);
    SendOut(client, 3, 1, 200);
    ExploreWnd::Create();
}

GALLERY(ExploreSelectHeroWnd) {
    const Array<Guid> party = Party();
    // Two of three places are filled, and the third hero of the party is reported as away. That
    // test captures nothing and calls Party again, so it doesn't depend on the local array.
    ExploreSelectHeroWnd::Create(3, HeroSortFilterData::WndUseType::HeroSelectWnd, {party[0], party[1]}, {},
                                 IExploreHelper::BonusTestOf(Tables().Explore.Find(1)),
                                 [](const Guid& hero) { return hero == Party()[2]; });
}

GALLERY(ExploreSelectAmountWnd) {
    ExploreSelectAmountWnd::Create({false, Tables().Explore.Find(1)->Name, 60}, 5, false, {});
}

GALLERY(ExploreSkipWnd) {
    SendOut(client, 2, 3, 150);
    ExploreSkipWnd::Create({Tables().Item.Find(234), Tables().Explore.Find(2), Service<ExploreManager>().GetData(2)}, 4, true, {});
}

GALLERY(ExploreResultWnd) {
    auto pages = ExploreResultWnd::ShowData::Create(Homecoming(client));
    pages.Last().XmlOpen = true;
    ExploreResultWnd::Create(pages, {}, {}, {});
}

GALLERY(ExploreShowStart) {
    Play(client, ExploreShowStart::CreateToPlay(
                     client.Server.Ask(New<C2M_ExploreStart>({.ExploreId = 1, .ReservationsAmount = 1, .HeroIds = Party()}))));
}

GALLERY(ExploreShowSuccess) {
    Play(client, ExploreShowSuccess::CreateToPlay(Homecoming(client)));
}
GALLERY(ExploreShowBigSuccess) {
    Play(client, ExploreShowBigSuccess::CreateToPlay(Homecoming(client)));
}
