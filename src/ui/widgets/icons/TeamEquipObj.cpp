#include "ui/widgets/icons/TeamEquipObj.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/battle/BattleEquip.h"
#include "state/extensions/EquipExtensions.h"
#include "state/managers/EquipManager.h"

namespace game {

COMPONENT_FIELDS(TeamEquipObj, _equipIconAtlas, _equipRareAtlas, _equipBackground, _equipIcon, _equipSetTag)

void TeamEquipObj::SetData(const Guid& equipId) {
    Ref<EquipData> data = Service<EquipManager>().GetData(equipId);
    SetData(data ? Tables().Equip.Find(data->EquipId) : nullptr);
}

void TeamEquipObj::SetData(const Ref<BattleEquip>& equip) {
    Show(bool(equip));
    if (equip) Draw(equip->Xml);
}

void TeamEquipObj::SetData(Row<EquipSetting> xml) {
    Show(bool(xml));
    if (xml) Draw(xml);
}

void TeamEquipObj::Draw(Row<EquipSetting> xml) {
    EquipExtensions::SetBackgroundPic(xml ? xml->Rare : EquipRare::None, _equipBackground, _equipRareAtlas);
    SetSprite(_equipIcon, _equipIconAtlas, xml ? xml->Icon : Text(), {.NativeSize = true});
}

}  // namespace game
