#include "protocol/Gifts.h"
#include "state/handlers/Handler.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/GiftBoxManager.h"
#include "state/managers/GuildManager.h"

namespace game {

HANDLER(M2C_LoadGiftBoxs, Always, Apply(&GiftBoxManager::LoadData, &M2C_LoadGiftBoxs::Datas, &M2C_LoadGiftBoxs::SystemGiftRecords))
HANDLER(M2C_LoadSystemGift, Always, Apply(&GiftBoxManager::LoadSystemData, &M2C_LoadSystemGift::Datas))
HANDLER(M2C_ReLoadGift, Succeeded, Apply(&GiftBoxManager::UpdateData, &M2C_ReLoadGift::UpdateGifts),
        Apply(&GiftBoxManager::LoadSystemData, &M2C_ReLoadGift::UpdateSystemGifts))
HANDLER(M2C_GetAllGift, Succeeded, Apply(&GiftBoxManager::UpdateData, &M2C_GetAllGift::UpdateGifts),
        Apply(&GiftBoxManager::UpdateSystemRecordData, &M2C_GetAllGift::UpdateRecords),
        Apply(&CreateItemHandle::UpdateData, &M2C_GetAllGift::CreateItemUpdateData),
        Apply(&FatigueManager::UpdateData, &M2C_GetAllGift::UpdateFatigueData),
        Apply<GuildManager>(&GuildManager::UpdateData, &M2C_GetAllGift::UpdateStickers))
HANDLER(M2C_GetDeleteGift, Always, Apply(&GiftBoxManager::UpdateData, &M2C_GetDeleteGift::UpdateGifts))

}  // namespace game
