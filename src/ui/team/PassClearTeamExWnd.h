#pragma once

#include "core/Prelude.h"

namespace game {

/// The teams with which other players have cleared an EX floor of a tower.
class PassClearTeamExWnd {
public:
    static void Create(uint32_t targetTowerId, uint32_t targetTeamId, uint32_t stageId, Action<> updateTeamInfo);
};

}  // namespace game
