#pragma once

#include "state/OpenStageMapInfo.h"

namespace game {

struct BattleOutcome;

/// The map of the main stages.
class StageMapWnd {
public:
    static void Create(const std::optional<OpenStageMapInfo>& info = {});
    /// For `ReturnTo`. It selects the stage that was fought, or after a first clear the next.
    static void OpenAfterBattle(const BattleOutcome& outcome);
};

}  // namespace game
