#include "protocol/MonthlyActivities.h"
#include "state/handlers/Handler.h"
#include "state/managers/AccountChargeManager.h"
#include "state/managers/CoinManager.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/MonthlyActivityManager.h"
#include "state/managers/QuestManager.h"
#include "state/managers/ShopManager.h"

namespace game {

HANDLER(M2C_LoadMonthlyActivity, Always, Apply(&MonthlyActivityManager::LoadData, &M2C_LoadMonthlyActivity::Datas))
HANDLER(M2C_GetMonthlyActivityReward, Always,
        Apply(&MonthlyActivityManager::UpdateData, One(&M2C_GetMonthlyActivityReward::UpdateMonthlyActivity)),
        Apply(&CreateItemHandle::UpdateData, &M2C_GetMonthlyActivityReward::CreateItemUpdateData))
HANDLER(M2C_BuyMonthlyActivityLevel, Always,
        Apply(&MonthlyActivityManager::UpdateData, One(&M2C_BuyMonthlyActivityLevel::UpdateMonthlyActivity)),
        Apply(&CoinManager::UpdateData, &M2C_BuyMonthlyActivityLevel::UpdateCoin),
        Apply<ShopManager>(&ShopManager::UpdateData, &M2C_BuyMonthlyActivityLevel::UpdateShops),
        Apply(&CreateItemHandle::UpdateData, &M2C_BuyMonthlyActivityLevel::CreateItemUpdateData),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_BuyMonthlyActivityLevel::UpdateQuest),
        Apply(&AccountChargeManager::UpdateData, &M2C_BuyMonthlyActivityLevel::UpdateCharges))
HANDLER(M2C_GetMonthlyActivityQuestAllFin, Succeeded,
        Apply(&MonthlyActivityManager::UpdateData, &M2C_GetMonthlyActivityQuestAllFin::UpdateMonthlyActivities))

}  // namespace game
