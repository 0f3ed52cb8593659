/*
 * Shows a gear set and its effects: Create opens the window with the set's row and the chosen
 * effect, and SetData passes both on to the set panel.
 */
#include "ui/equipment/EquipSetInfoWnd.h"

#include "core/Widgets.h"
#include "ui/shared/equipment/EquipInfoBlocks.h"

namespace game {

COMPONENT_FIELDS(EquipSetInfoWnd, _setInfo)
const WindowSetup EquipSetInfoWnd::Setup {.Template = "Assets/Bundles/GUI/EquipSetInfoWnd/EquipSetInfoWnd"};

void EquipSetInfoWnd::Create(Row<EquipSetSetting> xml, uint32_t selectEffectId) {
    Open<EquipSetInfoWnd>(xml, selectEffectId);
}

void EquipSetInfoWnd::SetData(Row<EquipSetSetting> xml, uint32_t selectEffectId) {
    _setInfo->SetData(xml, selectEffectId);
}

}  // namespace game
