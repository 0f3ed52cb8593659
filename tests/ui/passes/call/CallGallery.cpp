#include "tests/client/Gallery.h"
#include "tests/ui/passes/call/CallSamples.h"
#include "ui/passes/call/NewReturnCallLinkWnds.h"

using namespace game;

namespace {

void OpenTab(GalleryClient& client, const char* tab) {
    client.Press(GetString(TextId(tab)));
}

}  // namespace

GALLERY(NewReturnCallWnd, .Player = "late") {
    OpenCalls(client);
}
GALLERY(NewReturnCallWnd_Shop, .Player = "late") {
    OpenCalls(client);
    OpenTab(client, "Calls.Shop");
    client.Click(Ware(client, 1), "_mutiSelectBtn");
}
GALLERY(NewReturnCallWnd_Waiting) {
    OpenCalls(client);
    OpenTab(client, "Calls.New");
}
GALLERY(NewReturnCallWnd_Quests) {
    BecomeBuddy(client);
    OpenCalls(client);
    OpenTab(client, "Calls.New");
}
GALLERY(NewReturnCallWnd_Return, .Player = "back") {
    BecomeBuddy(client);
    OpenCalls(client);
    OpenTab(client, "Calls.Return");
}
GALLERY(NewReturnCallLinkCallWnd) {
    OpenCalls(client);
    client.Press("_goCallBtn");
}
GALLERY(NewReturnCallLinkCreateWnd) {
    OpenCalls(client);
    client.Press("_goCreateBtn");
}
GALLERY(NewReturnCallLinkCreateWnd_Found) {
    OpenCalls(client);
    client.Press("_goCreateBtn");
    client.Type("_inviteIdInput", "2000");
    client.Press("_searchBtn");
    client.Click(client.CellOf<NewReturnCallLinkCreateWnd>("_scroller", 1), "_requestBtn");
}
// Finds somebody whose request the player has already accepted.
GALLERY(NewReturnCallLinkCreateWnd_Buddy) {
    OpenCalls(client);
    client.Press("_confirmCallBtn");
    client.Click(client.CellOf<NewReturnCallLinkConfirmWnd>("_scroller", 0), "_confirmBtn");
    client.PressBack();
    client.Press("_goCreateBtn");
    const auto record = client.Server.Ask(New<C2M_LoadNewReturnCall>({.ActivityId = kCallEvent}))->client;
    client.Type("_inviteIdInput", server::ProfileOf(client.Server.Player(), record->Links.First()->AccountId).InviteId);
    client.Press("_searchBtn");
}
GALLERY(NewReturnCallLinkCheckWnd) {
    BecomeBuddy(client);
    OpenCalls(client);
    client.Press("_goCreateBtn");
}
GALLERY(NewReturnCallLinkConfirmWnd, .Player = "late") {
    OpenCalls(client);
    client.Press("_confirmCallBtn");
}
