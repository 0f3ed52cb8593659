#pragma once

#include "engine/Event.h"
#include "protocol/records/Quests.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace protocol {
struct M2C_GetQuestReward;
}

namespace game {

struct QuestSetting;

/// What the server has counted for each quest. Windows ask `QuestCal`, which adds what the client knows by itself.
class QuestManager final : public LoginManager<QuestManager> {
public:
    /// Raised with complete quests, for the hint on the screen. The list may be empty.
    Event<const Array<Row<QuestSetting>>&> ShowCompleteCal;

    void LoadData(const Array<Ref<QuestData>>& datas, const Ref<QuestRecordData>& recordData);
    void UpdateData(const Array<Ref<QuestData>>& datas);
    void UpdateData(const Ref<QuestRecordData>& recordData);
    /// Also raises `ShowCompleteCal`.
    void UpdateData(const Ref<UpdateQuestData>& data);
    void RemoveData(const Array<uint32_t>& ids);
    /// Raises `ShowCompleteCal` with the complete ones of these quests, as soon as the quests are loaded.
    void LoginCheckShow(const Array<uint32_t>& checkIds);

    const Array<Ref<QuestData>>& Datas() const { return _quests.All(); }
    // Counts and rewards from before the last reset of a quest are void.
    int32_t QuestFinCount(Row<QuestSetting> xml, DateTime utcNow, TimeSpan refreshTimeSpan) const;
    bool QuestIsGetAward(Row<QuestSetting> xml, DateTime utcNow, TimeSpan refreshTimeSpan) const;
    DateTime QuestUpdateTime(Row<QuestSetting> xml) const;
    int32_t DailyQuestGetAwardCount(DateTime utcNow, TimeSpan refreshTimeSpan) const;

    /// Null until the server sends one.
    const Ref<QuestRecordData>& RecordData() const { return _record; }
    int32_t QuestNoviceSprintGetIndex() const { return _record ? _record->QuestNoviceSprintGetIndex : 0; }
    int32_t QuestVeteranReturnsGetIndex() const { return _record ? _record->QuestVeteranReturnsGetIndex : 0; }

    static Array<Row<QuestSetting>> GetShowQuestCompleteXmls(const Ref<UpdateQuestData>& data);
    /// True for a refusal, which an alert explains.
    static bool CheckShowError(const Ref<M2C_GetQuestReward>& recv);

private:
    RecordStore<&QuestData::QuestId> _quests;
    Ref<QuestRecordData> _record;
    std::optional<Array<uint32_t>> _waitingCheck;
};

}  // namespace game
