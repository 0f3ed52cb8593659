#pragma once

#include "core/Prelude.h"

namespace game {

/// The floors of a tower.
class TowerStageWnd {
public:
    static void Create(uint32_t towerId = 1);
    static void CreateWithTowerStage(uint32_t towerStageId);
};

}  // namespace game
