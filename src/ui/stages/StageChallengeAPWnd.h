#pragma once

#include "state/OpenStageMapInfo.h"

namespace game {

/// The challenges that cost only stamina.
class StageChallengeAPWnd {
public:
    static void Create(const std::optional<OpenStageMapInfo>& info = {});
};

}  // namespace game
