#pragma once

#include "protocol/records/MonthlyActivities.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The player's level and claimed rewards in each pass, monthly or of an event.
class MonthlyActivityManager final : public LoginManager<MonthlyActivityManager> {
public:
    void LoadData(const Array<Ref<MonthlyActivityClient>>& datas);
    void UpdateData(const Array<Ref<MonthlyActivityClient>>& datas) { _passes.Update(datas); }

    Ref<MonthlyActivityClient> GetData(uint32_t settingId) const { return _passes.Find(settingId); }

private:
    RecordStoreOf<MonthlyActivityClient, &MonthlyActivityClient::SettingId> _passes;
};

}  // namespace game
