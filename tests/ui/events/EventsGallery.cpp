#include "core/Tables.h"
#include "tests/client/Gallery.h"
#include "tests/ui/events/EventSamples.h"

using namespace game;

GALLERY(DrawAwardWnd, .Player = "late") {
    OpenRaffle(client);
}

GALLERY(DrawItemResult, .Player = "late", .HasMainBar = true) {
    OpenRaffle(client);
    client.Press("drawBtn_Ten/_btn");
    client.Pass(3);
}

GALLERY(PokeAwardWnd, .Player = "late") {
    PokeAwardWnd::Create(kPokeEvent);
    client.Press(Nth<PokeAwardBoxObj>(client, 5));
    client.Pass(3);
    client.PressBack();
}

GALLERY(IntegralAwardWnd, .Player = "late") {
    IntegralAwardWnd::Create(kPointsEvent);
}

GALLERY(FlopCardAwardWnd, .Player = "late") {
    SetBoard(client, kFlipEvent, "[[1,2,3,4,5,6,7,8,8,7,6,5,4,3,2,1],[1,0,1,0,1,0,0,1,1,0,0,0,0,1,0,1],[11]]");
    FlopCardAwardWnd::Create(kFlipEvent);
}

GALLERY(FlopCardAwardWnd_NotDealt) {
    client.Server.Reply<C2M_ActivityRewardFlopCardStart>({});
    FlopCardAwardWnd::Create(kFlipEvent);
}

GALLERY(FlopCardAwardInfoWnd) {
    FlopCardAwardInfoWnd::Create(Tables().ActivityRewardGroups.Find(kFlipEvent));
}

GALLERY(FlopCardAwardExchangeWnd, .Player = "late") {
    FlopCardAwardExchangeWnd::Create(605, 3, false, {});
}

GALLERY(GuessingAwardWnd, .Player = "late") {
    SetBoard(client, kGuessEvent, "[[11,12,13,14,15],[0,1,0,0,0],[2,3]]");
    GuessingAwardWnd::Create(kGuessEvent);
}

GALLERY(GuessingAwardSelectAlert, .Player = "late", .HasMainBar = true) {
    GuessingAwardWnd::Create(kGuessEvent);
    client.Press(Nth<GuessingObj>(client, 0));
}

GALLERY(CollectCardAwardWnd, .Player = "late") {
    SetBoard(client, kAlbumEvent, "[[1],[3,1,0]]");
    CollectCardAwardWnd::Create(kAlbumEvent);
}

GALLERY(CollectCardAwardTip, .Player = "late", .HasMainBar = true) {
    CollectCardAwardWnd::Create(kAlbumEvent);
    client.Press(Nth<CollectCardObj>(client, 0));
}

GALLERY(CumulativeStoreAwardWnd, .Player = "late") {
    CumulativeStoreAwardWnd::Create(kTopUpEvent);
}
