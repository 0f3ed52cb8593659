#pragma once

#include "rules/towers/TowerRows.h"

namespace game {

class GameSettingContext;

/// A tower has two tracks, the normal and the EX one. The floors of each count from 1, in the order of their ids.
struct TowerFloors {
    /// From the ground up.
    static Array<Row<TowerStageSetting>> Of(const GameSettingContext& settings, uint32_t towerId, DifficultType track);
    /// The floor's number in its track; 1 for a row that the table lacks.
    static int32_t NumberOf(const GameSettingContext& settings, const TowerStageSetting& floor);
    /// The floor above the cleared ones, else the top one. Null for a track without floors.
    static Row<TowerStageSetting> Reached(const Array<Row<TowerStageSetting>>& floors, int32_t cleared);
    /// The EX floor that the win of this normal floor opens, if any.
    static Row<TowerStageSetting> OpenedBy(const GameSettingContext& settings, uint32_t towerId, int32_t normalFloor);
};

}  // namespace game
