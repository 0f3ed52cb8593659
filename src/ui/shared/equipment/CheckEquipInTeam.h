#pragma once

#include "core/Prelude.h"
#include "libs/utilities/Guid.h"

namespace protocol {
struct EquipData;
}

namespace game {

struct CheckEquipInTeam {
    /// True when a stored team of any mode wears the piece. Teams of temples don't count.
    static bool IsEquipInTeam(const Guid& equipId);
    /// For `EquipObj::SetTip`: the text that marks a worn piece, else 0.
    static uint32_t TipOf(const Guid& equipId);
    /// The piece, while it can be sold or used up. Null when it is gone, locked or worn.
    static Ref<EquipData> FreePiece(const Guid& equipId);
};

}  // namespace game
