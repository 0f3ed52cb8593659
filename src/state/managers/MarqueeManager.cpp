#include "state/managers/MarqueeManager.h"

#include "core/GData.h"
#include "settings/TimeWindow.h"

namespace game {

static const ManagerService<MarqueeManager> service;

void MarqueeManager::LoadData(const Array<Ref<MarqueeData>>& datas) {
    _announcements.Clear();
    UpdateData(datas, nullptr);
    SetReady();
}

void MarqueeManager::UpdateData(const Array<Ref<MarqueeData>>& updateDatas, const Array<Guid>& removeIds) {
    _announcements.Update(updateDatas);
    for (const Guid& id : removeIds) _announcements.Remove(id);
    UpdateAction.Raise();
}

Array<Ref<MarqueeData>> MarqueeManager::GetShowData() const {
    const DateTime now = GData::ServerTime();
    auto shown = _announcements.Where(
        [&](const MarqueeData& data) { return InWindow(now, data.StartTime, data.EndTime, Ends::Included, Bounds::Literal); });
    std::ranges::stable_sort(shown, [](const auto& a, const auto& b) { return a->Order > b->Order; });
    return shown;
}

}  // namespace game
