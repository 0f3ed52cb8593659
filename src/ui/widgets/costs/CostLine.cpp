#include "ui/widgets/costs/CostLine.h"

#include "core/Widgets.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

COMPONENT_FIELDS(CostLine, _itemSmallAtlas, _icons, _name, _beforeNum, _afterNum, _enoughColor, _shortColor, _remainsTextId)

void CostLine::SetData(uint32_t itemId, int64_t owned, int64_t cost) {
    SetChange(itemId, owned, owned - cost);
    SetRemains(owned - cost, cost);
}

void CostLine::SetRemains(int64_t remains, int64_t cost) {
    _afterNum->text = FormatString(_remainsTextId, remains, cost);
}

void CostLine::SetName(const Text& name) {
    _name->text = name;
}

void CostLine::SetChange(uint32_t itemId, int64_t before, std::optional<int64_t> after) {
    for (const Handle<Image>& icon : _icons) SetItemIcon(icon, _itemSmallAtlas, itemId);
    _name->text = ItemName(itemId);
    _beforeNum->text = Format("{0}", before);
    _afterNum->text = after ? Format("{0}", *after) : Text("-");
    _afterNum->color = after.value_or(0) >= 0 ? _enoughColor : _shortColor;
}

}  // namespace game
