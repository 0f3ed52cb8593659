#include "core/Tables.h"
#include "rules/items/ItemRows.h"
#include "tests/client/Gallery.h"
#include "tests/ui/Stock.h"
#include "tests/ui/events/EventSamples.h"
#include "ui/events/bingo/CostBingoWnd.h"
#include "ui/events/bingo/QuestBingoWnd.h"
#include "ui/events/monopoly/MonopolyPopups.h"
#include "ui/events/monopoly/MonopolyWnd.h"

using namespace game;

namespace {

Row<ActivityRewardGroupSetting> EventRow(uint32_t id) {
    return Tables().ActivityRewardGroups.Find(id);
}

/// Adds so many pictures to the strip, one each `seconds`.
void Film(GalleryClient& client, int frames, double seconds) {
    for (int i = 0; i < frames; ++i) client.Pass(seconds), client.Frame();
}

}  // namespace

GALLERY(CostBingoWnd, .Player = "late") {
    CostBingoWnd::Create(EventRow(7));
}

GALLERY(CostBingoWnd_NotEnough) {
    SetStock(client, 606, 0);
    CostBingoWnd::Create(EventRow(7));
}

GALLERY(QuestBingoWnd, .Player = "late") {
    QuestBingoWnd::Create(EventRow(6));
}

GALLERY(QuestBingoWnd_Quests, .Player = "late") {
    QuestBingoWnd::Create(EventRow(6));
    client.Press(Nth<TabButtonObj>(client, 1));
}

GALLERY(QuestBingoWnd_Gifts, .Player = "late") {
    QuestBingoWnd::Create(EventRow(6));
    client.Press(Nth<TabButtonObj>(client, 2));
}

GALLERY(MonopolyWnd, .Player = "late") {
    OpenBoardGame(client);
}

GALLERY(MonopolySkipWnd, .Player = "late") {
    MonopolySkipWnd::Create(Tables().Item.Find(651), 1, false, {});
}

GALLERY(MonopolyRewardWnd, .Player = "late") {
    client.Server.Change([](server::Player& player) {
        player.FindOrAdd(player.Get<M2C_LoadActivityReward>()->Datas, &ActivityRewardData::ActivityId, 5)->MonopolyCycle = 3;
    });
    client.Settle();
    MonopolyRewardWnd::Create(EventRow(5));
}

GALLERY_PAGE(BingoDraw, .Player = "late", .Size = {1280, 720}, .HasMainBar = true) {
    CostBingoWnd::Create(EventRow(7));
    client.Settle();
    client.Press("_goBtn");
    Film(client, 9, 0.2);
}

GALLERY_PAGE(BingoLine, .Player = "late", .Size = {1280, 720}, .HasMainBar = true) {
    CostBingoWnd::Create(EventRow(7));
    client.Settle();
    client.Press("_getBtn");
    Film(client, 6, 0.2);
}

GALLERY_PAGE(BoardRoll, .Player = "late", .Size = {1280, 720}, .HasMainBar = true) {
    OpenBoardGame(client);
    client.Press("_goBtn");
    Film(client, 14, 0.15);
}
