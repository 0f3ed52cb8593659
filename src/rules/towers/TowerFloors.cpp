#include "rules/towers/TowerFloors.h"

#include "settings/GameSettingContext.h"

namespace game {

Array<Row<TowerStageSetting>> TowerFloors::Of(const GameSettingContext& settings, uint32_t towerId, DifficultType track) {
    Array<Row<TowerStageSetting>> floors = Empty;
    for (Row<TowerStageSetting> floor : settings.TowerStage) {
        if (floor->TowerId == towerId && floor->DiffType == track) floors.Add(floor);
    }
    std::ranges::sort(floors, {}, [](Row<TowerStageSetting> floor) { return floor->Id; });
    return floors;
}

int32_t TowerFloors::NumberOf(const GameSettingContext& settings, const TowerStageSetting& floor) {
    const Array<Row<TowerStageSetting>> floors = Of(settings, floor.TowerId, floor.DiffType);
    const auto found = std::ranges::find(floors, floor.Id, [](Row<TowerStageSetting> row) { return row->Id; });
    return found == floors.end() ? 1 : static_cast<int32_t>(found - floors.begin()) + 1;
}

Row<TowerStageSetting> TowerFloors::Reached(const Array<Row<TowerStageSetting>>& floors, int32_t cleared) {
    if (floors.IsEmpty()) return nullptr;
    return floors[std::clamp(cleared, 0, static_cast<int32_t>(floors.Count()) - 1)];
}

Row<TowerStageSetting> TowerFloors::OpenedBy(const GameSettingContext& settings, uint32_t towerId, int32_t normalFloor) {
    for (Row<TowerStageSetting> floor : Of(settings, towerId, DifficultType::EX)) {
        if (std::cmp_equal(floor->ExOpenFloor, normalFloor)) return floor;
    }
    return nullptr;
}

}  // namespace game
