#include "core/Tables.h"
#include "state/managers/StageManager.h"
#include "tests/client/Gallery.h"
#include "tests/ui/home/HomeSamples.h"
#include "tests/ui/stages/HubSamples.h"
#include "ui/stages/FastPass.h"
#include "ui/stages/LoopBattleWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/stages/StageChallengeAPWnd.h"
#include "ui/stages/StageChallengeWnd.h"
#include "ui/stages/StageInfoWnd.h"
#include "ui/stages/StageMapWnd.h"
#include "ui/widgets/icons/SuperIcon.h"

using namespace game;

namespace {

void OpenMapAt(SampleClient& client, uint32_t stageId) {
    Service<StageManager>().StageMapOpen.SetSelect(Stage(stageId));
    StageMapWnd::Create();
    client.Pass(1);
}

}  // namespace

GALLERY(StageAreaWnd) {
    StageAreaWnd::Create();
}

GALLERY(StageAreaWnd_Late, .Player = "late") {
    client.Server.Change(TurnEverythingOn);
    client.Settle();
    OpenRelay(GData::ServerTime().AddHours(60));
    JoinGuild(500);
    StageAreaWnd::Create();
}

// The points beyond the edge are reached by dragging.
GALLERY(StageMapWnd, .Except = {"_pointTrans"}) {
    OpenMapAt(client, 10204);
}

GALLERY(StageMapWnd_Night, .Player = "late", .Except = {"_pointTrans"}) {
    OpenMapAt(client, 20106);
}

GALLERY(StageMapWnd_Tower, .Player = "late", .Except = {"_pointTrans"}) {
    OpenMapAt(client, 30304);
}

GALLERY(StageMapChangeChapterWnd, .Player = "late") {
    StageMapChangeChapterWnd::Create(2, StageDegreeType::Normal, {});
}

GALLERY(UnlockNewDifficultyLevelShow) {
    UnlockNewDifficultyLevelShow::Create(StageDegreeType::Hard);
    client.Pass(1);
}

GALLERY(StageInfoWnd) {
    StageInfoWnd::Create(Stage(10108), {211}, {}, {});
}

GALLERY(StageInfoWnd_NotWon) {
    client.Server.Change(TurnEverythingOn);
    client.Settle();
    StageInfoWnd::Create(Stage(10205), {}, {});
    client.Click<StageInfoWnd>("_teamRightBtn");
}

GALLERY(StageSkipWnd) {
    StageSkipWnd::Create(Stage(10108), 7, 5, true, {});
}

GALLERY(StageSkipShow) {
    StageSkipShow::CreateToPlay(Stage(10202), 1, 3, {});
    client.Pass(0.7);
}

GALLERY(StageSkipShow_Many) {
    StageSkipShow::CreateToPlay(Stage(10108), 1, 30, {});
    client.Pass(0.9);
}

GALLERY(StageSkipResultWnd) {
    StageSkipResultWnd::Create({SuperIcon::CreateData(Stage(10108)->DropItems), 350, 99, 0, 70}, {});
}

GALLERY(LoopBattleWnd) {
    LoopBattleWnd::Create(LoopBattleWnd::CostType::AP, 0, "1-8", 7, 5, true, {});
}

GALLERY(StageChallengeWnd) {
    StageChallengeWnd::Create();
    client.Click<StageChallengeWnd>("_showLockBtn");
}

GALLERY(StageChallengeWnd_AllWon, .Player = "late") {
    client.Server.Change(TurnEverythingOn);
    client.Settle();
    StageChallengeWnd::Create();
}

GALLERY(StageChallengeAPWnd) {
    StageChallengeAPWnd::Create();
}

GALLERY(StageChallengeTimesWnd) {
    StageChallengeTimesWnd::Create(Tables().StageArea.Find(103), {});
}
