#pragma once

#include "core/Prelude.h"

namespace game {

struct EquipSetSetting;

/// The effects of a set of gear.
class EquipSetInfoWnd {
public:
    /// 0 shows every effect.
    static void Create(Row<EquipSetSetting> xml, uint32_t selectEffectId = 0);
};

}  // namespace game
