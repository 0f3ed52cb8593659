#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Quests.h"
#include "state/handlers/Handler.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/MonthlyActivityManager.h"
#include "state/managers/QuestManager.h"

namespace game {

namespace {

void MarkNewTitles(const M2C_GetQuestReward& recv) {
    Array<uint32_t> taken;
    for (const Ref<QuestData>& quest : recv.UpdateQuests) {
        if (quest && quest->IsGetAward) taken.Add(quest->QuestId);
    }
    PlayerPrefsManager::SetGameNewTagForQuestGet(taken);
}

}  // namespace

HANDLER(M2C_LoadQuest, Always, Apply(&QuestManager::LoadData, &M2C_LoadQuest::Datas, &M2C_LoadQuest::RecordData))
HANDLER(M2C_GetQuestReward, Succeeded, Apply<QuestManager>(&QuestManager::UpdateData, &M2C_GetQuestReward::RecordData),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_GetQuestReward::UpdateQuests),
        Apply(&MonthlyActivityManager::UpdateData, &M2C_GetQuestReward::UpdateMonthlyActivities),
        Apply(&CreateItemHandle::UpdateData, &M2C_GetQuestReward::CreateItemUpdateData), MarkNewTitles)

}  // namespace game
