#pragma once

#include "core/Prelude.h"

namespace game {

struct BattleOutcome;

/// The list of expeditions.
class ExpeditionSelectWnd {
public:
    /// Opens the map instead while one runs.
    static void Create();
    /// For `ReturnTo`. After a battle of an event's expedition its map opens.
    static void OpenAfterBattle(const BattleOutcome& outcome, uint32_t expeditionId);
};

}  // namespace game
