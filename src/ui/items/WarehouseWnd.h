#pragma once

#include "ui/shared/equipment/EquipActions.h"
#include "ui/shared/equipment/EquipSortFilterData.h"
#include "ui/shared/items/ItemInfoPanel.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/shared/ways/GetWayRouter.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/lists/GridView.h"

namespace protocol {
struct M2C_EquipSell;
struct M2C_SelectTreasureItem;
struct M2C_SetAutoEquipSellSet;
}  // namespace protocol

namespace game {

class EquipInfoPanel;
class EquipObj;
class EquipSortButton;
class ResShowObj;

/// A piece of gear in the warehouse's grid.
class WarehouseEquipSlot final : public Component {
    COMPONENT(WarehouseEquipSlot)

public:
    void OnClick(Action<> click);
    /// `sellNumber` counts the pieces that are marked for sale, from 1. It is 0 for an unmarked piece.
    void SetData(const Ref<BattleEquip>& equip, EquipSortType sortType, const Guid& selected, int32_t sellNumber);

private:
    Handle<EquipObj> _equipObj;
    Handle<SceneObject> _equipSellObj;
    Handle<Label> _equipSellText;
};

/// The player's gear and items in a grid, with details of the selected one beside it. Gear is sold here, and chests are opened.
class WarehouseWnd final : public ScreenWindow {
    COMPONENT(WarehouseWnd)

public:
    enum class WarehouseTabType : int32_t { Equip, NurturedItem, OtherItem };

    static const WindowSetup Setup;
    /// Selects this item. 0 opens the gear.
    static void Create(uint32_t defaultItemId);
    void SetData(uint32_t defaultItemId);

protected:
    void OnBackKey() override {
        if (_sellMode) return SetSellMode(false);
        CloseWnd();
    }
    void OnOutdated() override;

private:
    Array<Handle<TabButtonObj>> _tabWarehouseTypeBtns, _tabEquipTypeBtns;
    Handle<SceneObject> _itemPage, _equipPage, _itemNoDataTip, _equipNoDataTip;
    Handle<ScrollList> _itemScroller, _equipScroller;
    Handle<ItemObj> _itemObjTemplate;
    Handle<WarehouseEquipSlot> _equipSlotTemplate;
    Handle<ItemInfoPanel> _itemInfo;
    Handle<EquipInfoPanel> _equipInfo;
    Handle<Button> _itemUseBtn, _itemExpirationBtn, _itemSynthesisBtn, _totalEquipHaveBtn, _removeEquipBtn;
    Handle<Label> _backBtnText, _totalEquipHave;
    Handle<SceneObject> _equipOverTip;

    Asset<SpriteAtlas> _equipKindAtlas;
    Handle<EquipSortButton> _sortBtnSet;
    Handle<SceneObject> _filterObj;
    Handle<Image> _filterInfoKind;
    Handle<Label> _filterText;

    Array<Handle<Button>> _equipSellModeChangeBtns;  // the first enters the sell mode, the others leave it
    Handle<Button> _equipSellResetBtn, _equipFastSellBtn, _equipSellSendBtn, _equipSellSetBtn;
    Array<Handle<SceneObject>> _sellPanel;
    Handle<SceneObject> _equipSellSendBtnMask, _equipSellSetTip;
    Handle<Label> _equipSellAmount;
    Handle<ResShowObj> _equipResShowObj;

    TabSet<WarehouseTabType> _tabs;
    TabSet<EquipShowTabType> _equipTabs;
    GridView<Ref<ItemData>, ItemObj> _showItems;
    GridView<Ref<BattleEquip>, WarehouseEquipSlot> _showEquips;
    EquipSortFilterData _sortFilterData;
    Guid _selectItemId, _selectEquipId;
    bool _sellMode = false;
    Array<Guid> _sellEquipIds;  // in the order of marking
    EquipActions _equipActions;
    GetWayRouter _ways;
    Busy _busy;

    // WarehouseWnd.cpp: the tabs and the items.
    /// Lists the selected tab from the top, or from this item, and ends the sell mode.
    void ReloadListData(uint32_t defaultSelectItemId = 0);
    void BindItems();
    Array<Ref<ItemData>> ListedItems() const;
    void ReloadItems(uint32_t defaultSelectItemId);
    /// Updates the list without scrolling. If the selected stack is gone, selects the first.
    void UpdateItems();
    void FillItem(const Ref<ItemData>& listed, ItemObj& icon);
    void SelectItem(const Guid& uniqueId);
    void GoToPlace(GetWayType type, AnyRow xml);
    void SelectItemTreasureWndBack(Ref<M2C_SelectTreasureItem> reply);

    // WarehouseWndGear.cpp: the gear.
    void BindEquips();
    Array<Ref<BattleEquip>> ListedEquips() const;
    void ReloadEquips();
    void UpdateSortFilterShow();
    void SelectFirstEquip();
    void SelectEquip(const Guid& uniqueId);
    void ShowSelectedEquip();
    void SortFilterBack(EquipSortFilterData data);
    void LockBtnClick();
    /// Updates the list without scrolling, and keeps the sell mode. If the selected piece is gone, selects the first.
    void UpdateEquips();
    void ShowEquipCount();

    // WarehouseWndGear.cpp: selling.
    void BindSelling();
    void SetSellMode(bool sellMode);
    void SetSellAmount();
    void ToggleSellMark(const Guid& uniqueId);
    void EquipFastSellBtnClick();
    void ArmsSellFilterBack(EquipSortFilterData data);
    /// Leaves out pieces that are locked or worn.
    void OfferForSale(const Array<Guid>& uniqueIds);
    void EquipSellResultEndCall(Ref<M2C_EquipSell> reply);
    void ClickAutoEquipSellSet();
    void SendAutoEquipSellSet(EquipSortFilterData data);
    void RecvAutoEquipSellSet(Ref<M2C_SetAutoEquipSellSet> reply);
    void UpdateAutoSellTip();
};

}  // namespace game
