#include "core/Tables.h"
#include "rules/temples/TempleRows.h"
#include "rules/towers/TowerRows.h"
#include "tests/client/Gallery.h"
#include "tests/ui/stages/Climbers.h"
#include "ui/stages/temple/TemplePopups.h"
#include "ui/stages/temple/TempleWnd.h"
#include "ui/stages/tower/TowerPopups.h"
#include "ui/stages/tower/TowerStageWnd.h"
#include "ui/widgets/icons/SuperIcon.h"

using namespace game;

namespace {

void OpenTowerAfterADefeat(SampleClient& client) {
    client.Server.Change([](server::Player& player) {
        MakeTowerTeam(player, TowerTeamData::NormalTeam, 5, {400, 0, 900});
        MakeTowerTeam(player, TowerTeamData::ExTeam, 12);
        WoundMonster(player, 200);
    });
    client.Settle();
    TowerStageWnd::Create();
    client.Settle();
}

void OpenLookout(SampleClient& client) {
    PassToFriday(client);
    TowerStageWnd::Create(kLookout);
    client.Settle();
}

}  // namespace

GALLERY(TowerStageWnd) {
    OpenTowerAfterADefeat(client);
}
GALLERY(TowerStageWnd_Ex, .Player = "late") {
    TowerStageWnd::CreateWithTowerStage(kFirstExFloor);
}
GALLERY(TowerStageWnd_Event) {
    OpenLookout(client);
    client.Press("_sureBtn");
}
GALLERY(TowerDailyAwardWnd) {
    TowerDailyAwardWnd::Create(4, SuperIcon::CreateData(Array<DropItem> {{101, 2000}, {242, 4}}));
}
GALLERY(TowerRewardWnd) {
    TowerRewardWnd::Create(kLookout);
}
GALLERY(UnlockExBossShow, .Player = "late") {
    TowerStageWnd::CreateWithTowerStage(kFourthFloor);
    client.Pass(3);
}
GALLERY(HPStageInfoWnd) {
    OpenTowerAfterADefeat(client);
    client.Press("_openStageBtn");
}
GALLERY(HPStageInfoWnd_Ex, .Player = "late") {
    OpenTowerAfterADefeat(client);
    client.Press("_exBtn");
    client.Press("_openStageBtn");
}
GALLERY(HPEnemyInfoWnd, .Player = "late") {
    OpenTowerAfterADefeat(client);
    client.Press("_emenyInfoBtn");
}

GALLERY(TempleWnd, .Player = "late") {
    TempleWnd::Create(LoadTemple(client), 4);
}
GALLERY(TempleWnd_Ex, .Player = "late") {
    TempleWnd::Create(LoadTemple(client), 11);
}
GALLERY(TemplePerform) {
    TempleWnd::Create(LoadTemple(client), 0);
}
GALLERY(TempleStageListWnd, .Player = "late") {
    TempleStageListWnd::Create(LoadTemple(client), TempleDiffType::EX難度, {});
}
GALLERY(TempleStageCondWnd) {
    TempleStageCondWnd::Create(Tables().TempleStages.Find(2));
}
GALLERY(TempleRewardWnd, .Player = "late") {
    TempleRewardWnd::Create(LoadTemple(client), TempleDiffType::一般難度);
}
