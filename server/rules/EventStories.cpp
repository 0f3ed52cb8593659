#include "server/rules/EventStories.h"

namespace server {

namespace {

void AddDialogRecord(Player& player, const C2M_ActivityDialogRecordAdd& request, M2C_ActivityDialogRecordAdd&) {
    StoriesOf(player, request.DialogType, request.SettingId).StartTag = true;
}

const Rules rules {AddDialogRecord};

}  // namespace

ActivityDialogRecordData& StoriesOf(Player& player, StoryKind kind, uint32_t settingId) {
    auto& records = player.Get<M2C_LoadActivityDialogRecord>()->Datas;
    using Record = ActivityDialogRecordData;
    if (Ref<Record> found = Find(records, &Record::DialogType, kind, &Record::SettingId, settingId)) return *found;
    Record& added = *player.FindOrAdd(records, &Record::DialogType, kind, &Record::SettingId, settingId);
    // Floors count from 0 here. The first battle has to change the record, or the client plays no story.
    if (kind == StoryKind::Tower) added.Parameter1 = added.Parameter3 = -1;
    return added;
}

void FinishStory(Player& player, StoryKind kind, uint32_t settingId) {
    StoriesOf(player, kind, settingId).FinishTag = true;
}

}  // namespace server
