#include "protocol/Shops.h"
#include "state/handlers/Handler.h"
#include "state/managers/AccountChargeManager.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/ShopManager.h"
#include "state/managers/StageManager.h"

namespace game {

HANDLER(M2C_LoadShop, Always, Apply(&ShopManager::LoadData, &M2C_LoadShop::DataTabs, &M2C_LoadShop::Datas))
HANDLER(M2C_BuyShopProduct, Succeeded, Apply<ShopManager>(&ShopManager::UpdateData, &M2C_BuyShopProduct::UpdateShopTabs),
        Apply<ShopManager>(&ShopManager::UpdateData, &M2C_BuyShopProduct::UpdateShops),
        Apply(&FatigueManager::UpdateData, &M2C_BuyShopProduct::UpdateFatigue),
        Apply(&CreateItemHandle::UpdateData, &M2C_BuyShopProduct::CreateItemUpdateData),
        Apply(&AccountChargeManager::UpdateData, &M2C_BuyShopProduct::UpdateCharges),
        Apply(&StageManager::UpdateAreaData, &M2C_BuyShopProduct::UpdateStageAreas))

}  // namespace game
