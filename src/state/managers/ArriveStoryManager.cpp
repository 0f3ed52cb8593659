/*
 * Loads the story records at login and tells from them how far the player has read.
 */
#include "state/managers/ArriveStoryManager.h"

namespace game {

static const ManagerService<ArriveStoryManager> service;

void ArriveStoryManager::LoadData(const Array<Ref<ArriveStroyData>>& datas) {
    _stories.Load(datas);
    SetReady();
}

bool ArriveStoryManager::StoryIsClear(uint32_t settingId, uint32_t serialNo) const {
    Ref<ArriveStroyData> story = GetData(settingId);
    // With a stored SerialNo of 5, asking for 5 gives true and for 6 false.
    return story && story->SerialNo >= serialNo;
}

}  // namespace game
