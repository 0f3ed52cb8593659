#pragma once

#include "core/Prelude.h"
#include "libs/utilities/Guid.h"

namespace protocol {
struct EquipData;
}

namespace game {

/// Whether a piece of gear is worn.
struct CheckEquipInTeam {
    /// In a team of any mode that keeps its teams; those of a temple hold nothing back.
    static bool IsEquipInTeam(const Guid& equipId);
    /// For `EquipObj::SetTip`: the text that marks a worn piece, else 0.
    static uint32_t TipOf(const Guid& equipId);
    /// The piece, while it can be sold or used up. Null when it is gone, locked or worn.
    static Ref<EquipData> FreePiece(const Guid& equipId);
};

}  // namespace game
