#pragma once

#include "protocol/records/Purchases.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// What the player has topped up during each top-up event, and which of its rewards were taken.
class CumulativeStoredManager final : public LoginManager<CumulativeStoredManager> {
public:
    void LoadData(const Array<Ref<CumulativeStoredData>>& datas);
    void UpdateData(const Array<Ref<CumulativeStoredData>>& datas) { _events.Update(datas); }

    Ref<CumulativeStoredData> GetData(uint32_t cumulativeStoredId) const { return _events.Find(cumulativeStoredId); }
    uint32_t HaveAmount(uint32_t cumulativeStoredId) const;
    bool IsGetAward(uint32_t cumulativeStoredId, uint32_t settingId) const;

private:
    RecordStore<&CumulativeStoredData::CumulativeStoredId> _events;
};

}  // namespace game
