/*
 * Loads the rooms at login and counts the heroes in them.
 */
#include "state/managers/ResidentManager.h"

namespace game {

static const ManagerService<ResidentManager> service;

void ResidentManager::LoadData(const Array<Ref<ResidentData>>& datas) {
    _rooms.Load(datas);
    SetReady();
}

int32_t ResidentManager::GetInNum(uint32_t residentId) const {
    Ref<ResidentData> room = GetData(residentId);
    // A default `Guid` marks an empty place; an unknown room counts 0.
    return room ? std::ranges::count_if(room->HeroIds, [](const Guid& heroId) { return heroId != Guid(); }) : 0;
}

}  // namespace game
