#pragma once

#include "state/OpenStageMapInfo.h"

namespace game {

/// The challenges of the week's days.
class StageChallengeWnd {
public:
    static void Create(const std::optional<OpenStageMapInfo>& info = {});
};

}  // namespace game
