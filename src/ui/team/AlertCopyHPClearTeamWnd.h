#pragma once

#include "state/teams/TeamClearShowData.h"
#include "ui/team/PassClearTeamWnd.h"

namespace game {

/// Asks before another player's team is copied into that of a mode.
class AlertCopyHPClearTeamWnd {
public:
    static void Create(PassClearTeamProcessType processType, uint32_t targetTowerId, uint32_t targetTeamId, int32_t wave,
                       const TeamClearShowData& data, Action<> callBack);
};

}  // namespace game
