#include "app/Doors.h"

#include "core/Doors.h"
#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/alerts/AlertWnd.h"
#include "ui/story/DialogLoadScreen.h"

namespace game {

namespace {

// In place of the login window, until there is one.
void TellOfLogin(Text token, DateTime tokenTime, Action<> end) {
    GData::PermanentControl->OutSoliderMask();
    AlertWnd::Create("Lindenhall", "登入視窗尚未完成。\nThe login window is still to come.");
    end();
}

}  // namespace

void ConnectDoors() {
    Doors::Login.Connect(&TellOfLogin);
    Doors::Story.Connect(&DialogLoadScreen::Create);
}

}  // namespace game
