#include "ui/widgets/popups/AlertEquipNumberWnd.h"

#include "core/Widgets.h"
#include "rules/equips/EquipRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/EquipManager.h"

namespace game {

COMPONENT_FIELDS(AlertEquipNumberWnd, _totalNum, _allAmrs, _accessoryNum, _amuletNum)
const WindowSetup AlertEquipNumberWnd::Setup {.Template = "Assets/Bundles/GUI/Common/AlertEquipNumberWnd"};

void AlertEquipNumberWnd::Create() {
    Open<AlertEquipNumberWnd>();
}

void AlertEquipNumberWnd::SetData() {
    const Array<Ref<EquipData>>& owned = Service<EquipManager>().Datas();
    int arms = 0, accessories = 0, amulets = 0;
    for (const Ref<EquipData>& piece : owned) {
        Row<EquipSetting> xml = Tables().Equip.Find(piece->EquipId);
        if (!xml) continue;
        int& count = xml->Kind == EquipKind::Accessory ? accessories : xml->Kind == EquipKind::Amulet ? amulets : arms;
        ++count;
    }
    _totalNum->text = Format("{0}/{1}", owned.Count(), GetParameter<uint32_t>(ParameterDefine::Equip_MaxGetAmount));
    _allAmrs->text = Format("{0}", arms);
    _accessoryNum->text = Format("{0}", accessories);
    _amuletNum->text = Format("{0}", amulets);
}

}  // namespace game
