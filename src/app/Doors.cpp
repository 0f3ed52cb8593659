#include "app/Doors.h"

#include "core/Doors.h"
#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/alerts/AlertWnd.h"
#include "ui/battle/BattleWnd.h"
#include "ui/equipment/EquipIntactInfoWnd.h"
#include "ui/items/AddAPWnd.h"
#include "ui/items/AddBPWnd.h"
#include "ui/items/ItemInfoWnd.h"
#include "ui/items/TreasureInfoWnd.h"
#include "ui/items/WarehouseWnd.h"
#include "ui/profile/StikerInfoWnd.h"
#include "ui/quests/QuestDesignationInfoWnd.h"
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
    Doors::Battle.Connect(&BattleWnd::Create);
    Doors::Story.Connect(&DialogLoadScreen::Create);
    Doors::Login.Connect(&TellOfLogin);
    Doors::ItemInfo.Connect(&ItemInfoWnd::Create);
    Doors::TreasureInfo.Connect(&TreasureInfoWnd::Create);
    Doors::Warehouse.Connect(&WarehouseWnd::Create);
    Doors::AddAP.Connect(&AddAPWnd::Create);
    Doors::AddBP.Connect(&AddBPWnd::Create);
    Doors::EquipInfo.Connect(&EquipIntactInfoWnd::Create);
    Doors::StickerInfo.Connect(&StikerInfoWnd::Create);
    Doors::DesignationInfo.Connect(&QuestDesignationInfoWnd::Create);
    Doors::MainBarLocks.Connect([] {});  // there is no main bar yet
}

}  // namespace game
