/*
 * Swaps in the whole coin record at login and on later updates, and raises UpdateCoinAction after
 * storing it, so that handlers read the new values. A null record changes nothing and raises
 * nothing.
 */
#include "state/managers/CoinManager.h"

#include "state/managers/AccountChargeManager.h"

namespace game {

static const ManagerService<CoinManager> service;

void CoinManager::LoadData(const Ref<CoinData>& coinData) {
    UpdateData(coinData);
    SetReady();
}

void CoinManager::UpdateData(const Ref<CoinData>& coinData) {
    if (!coinData) return;
    _coinData = coinData;
    UpdateCoinAction.Raise();
}

uint32_t CoinManager::ChargePoint() const {
    uint32_t used = 0;
    return Service<AccountChargeManager>().CalcChargePoint(used);
}

}  // namespace game
