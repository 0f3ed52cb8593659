#pragma once

#include "protocol/records/ActivityRewards.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// How far the player is in the game of each reward event.
class ActivityRewardManager final : public LoginManager<ActivityRewardManager> {
public:
    void LoadData(const Array<Ref<ActivityRewardData>>& datas);
    void UpdateData(const Array<Ref<ActivityRewardData>>& datas);

    /// Its lists hold no null.
    Ref<ActivityRewardData> GetData(uint32_t activityId) const { return _events.Find(activityId); }
    // `settingId` is a row of the event's reward list.
    uint32_t GetDrawAmount(uint32_t activityId, uint32_t settingId) const;
    bool IsGetAward(uint32_t activityId, uint32_t settingId) const;
    /// Whether nothing is left to win. Games other than box draws, poke grids and point ladders count as finished once they have a record.
    bool IsActivityAwardFin(uint32_t activityId) const;

    static bool IsBingoNode(uint32_t nodeNo);
    static Array<uint32_t> BingoLinkNos();
    static Array<uint32_t> GetBingoNodes(uint32_t linkNo);

    /// The call events in which the player can take part, as the login said.
    const Array<uint32_t>& ActiveNewReturnCalls() const { return _activeNewReturnCalls; }
    void SetActiveNewReturnCall(const Array<uint32_t>& ids) { _activeNewReturnCalls = ids; }

private:
    RecordStore<&ActivityRewardData::ActivityId> _events;
    Array<uint32_t> _activeNewReturnCalls;
};

}  // namespace game
