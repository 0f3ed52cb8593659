/*
 * Loads and updates the books, bosses and stories of the arrival events, each kept by its own
 * manager. Finishing something also passes the items of the reply to CreateItemHandle, after the
 * record itself is stored. No handler here checks the result first.
 */
#include "protocol/Arrives.h"
#include "state/handlers/Handler.h"
#include "state/managers/ArriveBookManager.h"
#include "state/managers/ArriveBossManager.h"
#include "state/managers/ArriveStoryManager.h"
#include "state/managers/CreateItemHandle.h"

namespace game {

// Story and book replies bring lists, which are passed on as they are. Boss replies bring one
// bossData, which One turns into the list that the manager expects. Creating a boss battle updates
// the boss alone, while verifying or skipping it also delivers items.
HANDLER(M2C_LoadArriveBook, Always, Apply(&ArriveBookManager::LoadData, &M2C_LoadArriveBook::Datas))
HANDLER(M2C_LoadArriveBoss, Always, Apply(&ArriveBossManager::LoadData, &M2C_LoadArriveBoss::Datas))
HANDLER(M2C_LoadArriveStory, Always, Apply(&ArriveStoryManager::LoadData, &M2C_LoadArriveStory::Datas))

// The records in these replies are valid whatever the result is.
HANDLER(M2C_ArriveStory, Always, Apply(&ArriveStoryManager::UpdateData, &M2C_ArriveStory::UpdateStories),
        Apply(&CreateItemHandle::UpdateData, &M2C_ArriveStory::CreateItemUpdateData))
HANDLER(M2C_FinishArriveBook, Always, Apply(&ArriveBookManager::UpdateData, &M2C_FinishArriveBook::UpdateBooks),
        Apply(&CreateItemHandle::UpdateData, &M2C_FinishArriveBook::CreateItemUpdateData))
HANDLER(M2C_CreateArriveBossBattle, Always, Apply(&ArriveBossManager::UpdateData, One(&M2C_CreateArriveBossBattle::bossData)))
HANDLER(M2C_VerifyArriveBossBattle, Always, Apply(&ArriveBossManager::UpdateData, One(&M2C_VerifyArriveBossBattle::bossData)),
        Apply(&CreateItemHandle::UpdateData, &M2C_VerifyArriveBossBattle::CreateItemUpdateData))
HANDLER(M2C_SkipArriveBoss, Always, Apply(&ArriveBossManager::UpdateData, One(&M2C_SkipArriveBoss::bossData)),
        Apply(&CreateItemHandle::UpdateData, &M2C_SkipArriveBoss::CreateItemUpdateData))

}  // namespace game
