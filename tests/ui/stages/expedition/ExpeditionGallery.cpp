/*
 * Puts expedition windows on screen in fixed states, one entry for each picture. Entries that need
 * a run on a certain stage go through OpenMapAt, which changes the server's record before it
 * creates the map; the others hand literal arguments straight to a window's Create.
 */
#include "core/Tables.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "tests/client/Gallery.h"
#include "tests/ui/stages/expedition/ExpeditionSamples.h"
#include "ui/stages/expedition/ExpeditionSelectWnd.h"

using namespace game;

GALLERY(ExpeditionSelectWnd) {
    ExpeditionSelectWnd::Create();
}
GALLERY(ExpeditionSelectWnd_Cleared, .Player = "late") {
    ExpeditionSelectWnd::Create();
}
GALLERY(ExpeditionAlertYesNoWnd) {
    ExpeditionAlertYesNoWnd::Create(true, {}, {});
}
GALLERY(ExpeditionSkipWnd) {
    ExpeditionSkipWnd::Create(FormatString(13025, Tables().Expedition.Find(kNormalRun)->ExpeditionName), 3, true, {});
}
GALLERY(ExpeditionSelectSkipWnd) {
    ExpeditionSelectSkipWnd::Create(New<ExpeditionData>({.ExpeditionId = kEventRun, .LastSelectLog = "[1,-1,1]"}), {});
}
GALLERY(ExpeditionGiveUpTreasureWnd) {
    ExpeditionGiveUpTreasureWnd::Create(true, true, {});
}
GALLERY(ExpeditionMapWnd) {
    OpenMapAt(client, 1002);
}
GALLERY(ExpeditionMapWnd_Chest, .Player = "late") {
    OpenMapAt(client, 2003, /*isPending=*/true);
}

GALLERY(ExpeditionMapWnd_Boss) {
    OpenMapAt(client, 1009, /*isPending=*/true);
    // A pending battle brings up HPStageInfoWnd by itself while OpenMapAt lets time pass, so one
    // press of back uncovers the map.
    client.PressBack();
}

GALLERY(ExpeditionReportWnd, .Player = "late") {
    ExpeditionReportWnd::Create(
        New<ExpeditionData>(
            {.ExpeditionId = kEventRun, .ExpeditionStageId = 2009, .GetTreasureStages = "[2003]", .LastSelectLog = "[1,-1,1]"}),
        {}, true);
}

GALLERY(ExpeditionLeaveObj) {
    GData::StartRoutine(ExpeditionLeaveObj::PreloadToPlay(Tables().Expedition.Find(kEventRun)));
    client.Pass(0.6);
}
