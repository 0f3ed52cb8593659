#pragma once

#include "state/OpenStageMapInfo.h"

namespace game {

/// The map of the main stages.
class StageMapWnd {
public:
    static void Create(const std::optional<OpenStageMapInfo>& info = {});
};

}  // namespace game
