#include "core/Tables.h"
#include "protocol/Residents.h"
#include "rules/residents/ResidentRows.h"
#include "server/GameServer.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ResidentManager.h"
#include "tests/client/Gallery.h"
#include "ui/residents/ResidentResultWnd.h"
#include "ui/residents/ResidentSelectHeroWnd.h"
#include "ui/residents/ResidentWnd.h"
#include "ui/widgets/costs/AlertCostWnd.h"

using namespace game;

namespace {

Array<Guid> Party() {
    const auto& heroes = Service<HeroManager>().Datas();
    return {heroes[1]->UniqueId, heroes[4]->UniqueId, heroes[7]->UniqueId};
}

Ref<M2C_ResidentGetAward> Wages(SampleClient& client, const Array<uint32_t>& rooms) {
    client.Server.Advance(TimeSpan::Hours(5));
    return client.Server.Ask(New<C2M_ResidentGetAward>({.ResidentIds = rooms}));
}

}  // namespace

GALLERY(ResidentWnd, .Player = "late") {
    ResidentWnd::Create();
    client.Pass(4);
}
GALLERY(ResidentWnd_Map, .Player = "late") {
    ResidentWnd::Create();
    client.Press("_mapBtn");
    client.Pass(6);
}
GALLERY(ResidentWnd_Workshop, .Player = "late") {
    ResidentWnd::Create();
    client.Press("_mapBtn");
    client.Pass(1);
    client.Press("ResidentWnd/_roomBtn#4");
    client.Pass(2);
}
GALLERY(ResidentWnd_ClosedNeighbors) {
    ResidentWnd::Create();
    client.Pass(1);
}
GALLERY(ResidentWnd_Locked) {
    ResidentWnd::Create();
    client.Press("_mapBtn");
    client.Pass(1);
}
GALLERY(AlertCostWnd_Room) {
    ResidentWnd::Create();
    client.Press("_mapBtn");
    client.Pass(1);
    client.Press("ResidentWnd/_costBtnTemplate#2");
}
GALLERY(ResidentRoomInfoWnd, .Player = "late") {
    ResidentWnd::Create();
    client.Press("_managerListBtn");
}
GALLERY(ResidentSelectHeroWnd) {
    ResidentSelectHeroWnd::Create(Tables().Resident.Find(1), Party(), {});
}
GALLERY(ResidentAlertWnd) {
    ResidentAlertWnd::Create(Tables().Resident.Find(1), Party(), {});
}
GALLERY(ResidentResultWnd, .Player = "late") {
    ResidentResultWnd::Create(Wages(client, {1}));
    client.Pass(0.5);
}
GALLERY(ResidentResultAllWnd, .Player = "late") {
    ResidentResultAllWnd::Create(Wages(client, {1, 2, 3, 4, 5, 6}));
}
