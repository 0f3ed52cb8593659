// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/equipment/EquipStrengthenWnd.h"

namespace game {

void EquipStrengthenWnd::Create(const OpenInfo&) {
    NotBuiltYet("EquipStrengthenWnd");
}

}  // namespace game
