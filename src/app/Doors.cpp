#include "app/Doors.h"

#include "core/Doors.h"
#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/alerts/AlertWnd.h"
#include "ui/home/MainSceneControl.h"
#include "ui/home/MainScreen.h"
#include "ui/profile/HelpWnd.h"
#include "ui/shop/ShopWnd.h"
#include "ui/equipment/EquipIntactInfoWnd.h"
#include "ui/items/AddAPWnd.h"
#include "ui/items/AddBPWnd.h"
#include "ui/items/ItemInfoWnd.h"
#include "ui/items/TreasureInfoWnd.h"
#include "ui/items/WarehouseWnd.h"
#include "ui/profile/StikerInfoWnd.h"
#include "ui/quests/QuestDesignationInfoWnd.h"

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
    Doors::MainScene.Connect(&MainSceneControl::Create);
    Doors::Login.Connect(&TellOfLogin);
    Doors::ItemInfo.Connect(&ItemInfoWnd::Create);
    Doors::TreasureInfo.Connect(&TreasureInfoWnd::Create);
    Doors::Warehouse.Connect(&WarehouseWnd::Create);
    Doors::AddAP.Connect(&AddAPWnd::Create);
    Doors::AddBP.Connect(&AddBPWnd::Create);
    Doors::EquipInfo.Connect(&EquipIntactInfoWnd::Create);
    Doors::StickerInfo.Connect(&StikerInfoWnd::Create);
    Doors::DesignationInfo.Connect(&QuestDesignationInfoWnd::Create);
    Doors::MainBarLocks.Connect(&MainScreen::UpdateMainBarLockBtn);
    Doors::Help.Connect(&HelpWnd::Create);
    Doors::Shop.Connect([](uint32_t tabId) { ShopWnd::Create(tabId); });
}

}  // namespace game
