#pragma once

#include "core/Prelude.h"

namespace game {

class BattleEquip;

/// Tells all about pieces of equipment, one a page.
class EquipIntactInfoWnd final {
public:
    static void Create(int32_t selectIndex, Text statusTip, Array<Ref<BattleEquip>> equip);
};

}  // namespace game
