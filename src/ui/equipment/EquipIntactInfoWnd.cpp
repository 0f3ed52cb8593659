#include "ui/equipment/EquipIntactInfoWnd.h"

#include "core/LogManager.h"
#include "core/Widgets.h"
#include "rules/battle/BattleEquip.h"
#include "ui/equipment/EquipInfoWnd.h"
#include "ui/equipment/EquipKindInfoWnd.h"
#include "ui/equipment/EquipSetInfoWnd.h"
#include "ui/shared/equipment/EquipInfoBlocks.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/tabs/WrapStep.h"

namespace game {

COMPONENT_FIELDS(EquipIntactInfoWnd, _equipInfo, _changeArea, _leftArrow, _rightArrow)
COMPONENT_FIELDS(EquipSetInfoWnd, _setInfo)
COMPONENT_FIELDS(EquipKindInfoWnd, _equipKindAtlas, _arms, _armsText)
COMPONENT_FIELDS(EquipInfoWnd, _equipInfoBlock, _comment)
const WindowSetup EquipIntactInfoWnd::Setup {.Template = "Assets/Bundles/GUI/EquipIntactInfoWnd/EquipIntactInfoWnd"};
const WindowSetup EquipSetInfoWnd::Setup {.Template = "Assets/Bundles/GUI/EquipSetInfoWnd/EquipSetInfoWnd"};
const WindowSetup EquipKindInfoWnd::Setup {.Template = "Assets/Bundles/GUI/EquipKindInfoWnd/EquipKindInfoWnd"};
const WindowSetup EquipInfoWnd::Setup {.Template = "Assets/Bundles/GUI/EquipInfoWnd/EquipInfoWnd"};

void EquipIntactInfoWnd::Create(int32_t selectIndex, Text statusTip, Array<Ref<BattleEquip>> equip) {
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
    ChangeIndex(0);
}

void EquipIntactInfoWnd::ChangeIndex(int32_t addIndex) {
    _selectIndex = WrapStep(_selectIndex, static_cast<int>(_equips.Count()), addIndex);
    _equipInfo->SetData(_equips[_selectIndex]);
}

void EquipSetInfoWnd::Create(Row<EquipSetSetting> xml, uint32_t selectEffectId) {
    Open<EquipSetInfoWnd>(xml, selectEffectId);
}

void EquipSetInfoWnd::SetData(Row<EquipSetSetting> xml, uint32_t selectEffectId) {
    _setInfo->SetData(xml, selectEffectId);
}

void EquipKindInfoWnd::Create(ArmsType arms) {
    Open<EquipKindInfoWnd>(arms);
}

void EquipKindInfoWnd::SetData(ArmsType arms) {
    constexpr uint32_t kSwordText = 831;
    SetArmsSprite(_arms, _equipKindAtlas, arms);
    const bool isKnown = arms >= ArmsType::Sword && arms <= ArmsType::Special_Remotely;
    _armsText->text = isKnown ? GetString(kSwordText + static_cast<uint32_t>(arms) - static_cast<uint32_t>(ArmsType::Sword)) : Text("");
}

void EquipInfoWnd::Create(Row<EquipSetting> equipXml) {
    Open<EquipInfoWnd>(equipXml);
}

void EquipInfoWnd::SetData(Row<EquipSetting> equipXml) {
    _equipInfoBlock->SetEquipSetting(equipXml);
    _comment->text = equipXml ? equipXml->Comment : Text("");
}

}  // namespace game
