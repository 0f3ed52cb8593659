#include "protocol/Coins.h"
#include "protocol/Items.h"
#include "protocol/Stamina.h"
#include "state/handlers/Handler.h"
#include "state/managers/AccountChargeManager.h"
#include "state/managers/CoinManager.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/ItemManager.h"

namespace game {

HANDLER(M2C_LoadCoin, Always, Apply(&CoinManager::LoadData, &M2C_LoadCoin::Data))
HANDLER(M2C_UpdateCoin, Always, Apply(&CoinManager::UpdateData, &M2C_UpdateCoin::CoinData))
HANDLER(M2C_LoadAccountCharge, Always, Apply(&AccountChargeManager::LoadData, &M2C_LoadAccountCharge::Datas))
HANDLER(M2C_ReloadAccountCharge, Always, Apply(&AccountChargeManager::ReloadData, &M2C_ReloadAccountCharge::Datas))
HANDLER(M2C_LoadFatigue, Always, Apply(&FatigueManager::LoadData, &M2C_LoadFatigue::Data))
HANDLER(M2C_AddAP, Succeeded, Apply(&CreateItemHandle::UpdateData, &M2C_AddAP::CreateItemUpdateData),
        Apply(&FatigueManager::UpdateData, &M2C_AddAP::UpdateFatigue))
HANDLER(M2C_AddBP, Succeeded, Apply(&CreateItemHandle::UpdateData, &M2C_AddBP::CreateItemUpdateData),
        Apply(&FatigueManager::UpdateData, &M2C_AddBP::UpdateFatigue))
HANDLER(M2C_LoadItem, Always, Apply(&ItemManager::LoadData, &M2C_LoadItem::Datas))
HANDLER(M2C_UpdateItem, Always, Apply(&ItemManager::UpdateItem, &M2C_UpdateItem::UpdateDatas))
HANDLER(M2C_ItemSynthesis, Succeeded, Apply(&CreateItemHandle::UpdateData, &M2C_ItemSynthesis::CreateItemUpdateData))
HANDLER(M2C_SelectTreasureItem, Succeeded, Apply(&CreateItemHandle::UpdateData, &M2C_SelectTreasureItem::CreateItemUpdateData))

}  // namespace game
