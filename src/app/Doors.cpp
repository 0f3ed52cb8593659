#include "app/Doors.h"

#include "core/Doors.h"
#include "ui/equipment/EquipIntactInfoWnd.h"
#include "ui/items/AddAPWnd.h"
#include "ui/items/AddBPWnd.h"
#include "ui/items/ItemInfoWnd.h"
#include "ui/items/TreasureInfoWnd.h"
#include "ui/items/WarehouseWnd.h"
#include "ui/platform/LoginWnd.h"
#include "ui/platform/QTMFacade.h"
#include "ui/profile/StikerInfoWnd.h"
#include "ui/quests/QuestDesignationInfoWnd.h"

namespace game {

void ConnectDoors() {
    QTMHelper::MakeOwn = &QTMFacade::Make;
    Doors::Login.Connect(&LoginWnd::Create);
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
