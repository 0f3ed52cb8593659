/*
 * Pages through a list of equipment, one piece at a time. SetData stores the list and the start
 * index, and ChangeIndex does every page change, the first one included.
 */
#include "ui/equipment/EquipIntactInfoWnd.h"

#include "core/LogManager.h"
#include "core/Widgets.h"
#include "rules/battle/BattleEquip.h"
#include "ui/shared/equipment/EquipInfoBlocks.h"
#include "ui/widgets/tabs/WrapStep.h"

namespace game {

COMPONENT_FIELDS(EquipIntactInfoWnd, _equipInfo, _changeArea, _leftArrow, _rightArrow)
const WindowSetup EquipIntactInfoWnd::Setup {.Template = "Assets/Bundles/GUI/EquipIntactInfoWnd/EquipIntactInfoWnd"};

void EquipIntactInfoWnd::Create(int32_t selectIndex, Text statusTip, Array<Ref<BattleEquip>> equip) {
    // ChangeIndex reads an element of the list, so an empty one must not get through.
    if (equip.IsEmpty()) return LogManager::LogWarning("BattleEquip's length is zero.");
    Open<EquipIntactInfoWnd>(selectIndex, statusTip, equip);
}

void EquipIntactInfoWnd::SetData(int32_t selectIndex, const Text& statusTip, const Array<Ref<BattleEquip>>& equips) {
    _equips = equips;
    _selectIndex = selectIndex;
    _equipInfo->Initialize();
    _equipInfo->SetStatusTip(statusTip);
    _changeArea->Show(equips.Count() > 1);
    _leftArrow->Click.Add({this, [this] { ChangeIndex(-1); }});
    _rightArrow->Click.Add({this, [this] { ChangeIndex(1); }});
    // A step of 0 shows the start piece by the same path as the arrows, so a bad start index is
    // corrected there too.
    ChangeIndex(0);
}

void EquipIntactInfoWnd::ChangeIndex(int32_t addIndex) {
    _selectIndex = WrapStep(_selectIndex, static_cast<int>(_equips.Count()), addIndex);
    _equipInfo->SetData(_equips[_selectIndex]);
}

}  // namespace game
