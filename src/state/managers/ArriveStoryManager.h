/*
 * Holds the player's story records by SettingId: LoadData fills them at login, UpdateData merges
 * later changes, and both queries read the same store.
 */
#pragma once

#include "protocol/records/Arrives.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// How far the player has read each event's story.
class ArriveStoryManager final : public LoginManager<ArriveStoryManager> {
public:
    void LoadData(const Array<Ref<ArriveStroyData>>& datas);
    void UpdateData(const Array<Ref<ArriveStroyData>>& datas) { _stories.Update(datas); }

    // May be null, so test it before use, as StoryIsClear does.
    Ref<ArriveStroyData> GetData(uint32_t settingId) const { return _stories.Find(settingId); }
    bool StoryIsClear(uint32_t settingId, uint32_t serialNo) const;

private:
    RecordStore<&ArriveStroyData::SettingId> _stories;
};

}  // namespace game
