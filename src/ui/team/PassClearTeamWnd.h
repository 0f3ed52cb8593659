#pragma once

#include "state/teams/TeamClearShowData.h"

namespace game {

/// The kind of team that another player's is copied into.
enum class PassClearTeamProcessType : uint8_t { Normal, Tower, TowerEx, Expedition, DamageBattle };

/// The teams with which other players have cleared a stage.
class PassClearTeamWnd {
public:
    /// `updateTeamInfo` runs after one was copied; `callBack` gets the wave and the team that is to be used.
    static void Create(PassClearTeamProcessType processType, uint32_t targetTowerId, uint32_t targetTeamId, uint32_t stageId,
                       Action<> updateTeamInfo, Action<int32_t, TeamClearShowData> callBack);
};

}  // namespace game
