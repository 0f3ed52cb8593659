#pragma once

#include "engine/Event.h"
#include "protocol/records/Coins.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The points that the player has bought.
class AccountChargeManager final : public LoginManager<AccountChargeManager> {
public:
    Event<> UpdateAction;

    void LoadData(const Array<Ref<AccountChargeData>>& datas);
    void ReloadData(const Array<Ref<AccountChargeData>>& datas);
    void UpdateData(const Array<Ref<AccountChargeData>>& datas);

    const Array<Ref<AccountChargeData>>& Datas() const { return _charges.All(); }
    /// The points that are left and have not expired. `usedChargePoint` becomes the points that were spent.
    uint32_t CalcChargePoint(uint32_t& usedChargePoint) const;

private:
    RecordStore<&AccountChargeData::Id> _charges;
};

}  // namespace game
