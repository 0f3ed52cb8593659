/*
 * Finds the floors of a tower's track and converts between a floor's row and its number. The
 * numbering comes from Of, which sorts by id: a floor's number is its position plus one. Of
 * searches the table anew on each call, whereas Reached works on a list that the caller already
 * has.
 */
#include "rules/towers/TowerFloors.h"

#include "settings/GameSettingContext.h"
#include "settings/RowSearch.h"

namespace game {

Array<Row<TowerStageSetting>> TowerFloors::Of(const GameSettingContext& settings, uint32_t towerId, DifficultType track) {
    auto fits = [&](Row<TowerStageSetting> floor) { return floor->TowerId == towerId && floor->DiffType == track; };
    return SortedById(RowsWhere(settings.TowerStage, fits));
}

int32_t TowerFloors::NumberOf(const GameSettingContext& settings, const TowerStageSetting& floor) {
    const Array<Row<TowerStageSetting>> floors = Of(settings, floor.TowerId, floor.DiffType);
    const auto found = std::ranges::find(floors, floor.Id, [](Row<TowerStageSetting> row) { return row->Id; });
    return found == floors.end() ? 1 : static_cast<int32_t>(found - floors.begin()) + 1;
}

Row<TowerStageSetting> TowerFloors::Reached(const Array<Row<TowerStageSetting>>& floors, int32_t cleared) {
    // Has to come first: with no floors the upper bound below would be -1, under the lower bound
    // of 0, which std::clamp doesn't allow.
    if (floors.IsEmpty()) return nullptr;
    // The count of cleared floors is also the position of the next one. Of 10 floors, 3 cleared
    // gives position 3, the fourth floor, and 10 cleared is held at 9, the top.
    return floors[std::clamp(cleared, 0, static_cast<int32_t>(floors.Count()) - 1)];
}

Row<TowerStageSetting> TowerFloors::OpenedBy(const GameSettingContext& settings, uint32_t towerId, int32_t normalFloor) {
    return FirstRowWhere(Of(settings, towerId, DifficultType::EX),
                         [&](Row<TowerStageSetting> floor) { return std::cmp_equal(floor->ExOpenFloor, normalFloor); });
}

}  // namespace game
