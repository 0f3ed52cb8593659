#include "state/managers/MonthlyActivityManager.h"

namespace game {

static const ManagerService<MonthlyActivityManager> service;

void MonthlyActivityManager::LoadData(const Array<Ref<MonthlyActivityClient>>& datas) {
    _passes.Load(datas);
    SetReady();
}

}  // namespace game
