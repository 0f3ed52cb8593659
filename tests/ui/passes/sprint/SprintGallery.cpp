/*
 * Sets up sample screens of the two sprint windows, one gallery entry for each state worth looking
 * at. An entry first changes the server's player where it needs to, lets the client settle, and
 * then creates the window, so that the window is built from the changed state. Tabs are reached by
 * pressing their label.
 */
#include "core/Widgets.h"
#include "tests/client/Gallery.h"
#include "tests/ui/passes/FinishQuests.h"
#include "ui/passes/sprint/NoviceSprintWnd.h"
#include "ui/passes/sprint/VeteranReturnsWnd.h"

using namespace game;

namespace {

// Takes a text id and looks up the label to press, so the entries hold no wording of their own.
void OpenNovice(SampleClient& client, const char* tab) {
    NoviceSprintWnd::Create();
    client.Press(GetString(TextId(tab)));
}

void OpenVeteran(SampleClient& client, const char* tab) {
    VeteranReturnsWnd::Create();
    client.Press(GetString(TextId(tab)));
}

}  // namespace

GALLERY(NoviceSprintWnd) {
    client.Server.Change([](server::Player& player) { player.Extension().LoginDays_7_DayLoginGiftGet = 3; });
    client.Settle();
    NoviceSprintWnd::Create();
}
GALLERY(NoviceSprintWnd_Quests, .Player = "new") {
    OpenNovice(client, "Passes.DayQuests");
}
GALLERY(NoviceSprintWnd_DayDone) {
    FinishQuests(client, {4011, 4012, 4013, 4014, 4021, 4022}, true);
    // The award index is set by hand beside the finished quests, and both must be in place before
    // the window is created below.
    client.Server.Change([](server::Player& player) { player.Get<M2C_LoadQuest>()->RecordData->QuestNoviceSprintGetIndex = 1; });
    client.Settle();
    OpenNovice(client, "Passes.DayQuests");
}
GALLERY(NoviceSprintWnd_Month) {
    OpenNovice(client, "Passes.MonthGifts");
}
GALLERY(VeteranReturnsWnd, .Player = "back") {
    VeteranReturnsWnd::Create();
}
GALLERY(VeteranReturnsWnd_Quests, .Player = "back") {
    FinishQuests(client, {4111, 4112});
    OpenVeteran(client, "Passes.DayQuests");
}
GALLERY(VeteranReturnsWnd_Shop, .Player = "back") {
    OpenVeteran(client, "Passes.Offers");
}
GALLERY(VeteranReturnsWnd_Exchange, .Player = "back") {
    OpenVeteran(client, "Passes.Exchange");
}
GALLERY(VeteranReturnsWnd_Draws, .Player = "back") {
    OpenVeteran(client, "Passes.Draws");
}
