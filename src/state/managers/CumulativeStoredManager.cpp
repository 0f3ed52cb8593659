/*
 * Stores one record per top-up event and answers from it how much was topped up and whether a
 * reward was taken.
 */
#include "state/managers/CumulativeStoredManager.h"

namespace game {

static const ManagerService<CumulativeStoredManager> service;

void CumulativeStoredManager::LoadData(const Array<Ref<CumulativeStoredData>>& datas) {
    _events.Load(datas);
    SetReady();
}

uint32_t CumulativeStoredManager::HaveAmount(uint32_t cumulativeStoredId) const {
    return _events.ValueOf(cumulativeStoredId, &CumulativeStoredData::CumulativeAmount);
}

bool CumulativeStoredManager::IsGetAward(uint32_t cumulativeStoredId, uint32_t settingId) const {
    Ref<CumulativeStoredData> event = GetData(cumulativeStoredId);
    // Null entries are skipped, and without a record for the event no reward counts as taken.
    return event && std::ranges::any_of(event->RewardLists, [&](const auto& taken) { return taken && taken->SettingId == settingId; });
}

}  // namespace game
