#include "protocol/Residents.h"
#include "state/handlers/Handler.h"
#include "state/managers/CoinManager.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/HeroManager.h"
#include "state/managers/QuestManager.h"
#include "state/managers/ResidentManager.h"

namespace game {

HANDLER(M2C_LoadResident, Always, Apply(&ResidentManager::LoadData, &M2C_LoadResident::Datas))
HANDLER(M2C_ResidentStart, Succeeded, Apply(&ResidentManager::UpdateData, &M2C_ResidentStart::UpdateResidents),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_ResidentStart::UpdateQuest))
HANDLER(M2C_ResidentGoAll, Succeeded, Apply(&ResidentManager::UpdateData, &M2C_ResidentGoAll::UpdateResidents),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_ResidentGoAll::UpdateQuest))
HANDLER(M2C_ResidentGetAward, Succeeded, Apply(&ResidentManager::UpdateData, &M2C_ResidentGetAward::UpdateResidents),
        Apply(&HeroManager::UpdateHero, &M2C_ResidentGetAward::UpdateHeros),
        Apply(&CreateItemHandle::UpdateData, &M2C_ResidentGetAward::CreateItemUpdateData))
HANDLER(M2C_ResidentOpen, Succeeded, Apply(&ResidentManager::UpdateData, &M2C_ResidentOpen::UpdateResidents),
        Apply(&CoinManager::UpdateData, &M2C_ResidentOpen::UpdateCoin))
HANDLER(M2C_ResidentCancel, Succeeded, Apply(&ResidentManager::UpdateData, &M2C_ResidentCancel::UpdateResidents))

}  // namespace game
