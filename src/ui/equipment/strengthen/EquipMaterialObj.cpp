#include "ui/equipment/strengthen/EquipMaterialObj.h"

#include "core/Widgets.h"
#include "rules/items/ItemRows.h"
#include "state/managers/ItemManager.h"

namespace game {

COMPONENT_FIELDS(EquipMaterialObj, _itemObj, _name, _haveAmount, _needAmount)

static constexpr uint32_t kTooFewText = 913;

void EquipMaterialObj::OnCreated() {
    _itemObj->OnClick({this, [this] { ClickItemAction(_itemObj->ItemXml); }});
}

void EquipMaterialObj::SetData(uint32_t itemId, uint32_t needAmount) {
    Row<ItemSetting> item = Tables().Item.Find(itemId);
    const uint32_t held = Service<ItemManager>().GetItemAmount(itemId);
    _isMaterialEnough = !item || held >= needAmount;
    Show(bool(item));
    if (!item) return;
    _itemObj->SetData(item);
    _name->text = item->Name;
    _haveAmount->text = _isMaterialEnough ? Format("{0}", held) : FormatString(kTooFewText, held);
    _needAmount->text = Format("{0}", needAmount);
}

}  // namespace game
