#pragma once

#include "protocol/records/DrawCards.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

struct DrawCardSetting;
struct DrawTurntableSetting;
struct TurntableSpins;

/// How often the player has drawn from each pool, and the history of the draws.
class DrawCardManager final : public LoginManager<DrawCardManager> {
public:
    void LoadData(const Array<Ref<DrawCardRecord>>& records);
    void UpdateData(const Array<Ref<DrawCardRecord>>& records) { _records.Update(records); }
    void RemoveData(const Array<uint32_t>& drawCardIds);
    void LoadLogData(const Array<Ref<DrawCardLog>>& logs);
    void UpdateData(const Array<Ref<DrawCardLog>>& logs) { _logs.Update(logs); }

    Ref<DrawCardRecord> GetData(uint32_t drawCardId) const { return _records.Find(drawCardId); }
    /// The cards drawn that count for the pool's step awards.
    uint32_t GetDrawTimes(Row<DrawCardSetting> drawCardXml) const;
    TurntableSpins GetTurntableSpins(const DrawTurntableSetting& turntable) const;

    /// False until the history was fetched after a login or resume. From then on, each draw adds to it.
    bool IsLoadLog() const { return _isLoadLog; }
    const Array<Ref<DrawCardLog>>& DrawCardLogDatas() const { return _logs.All(); }

private:
    RecordStore<&DrawCardRecord::DrawCardId> _records;
    RecordStore<&DrawCardLog::Id> _logs;
    bool _isLoadLog = false;
};

}  // namespace game
