#pragma once

#include "protocol/records/Activities.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace protocol {
struct M2C_ActivityDialogRecordAdd;
}  // namespace protocol

namespace game {

/// Which opening and closing scenes of events, towers and expeditions the player has seen.
class ActivityDialogRecordManager final : public LoginManager<ActivityDialogRecordManager> {
public:
    using ActivityDialogType = ActivityDialogRecordData::ActivityDialogType;

    void LoadData(const Array<Ref<ActivityDialogRecordData>>& datas);
    void UpdateData(const Array<Ref<ActivityDialogRecordData>>& datas) { _records.Update(datas); }

    Ref<ActivityDialogRecordData> GetData(ActivityDialogType type, uint32_t settingId) const { return _records.Find({type, settingId}); }
    bool HaveStartRecord(ActivityDialogType type, uint32_t settingId) const;
    bool HaveFinishRecord(ActivityDialogType type, uint32_t settingId) const;

    static bool IsActivityReward(ActivityDialogType type);
    // For a reward event, whichever game it is.
    bool HaveActivityRewardStartRecord(uint32_t settingId) const;
    bool HaveActivityRewardFinishRecord(uint32_t settingId) const;

    /// True for a refusal, which an alert explains.
    static bool CheckError(const Ref<M2C_ActivityDialogRecordAdd>& recv);

private:
    RecordStore<&ActivityDialogRecordData::DialogType, &ActivityDialogRecordData::SettingId> _records;

    Ref<ActivityDialogRecordData> FindActivityReward(uint32_t settingId) const;
};

}  // namespace game
