#include "ui/equipment/EquipIntactInfoWnd.h"

#include "core/NotBuiltYet.h"

namespace game {

void EquipIntactInfoWnd::Create(int32_t selectIndex, Text statusTip, Array<Ref<BattleEquip>> equip) {
    NotBuiltYet("EquipIntactInfoWnd");
}

}  // namespace game
