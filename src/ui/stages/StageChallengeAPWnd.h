#pragma once

#include "ui/shared/stages/ChallengeAreasWnd.h"

namespace game {

/// The challenges that cost only stamina.
class StageChallengeAPWnd final : public ChallengeAreasWnd {
    COMPONENT(StageChallengeAPWnd)

public:
    static const WindowSetup Setup;
    static void Create(const std::optional<OpenStageMapInfo>& info = {});
    /// For `ReturnTo`.
    static void OpenAfterBattle(const BattleOutcome& outcome);
    void SetData(const std::optional<OpenStageMapInfo>& info);
};

}  // namespace game
