#include "ui/equipment/sell/SellFilters.h"

#include "core/Widgets.h"

namespace game {

COMPONENT_FIELDS(ArmsSellFilterWnd, _haveEnchantBtns, _sell_LvBtns)
COMPONENT_FIELDS(EquipSellSetWnd, _equipKindFilterBtns)
const WindowSetup ArmsSellFilterWnd::Setup {.Template = "Assets/Bundles/GUI/WarehouseWnd/ArmsSellFilterWnd"};
const WindowSetup EquipSellSetWnd::Setup {.Template = "Assets/Bundles/GUI/WarehouseWnd/EquipSellSetWnd"};

void ArmsSellFilterWnd::Create(const EquipSortFilterData& data, BackAction backAction) {
    Open<ArmsSellFilterWnd>(backAction, data);
}

void ArmsSellFilterWnd::SetData(const EquipSortFilterData& data) {
    using Enchant = EquipSortFilterData::EquipHaveEnchantFilter;
    using enum EquipSortFilterData::EquipSell_Lv_Filter;
    _armsKindFilterBtns->Show(data.TabType == EquipShowTabType::Arms);
    Bind(_haveEnchantBtns, &EquipSortFilterData::HaveEnchantFilterType, {Enchant::All, Enchant::Have, Enchant::No});
    Bind(_sell_LvBtns, &EquipSortFilterData::Sell_Lv_FilterType, {All, Lv5_Following, Lv10_Following, Lv15_Following});
    Edit(data);
}

void EquipSellSetWnd::Create(const EquipSortFilterData& data, BackAction backAction) {
    Open<EquipSellSetWnd>(backAction, data);
}

void EquipSellSetWnd::SetData(const EquipSortFilterData& data) {
    using enum EquipKind;
    BindFlags(_equipKindFilterBtns,
              {AllEquip, Sword, Polearm, Fist, Wand, Bow, Gun, Special_Short, Special_Medium, Special_Remotely, Accessory, Amulet},
              &EquipSortFilterData::SetEquipFilter, &EquipSortFilterData::CheckEquipFilter);
    Edit(data);
}

}  // namespace game
