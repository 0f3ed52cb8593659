/*
 * Replaces the stored pages with the login's list, then marks the manager as ready.
 */
#include "state/managers/ArriveBookManager.h"

namespace game {

static const ManagerService<ArriveBookManager> service;

void ArriveBookManager::LoadData(const Array<Ref<ArriveBookData>>& datas) {
    _books.Load(datas);
    SetReady();
}

}  // namespace game
