#include "server/rules/EventStories.h"

namespace server {

namespace {

ActivityDialogRecordData& StoriesOf(Player& player, StoryKind kind, uint32_t settingId) {
    auto& records = player.Get<M2C_LoadActivityDialogRecord>()->Datas;
    for (const Ref<ActivityDialogRecordData>& record : records) {
        if (record->DialogType == kind && record->SettingId == settingId) return *record;
    }
    return *records.Emplace(New<ActivityDialogRecordData>({.AccountId = player.Id(), .DialogType = kind, .SettingId = settingId}));
}

void AddDialogRecord(Player& player, const C2M_ActivityDialogRecordAdd& request, M2C_ActivityDialogRecordAdd&) {
    StoriesOf(player, request.DialogType, request.SettingId).StartTag = true;
}

const Rules rules {AddDialogRecord};

}  // namespace

void FinishStory(Player& player, StoryKind kind, uint32_t settingId) {
    StoriesOf(player, kind, settingId).FinishTag = true;
}

}  // namespace server
