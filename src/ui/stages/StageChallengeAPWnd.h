#pragma once

#include "state/OpenStageMapInfo.h"

namespace game {

struct BattleOutcome;

/// The challenges that cost only stamina.
class StageChallengeAPWnd {
public:
    static void Create(const std::optional<OpenStageMapInfo>& info = {});
    /// For `ReturnTo`.
    static void OpenAfterBattle(const BattleOutcome& outcome);
};

}  // namespace game
