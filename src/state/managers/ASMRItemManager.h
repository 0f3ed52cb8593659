#pragma once

#include "protocol/records/ASMR.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The voice dramas that the player has unlocked.
class ASMRItemManager final : public LoginManager<ASMRItemManager> {
public:
    void LoadData(const Array<Ref<ASMRItemData>>& datas);
    void UpdateData(const Array<Ref<ASMRItemData>>& datas) { _dramas.Update(datas); }

    Ref<ASMRItemData> GetData(uint32_t settingId) const { return _dramas.Find(settingId); }
    bool IsUnlock(uint32_t settingId) const { return _dramas.ValueOf(settingId, &ASMRItemData::UnlockSet) > 0; }

private:
    RecordStore<&ASMRItemData::SettingId> _dramas;
};

}  // namespace game
