#pragma once

#include "protocol/Teams.h"
#include "settings/GameSettingContext.h"

namespace game {

/// Positions and waves count from 1.
inline constexpr int32_t MaxPosition = 5, MaxWave = 3;

struct TeamProcess {
    /// The result that the server would send for the name.
    static M2C_EditTeamName::ResultType CheckTeamName(const GameSettingContext& settings, const Text& teamName);
};

}  // namespace game
