/*
 * Holds a guild war's explore records in a map keyed by explore id, so a later record takes the
 * place of an earlier one with the same id.
 */
#include "ui/guild/war/GuildWarExploreHelper.h"

#include "state/managers/ExploreManager.h"

namespace game {

void GuildWarExploreHelper::LoadData(const Array<Ref<GuildWarExploreData>>& records) {
    if (records.IsNull()) return;
    // The null check comes first, so an empty list still wipes the records.
    _records.clear();
    UpdateData(records);
}

void GuildWarExploreHelper::UpdateData(const Array<Ref<GuildWarExploreData>>& records) {
    for (const Ref<GuildWarExploreData>& record : records) {
        if (record) _records[record->ExploreId] = record;
    }
}

int32_t GuildWarExploreHelper::MaxExploreHeroAmount() const {
    return Service<ExploreManager>().MaxExploreHeroAmount();
}

Ref<IExploreData> GuildWarExploreHelper::GetData(uint32_t id) const {
    auto found = _records.find(id);
    return found == _records.end() ? nullptr : found->second;
}

Array<Ref<IExploreData>> GuildWarExploreHelper::Datas() const {
    Array<Ref<IExploreData>> datas;
    // The map is sorted, so the list comes out by ascending explore id.
    for (const auto& record : _records | std::views::values) datas.Add(record);
    return datas;
}

}  // namespace game
