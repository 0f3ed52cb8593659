#include "state/managers/ASMRItemManager.h"

namespace game {

static const ManagerService<ASMRItemManager> service;

void ASMRItemManager::LoadData(const Array<Ref<ASMRItemData>>& datas) {
    _dramas.Load(datas);
    SetReady();
}

}  // namespace game
