#pragma once

#include "core/Prelude.h"
#include "libs/utilities/Guid.h"

namespace game {

/// The hero of one slot and what it wears, while the team editor changes them.
struct EditEquipData {
    Guid HeroId, Equip1, Equip2, Equip3;

    EditEquipData Clone() const { return *this; }
    /// Compares only the equipment.
    bool HasChange(const std::optional<EditEquipData>& data) const {
        return data && (Equip1 != data->Equip1 || Equip2 != data->Equip2 || Equip3 != data->Equip3);
    }
};

}  // namespace game
