#pragma once

#include "protocol/records/Arrives.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// How far the player is with each boss of the story events.
class ArriveBossManager final : public LoginManager<ArriveBossManager> {
public:
    void LoadData(const Array<Ref<ArriveBossData>>& datas);
    void UpdateData(const Array<Ref<ArriveBossData>>& datas) { _bosses.Update(datas); }

    Ref<ArriveBossData> GetData(uint32_t settingId) const { return _bosses.Find(settingId); }
    bool ArriveBossIsPass(uint32_t settingId) const { return _bosses.ValueOf(settingId, &ArriveBossData::Pass); }

private:
    RecordStore<&ArriveBossData::SettingId> _bosses;
};

}  // namespace game
