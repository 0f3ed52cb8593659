/*
 * Stores the quest counts that the server sends and works out from them which quests are complete
 * or rewarded. Login data, updates and removals all go through one store keyed by quest id. Stored
 * counts are kept as received, so the query methods take a time and a reset span and let
 * `QuestProcess` decide whether a count still holds. A login check that comes before the data
 * waits in `_waitingCheck` until `LoadData` replays it.
 */
#include "state/managers/QuestManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Quests.h"
#include "rules/quests/QuestProcess.h"
#include "state/managers/AccountExtensionManager.h"

namespace game {

static const ManagerService<QuestManager> service;

void QuestManager::LoadData(const Array<Ref<QuestData>>& datas, const Ref<QuestRecordData>& recordData) {
    _quests.Load(datas);
    UpdateData(recordData);
    // This has to come before the replay below: `LoginCheckShow` tests for readiness and would
    // otherwise put the same ids back in the queue.
    SetReady();
    // The exchange empties the field, so a later load does not raise the hint for these ids again.
    const std::optional<Array<uint32_t>> waiting = std::exchange(_waitingCheck, std::nullopt);
    if (waiting) LoginCheckShow(*waiting);
}

void QuestManager::UpdateData(const Array<Ref<QuestData>>& datas) {
    _quests.Update(datas);
}

void QuestManager::UpdateData(const Ref<QuestRecordData>& recordData) {
    // Null leaves the record already held in place.
    if (recordData) _record = recordData;
}

void QuestManager::UpdateData(const Ref<UpdateQuestData>& data) {
    if (!data) return;
    // The counts are stored before the event is raised, so a handler that asks this manager gets
    // the new ones. The account extension follows only after the handlers have run.
    UpdateData(data->UpdateDatas);
    ShowCompleteCal.Raise(GetShowQuestCompleteXmls(data));
    Service<AccountExtensionManager>().UpdateData(data->AccountExtension);
}

void QuestManager::RemoveData(const Array<uint32_t>& ids) {
    for (uint32_t id : ids) _quests.Remove(id);
}

void QuestManager::LoginCheckShow(const Array<uint32_t>& checkIds) {
    if (!LoginDataReady()) {
        // Early calls are merged without duplicates: ids 3 and 5, then 5 and 7, wait as 3, 5, 7.
        if (!_waitingCheck) _waitingCheck.emplace();
        for (uint32_t id : checkIds) {
            if (!_waitingCheck->Contains(id)) _waitingCheck->Add(id);
        }
        return;
    }
    Array<Row<QuestSetting>> complete = Empty;
    for (uint32_t id : checkIds) {
        Row<QuestSetting> quest = Tables().Quest.Find(id);
        // The count goes through `QuestFinCount`, so a stored 3 of 3 from before the last reset
        // gives no hint.
        if (quest && !quest->NotShowFinishHint && QuestFinCount(quest, GData::ServerTime(), ResetTime()) >= quest->FinishNum)
            complete.Add(quest);
    }
    ShowCompleteCal.Raise(complete);
}

int32_t QuestManager::QuestFinCount(Row<QuestSetting> xml, DateTime utcNow, TimeSpan refreshTimeSpan) const {
    // A null row and a quest without a record both count as 0.
    Ref<QuestData> data = xml ? _quests.Find(xml->Id) : nullptr;
    return data ? QuestProcess::QuestCheckFinCount(xml, data->FinCount, data->UpdateTime, utcNow, refreshTimeSpan) : 0;
}

bool QuestManager::QuestIsGetAward(Row<QuestSetting> xml, DateTime utcNow, TimeSpan refreshTimeSpan) const {
    Ref<QuestData> data = xml ? _quests.Find(xml->Id) : nullptr;
    return data && QuestProcess::QuestCheckIsGetAward(xml, data->IsGetAward, data->UpdateTime, utcNow, refreshTimeSpan);
}

DateTime QuestManager::QuestUpdateTime(Row<QuestSetting> xml) const {
    return xml ? _quests.ValueOf(xml->Id, &QuestData::UpdateTime) : DateTime();
}

int32_t QuestManager::DailyQuestGetAwardCount(DateTime utcNow, TimeSpan refreshTimeSpan) const {
    int32_t count = 0;
    for (Row<QuestSetting> quest : Tables().Quest) {
        const bool isDaily = quest->QuestType == QuestType::Quest && quest->PlaceType == QuestPlaceType::Normal &&
                             quest->FinishType == QuestFinishType::DayRefresh;
        // Rewards taken before the last reset do not count, because `QuestIsGetAward` rejects
        // them.
        if (isDaily && QuestIsGetAward(quest, utcNow, refreshTimeSpan)) ++count;
    }
    return count;
}

Array<Row<QuestSetting>> QuestManager::GetShowQuestCompleteXmls(const Ref<UpdateQuestData>& data) {
    Array<Row<QuestSetting>> complete = Empty;
    if (!data) return complete;
    for (const Ref<QuestData>& record : data->UpdateDatas) {
        Row<QuestSetting> quest = record ? Tables().Quest.Find(record->QuestId) : nullptr;
        // The count is compared as it came in the update, with no reset check. A quest needing 5
        // is listed at 5 or more, unless its reward has been taken.
        if (quest && !quest->NotShowFinishHint && record->FinCount >= quest->FinishNum && !record->IsGetAward) complete.Add(quest);
    }
    return complete;
}

bool QuestManager::CheckShowError(const Ref<M2C_GetQuestReward>& recv) {
    static const ResultTexts<M2C_GetQuestReward> kRefusals {Run(M2C_GetQuestReward::ResultType::Load_Db_Fail, 18201, 5)};
    return kRefusals.ShowError(recv);
}

}  // namespace game
