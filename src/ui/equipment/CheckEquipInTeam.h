#pragma once

#include "core/Prelude.h"
#include "libs/utilities/Guid.h"

namespace game {

/// Whether a piece of gear is worn.
struct CheckEquipInTeam {
    /// The tip on the icon of a piece that is.
    static constexpr uint32_t kInTeamText = 721;

    /// In a team of any mode that keeps its teams; those of a temple hold nothing back.
    static bool IsEquipInTeam(const Guid& equipId);
};

}  // namespace game
