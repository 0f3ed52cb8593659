#include "ui/widgets/costs/ItemCost.h"

#include "core/Widgets.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/ItemPicture.h"

namespace game {

COMPONENT_FIELDS(ItemCost, _itemSmallAtlas, _costIcon, _costNormal, _costRed)

void ItemCost::SetData(uint32_t itemId, uint32_t amount) {
    Show(bool(Tables().Item.Find(itemId)));
    SetItemIcon(_costIcon, _itemSmallAtlas, itemId);
    const bool isEnough = HeldAmount(itemId) >= amount;
    _costNormal->text = _costRed->text = Format("{0}", amount);
    _costNormal->Show(isEnough);
    _costRed->Show(!isEnough);
}

}  // namespace game
