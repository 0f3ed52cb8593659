/*
 * Fills the boss store from the login's list before the manager reports itself ready.
 */
#include "state/managers/ArriveBossManager.h"

namespace game {

static const ManagerService<ArriveBossManager> service;

void ArriveBossManager::LoadData(const Array<Ref<ArriveBossData>>& datas) {
    _bosses.Load(datas);
    SetReady();
}

}  // namespace game
