/*
 * Opens the event's stage, boss, skip, material and ranking windows for the gallery. Their rows
 * come from the tables by id, but the ranking has to be asked of the server first, since its
 * window takes the loaded answer. Two entries use the player "late", one of them to show the
 * second half.
 */
#include "core/Tables.h"
#include "protocol/Raids.h"
#include "rules/arrive/ArriveRows.h"
#include "server/GameServer.h"
#include "tests/client/Gallery.h"
#include "ui/arrive/ArriveBossSkipWnd.h"
#include "ui/arrive/ArriveBossWnd.h"
#include "ui/arrive/ArriveBrushMaterialWnd.h"
#include "ui/arrive/ArriveRankingWnd.h"
#include "ui/arrive/ArriveStageWnd.h"

using namespace game;

GALLERY(ArriveStageWnd) {
    ArriveStageWnd::Create(Tables().Arrive.Find(1));
}

GALLERY(ArriveStageWnd_SecondHalf, .Player = "late") {
    ArriveStageWnd::Create(Tables().Arrive.Find(1));
}

GALLERY(ArriveBossWnd) {
    ArriveBossWnd::Create(Tables().Arrive.Find(1), Tables().ArriveBoss.Find(1));
}

GALLERY(ArriveBossSkipWnd, .Player = "late") {
    ArriveBossSkipWnd::Create({}, Tables().ArriveBoss.Find(1));
}

GALLERY(ArriveBrushMaterialWnd) {
    ArriveBrushMaterialWnd::Create(Tables().ArriveBrushMaterial.Find(1));
}

GALLERY(ArriveRankingWnd) {
    ArriveRankingWnd::Create(Tables().Arrive.Find(3), client.Server.Ask(New<C2M_LoadRaidRanking>({.arriveId = 3})));
}

GALLERY(ArriveRankingWnd_Rewards) {
    ArriveRankingWnd::Create(Tables().Arrive.Find(3), client.Server.Ask(New<C2M_LoadRaidRanking>({.arriveId = 3})));
    // The rewards are part of the ranking window and are reached by its button.
    client.Press(GetString(TextId("EventStages.Rewards")));
}
