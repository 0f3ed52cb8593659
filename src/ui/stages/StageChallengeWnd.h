#pragma once

#include "state/OpenStageMapInfo.h"

namespace game {

struct BattleOutcome;

/// The challenges of the week's days.
class StageChallengeWnd {
public:
    static void Create(const std::optional<OpenStageMapInfo>& info = {});
    /// For `ReturnTo`.
    static void OpenAfterBattle(const BattleOutcome& outcome);
};

}  // namespace game
