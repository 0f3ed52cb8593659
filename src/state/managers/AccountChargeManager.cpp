#include "state/managers/AccountChargeManager.h"

#include "core/GData.h"

namespace game {

static const ManagerService<AccountChargeManager> service;

void AccountChargeManager::LoadData(const Array<Ref<AccountChargeData>>& datas) {
    ReloadData(datas);
    SetReady();
}

void AccountChargeManager::ReloadData(const Array<Ref<AccountChargeData>>& datas) {
    _charges.Clear();
    UpdateData(datas);
}

void AccountChargeManager::UpdateData(const Array<Ref<AccountChargeData>>& datas) {
    if (_charges.Update(datas)) UpdateAction.Raise();
}

uint32_t AccountChargeManager::CalcChargePoint(uint32_t& usedChargePoint) const {
    return AccountChargeExtensions::CalcChargePoint(Datas(), GData::ServerTime(), 0, nullptr, usedChargePoint);
}

}  // namespace game
