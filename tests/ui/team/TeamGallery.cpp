#include "core/Widgets.h"
#include "server/GameServer.h"
#include "tests/client/Gallery.h"
#include "tests/ui/team/TeamSamples.h"
#include "ui/team/TeamWnd.h"
#include "ui/team/copies/AlertCopyHPClearTeamWnd.h"
#include "ui/team/copies/PassClearTeamExWnd.h"
#include "ui/team/copies/PassNormalTeamWnd.h"
#include "ui/team/suggest/EditTeamSuggestWnd.h"

using namespace game;

namespace {

constexpr uint32_t kStage = 71001, kExStage = 71021;

void OpenClears(PassClearTeamProcessType type = PassClearTeamProcessType::Normal) {
    PassClearTeamWnd::Create(type, 1, 1, kStage, {}, {});
}

}  // namespace

GALLERY(TeamWnd) {
    TeamWnd::Create(1, 0, {});
}
GALLERY(TeamWnd_Empty) {
    TeamWnd::Create(7, 0, {});
}
GALLERY(TeamWnd_Reorder) {
    TeamWnd::Create(1, 0, {});
    client.Press("_changePositionBtn");
}
GALLERY(EditTeamNameWnd) {
    TeamWnd::Create(1, 0, {});
    client.Press("_changeNameBtn");
}
GALLERY(TeamSelectHeroWnd) {
    TeamWnd::Create(1, 0, {});
    client.Press("Member1");
    client.Click(PickerEntry(client, OwnHero(2).UniqueId), "_heroMediumObj");
}
GALLERY(TeamSelectHeroWnd_Skills) {
    TeamWnd::Create(1, 0, {});
    client.Press("Member1");
    client.Press(GetString(TextId("Gear.Skills")));
}
GALLERY(EditEquipWnd, .Player = "late") {
    TeamWnd::Create(1, 0, {});
    client.Press("Member1/_equipBtn");
    client.Press(GetString(TextId("Gear.Accessories")));
    client.Click(PickerEntry(client, StageTeam(1)[1].EquipId2), "_equipObj");
}
GALLERY(EditTeamSuggestWnd) {
    EditTeamSuggestWnd::Create({}, {});
}
GALLERY(PassNormalTeamWnd) {
    PassNormalTeamWnd::Create({});
}
GALLERY(PassAlertNormalTeamWnd) {
    PassAlertNormalTeamWnd::Create(Service<TeamManager>().GetTeam(1), {});
}
GALLERY(PassClearTeamWnd) {
    OpenClears();
}
GALLERY(PassClearTeamWnd_Empty) {
    client.Server.Reply<C2M_GetTeamClear>({});
    OpenClears();
}
GALLERY(PassAlertClearTeamWnd) {
    OpenClears();
    PressInFirstRow(client, "_useBtn");
}
GALLERY(AlertCopyClearTeamWnd) {
    OpenClears();
    PressInFirstRow(client, "_copyBtn");
}
GALLERY(AlertCopyClearTeamWnd_Teams) {
    OpenClears();
    PressInFirstRow(client, "_copyBtn");
    client.Press("_teamIdBtn");
}
GALLERY(AlertCopyHPClearTeamWnd) {
    OpenClears(PassClearTeamProcessType::Tower);
    PressInFirstRow(client, "_copyBtn");
}
GALLERY(PassClearTeamExWnd) {
    PassClearTeamExWnd::Create(1, 1, kExStage, {});
}
GALLERY(PassAlertClearTeamExWnd) {
    PassClearTeamExWnd::Create(1, 1, kExStage, {});
    PressInFirstRow(client, "_useBtn");
}
