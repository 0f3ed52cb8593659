#include "state/managers/VoteManager.h"

namespace game {

static const ManagerService<VoteManager> service;

void VoteManager::LoadData(const Array<Ref<VoteData>>& datas) {
    _votes.Load(datas);
    SetReady();
}

}  // namespace game
