/*
 * Keeps the explorations up to date from the first load on. Every later reply must have succeeded
 * and first stores the changed explorations; what follows depends on whether it sends heroes out
 * or brings rewards back.
 */
#include "protocol/Explores.h"
#include "state/handlers/Handler.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/ExploreManager.h"
#include "state/managers/QuestManager.h"

namespace game {

// The load also sets how many heroes may explore. Starting, sending all and adding reservations
// move quests forward, while ending, collecting all and skipping deliver items. Cancelling does
// neither and only updates the explorations.
HANDLER(M2C_LoadExplore, Always, Apply(&ExploreManager::LoadData, &M2C_LoadExplore::MaxExploreHeroAmount, &M2C_LoadExplore::Datas))
HANDLER(M2C_ExploreStart, Succeeded, Apply(&ExploreManager::UpdateData, &M2C_ExploreStart::UpdateExplores),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_ExploreStart::UpdateQuest))
HANDLER(M2C_ExploreGoAll, Succeeded, Apply(&ExploreManager::UpdateData, &M2C_ExploreGoAll::UpdateExplores),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_ExploreGoAll::UpdateQuest))
HANDLER(M2C_ExploreAddReservationsAmount, Succeeded, Apply(&ExploreManager::UpdateData, &M2C_ExploreAddReservationsAmount::UpdateExplores),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_ExploreAddReservationsAmount::UpdateQuest))
HANDLER(M2C_ExploreEnd, Succeeded, Apply(&ExploreManager::UpdateData, &M2C_ExploreEnd::UpdateExplores),
        Apply(&CreateItemHandle::UpdateData, &M2C_ExploreEnd::CreateItemUpdateData))
HANDLER(M2C_ExploreGetAll, Succeeded, Apply(&ExploreManager::UpdateData, &M2C_ExploreGetAll::UpdateExplores),
        Apply(&CreateItemHandle::UpdateData, &M2C_ExploreGetAll::CreateItemUpdateData))
HANDLER(M2C_ExploreSkip, Succeeded, Apply(&ExploreManager::UpdateData, &M2C_ExploreSkip::UpdateExplores),
        Apply(&CreateItemHandle::UpdateData, &M2C_ExploreSkip::CreateItemUpdateData))
HANDLER(M2C_ExploreCancel, Succeeded, Apply(&ExploreManager::UpdateData, &M2C_ExploreCancel::UpdateExplores))

}  // namespace game
