/*
 * Shows one kind of gear from its settings row: Create opens the window with the row, SetData
 * hands it to the info block and writes its comment.
 */
#include "ui/equipment/EquipInfoWnd.h"

#include "core/Widgets.h"
#include "rules/equips/EquipRows.h"
#include "ui/shared/equipment/EquipInfoBlocks.h"

namespace game {

COMPONENT_FIELDS(EquipInfoWnd, _equipInfoBlock, _comment)
const WindowSetup EquipInfoWnd::Setup {.Template = "Assets/Bundles/GUI/EquipInfoWnd/EquipInfoWnd"};

void EquipInfoWnd::Create(Row<EquipSetting> equipXml) {
    Open<EquipInfoWnd>(equipXml);
}

void EquipInfoWnd::SetData(Row<EquipSetting> equipXml) {
    _equipInfoBlock->SetEquipSetting(equipXml);
    // Without a row the text is emptied.
    _comment->text = equipXml ? equipXml->Comment : Text("");
}

}  // namespace game
