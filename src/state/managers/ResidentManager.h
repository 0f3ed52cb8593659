#pragma once

#include "protocol/records/Residents.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The rooms in which the player's heroes stay and earn.
class ResidentManager final : public LoginManager<ResidentManager> {
public:
    void LoadData(const Array<Ref<ResidentData>>& datas);
    void UpdateData(const Array<Ref<ResidentData>>& datas) { _rooms.Update(datas); }

    Ref<ResidentData> GetData(uint32_t residentId) const { return _rooms.Find(residentId); }
    const Array<Ref<ResidentData>>& Datas() const { return _rooms.All(); }
    /// How many heroes stay in the room.
    int32_t GetInNum(uint32_t residentId) const;

private:
    RecordStore<&ResidentData::ResidentId> _rooms;
};

}  // namespace game
