#include "state/managers/ActivityDialogRecordManager.h"

#include "core/alerts/ResultTexts.h"
#include "protocol/Activities.h"

namespace game {

static const ManagerService<ActivityDialogRecordManager> service;

void ActivityDialogRecordManager::LoadData(const Array<Ref<ActivityDialogRecordData>>& datas) {
    _records.Load(datas);
    SetReady();
}

bool ActivityDialogRecordManager::HaveStartRecord(ActivityDialogType type, uint32_t settingId) const {
    return _records.ValueOf({type, settingId}, &ActivityDialogRecordData::StartTag);
}

bool ActivityDialogRecordManager::HaveFinishRecord(ActivityDialogType type, uint32_t settingId) const {
    return _records.ValueOf({type, settingId}, &ActivityDialogRecordData::FinishTag);
}

bool ActivityDialogRecordManager::IsActivityReward(ActivityDialogType type) {
    return type >= ActivityDialogType::ActivityReward_Draw && type <= ActivityDialogType::ActivityReward_GuessingAward;
}

Ref<ActivityDialogRecordData> ActivityDialogRecordManager::FindActivityReward(uint32_t settingId) const {
    return _records.FirstWhere(
        [&](const ActivityDialogRecordData& record) { return record.SettingId == settingId && IsActivityReward(record.DialogType); });
}

bool ActivityDialogRecordManager::HaveActivityRewardStartRecord(uint32_t settingId) const {
    Ref<ActivityDialogRecordData> record = FindActivityReward(settingId);
    return record && record->StartTag;
}

bool ActivityDialogRecordManager::HaveActivityRewardFinishRecord(uint32_t settingId) const {
    Ref<ActivityDialogRecordData> record = FindActivityReward(settingId);
    return record && record->FinishTag;
}

bool ActivityDialogRecordManager::CheckError(const Ref<M2C_ActivityDialogRecordAdd>& recv) {
    using enum M2C_ActivityDialogRecordAdd::ResultType;
    static const ResultTexts<M2C_ActivityDialogRecordAdd> texts {Run(Load_Db_Fail, 18901, 2), {DataError, 18906}, Run(NoXml, 18903, 3)};
    return texts.ShowError(recv);
}

}  // namespace game
