#pragma once

#include "state/teams/TeamClearShowData.h"

namespace game {

/// Edits the teams for stages.
class TeamWnd {
public:
    /// With a stage its rules hold; with the team of another player that is filled in.
    static void Create(uint32_t selectTeam, uint32_t stageId, Action<> closeAction,
                       const std::optional<TeamClearShowData>& clearShowData = {});
};

}  // namespace game
