#include "app/Doors.h"

#include "core/Doors.h"
#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/alerts/AlertWnd.h"
#include "ui/battle/BattleWnd.h"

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
    Doors::Battle.Connect(&BattleWnd::Create);
    Doors::Login.Connect(&TellOfLogin);
}

}  // namespace game
