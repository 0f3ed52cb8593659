#include "app/Doors.h"

#include "core/Doors.h"
#include "ui/battle/BattleWnd.h"
#include "ui/draw/campaign/BeforehandWnd.h"
#include "ui/equipment/EquipIntactInfoWnd.h"
#include "ui/home/MainSceneControl.h"
#include "ui/items/ItemInfoWnd.h"
#include "ui/items/TreasureInfoWnd.h"
#include "ui/items/WarehouseWnd.h"
#include "ui/items/stamina/AddAPWnd.h"
#include "ui/items/stamina/AddBPWnd.h"
#include "ui/platform/LoginWnd.h"
#include "ui/platform/QTMFacade.h"
#include "ui/profile/StikerInfoWnd.h"
#include "ui/quests/QuestDesignationInfoWnd.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/shop/ShopWnd.h"
#include "ui/story/DialogLoadScreen.h"

namespace game {

void ConnectDoors() {
    QTMHelper::MakeOwn = &QTMFacade::Make;
    Doors::Login.Connect(&LoginWnd::Create);
    Doors::Beforehand.Connect(&BeforehandWnd::LoadWnd);
    Doors::MainScene.Connect(&MainSceneControl::Create);
    Doors::Battle.Connect(&BattleWnd::Create);
    Doors::Story.Connect(&DialogLoadScreen::Create);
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
