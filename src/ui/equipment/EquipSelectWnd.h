#pragma once

#include "core/Prelude.h"
#include "libs/utilities/Guid.h"

namespace game {

struct EquipSortFilterData;

/// The list of the player's gear.
class EquipSelectWnd {
public:
    /// Where the list stood when it was left.
    struct OpenInfo {
        Guid SelectEquip;
        std::shared_ptr<const EquipSortFilterData> SortFilterData;
        float ScrollPosition = 0;
    };

    static void Create(const std::optional<OpenInfo>& info = {});
};

}  // namespace game
