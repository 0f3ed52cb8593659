#include "ui/items/WarehouseWnd.h"

#include "core/Widgets.h"
#include "state/WndGroupValueType.h"
#include "state/managers/ItemManager.h"
#include "ui/items/ItemExpiry.h"
#include "ui/items/SelectItemTreasureWnd.h"
#include "ui/items/synthesis/ItemSynthesisWnd.h"
#include "ui/shared/equipment/EquipInfoBlocks.h"
#include "ui/shared/equipment/EquipSortFilterWnd.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

namespace game {

COMPONENT_FIELDS(WarehouseWnd, _tabWarehouseTypeBtns, _tabEquipTypeBtns, _itemPage, _equipPage, _itemNoDataTip, _equipNoDataTip,
                 _itemScroller, _equipScroller, _itemObjTemplate, _equipSlotTemplate, _itemInfo, _equipInfo, _itemUseBtn,
                 _itemExpirationBtn, _itemSynthesisBtn, _totalEquipHaveBtn, _removeEquipBtn, _backBtnText, _totalEquipHave, _equipOverTip,
                 _equipKindAtlas, _sortBtnSet, _filterObj, _filterInfoKind, _filterText, _equipSellModeChangeBtns, _equipSellResetBtn,
                 _equipFastSellBtn, _equipSellSendBtn, _equipSellSetBtn, _sellPanel, _equipSellSendBtnMask, _equipSellSetTip,
                 _equipSellAmount, _equipResShowObj)
const WindowSetup WarehouseWnd::Setup {.Template = "Assets/Bundles/GUI/WarehouseWnd/WarehouseWnd", .On = Layer::Main};

static constexpr uint32_t kTitleText = 5206;

void WarehouseWnd::Create(uint32_t defaultItemId) {
    Open<WarehouseWnd>(defaultItemId);
}

void WarehouseWnd::SetData(uint32_t defaultItemId) {
    using enum WarehouseTabType;
    _backBtnText->text = GetString(kTitleText);
    BindItems();
    BindEquips();
    BindSelling();

    Row<ItemSetting> item = Tables().Item.Find(defaultItemId);
    _tabs.Bind(_tabWarehouseTypeBtns, {{Equip}, {NurturedItem}, {OtherItem}});
    _tabs.Select(!item ? Equip : IsNurturedItem(item->ItemType) ? NurturedItem : OtherItem);
    _tabs.OnShow = {this, [this](WarehouseTabType) { ReloadListData(); }};
    ReloadListData(defaultItemId);
    ShowHelpOnFirstVisit(WndGroupValueType::WarehouseWnd);
}

void WarehouseWnd::ReloadListData(uint32_t defaultSelectItemId) {
    const bool isEquip = _tabs.Selected() == WarehouseTabType::Equip;
    _equipPage->Show(isEquip);
    _itemPage->Show(!isEquip);
    SetSellMode(false);
    if (isEquip) return ReloadEquips();
    ReloadItems(defaultSelectItemId);
}

void WarehouseWnd::BindItems() {
    _showItems.Init(_itemScroller, _itemObjTemplate, {this, &WarehouseWnd::FillItem});
    _showItems.WhenEmpty = _itemNoDataTip;
    _showItems.OnClick = {this, [this](const Ref<ItemData>& stack, ItemObj&) { SelectItem(stack->UniqueId); }};
    _itemInfo->OnPlace = {this, &WarehouseWnd::GoToPlace};
    _itemUseBtn->Click.Add(
        {this, [this] { SelectItemTreasureWnd::Create(_selectItemId, {this, &WarehouseWnd::SelectItemTreasureWndBack}); }});
    _itemExpirationBtn->Click.Add({this, [] { ItemExpirationWnd::Create(); }});
    _itemSynthesisBtn->Click.Add({this, [this] { ItemSynthesisWnd::Create({this, &WarehouseWnd::UpdateItems}); }});
}

Array<Ref<ItemData>> WarehouseWnd::ListedItems() const {
    Array<Ref<ItemData>> stacks = Empty;
    for (const HeldItem& item : WarehouseItems(_tabs.Selected() == WarehouseTabType::NurturedItem)) stacks.Add(item.Data);
    return stacks;
}

void WarehouseWnd::ReloadItems(uint32_t defaultSelectItemId) {
    _itemSynthesisBtn->Show(_tabs.Selected() == WarehouseTabType::NurturedItem);
    Array<Ref<ItemData>> stacks = ListedItems();
    auto wanted = std::ranges::find_if(stacks, [=](const Ref<ItemData>& stack) { return stack->ItemId == defaultSelectItemId; });
    const int index = wanted == stacks.end() ? 0 : static_cast<int>(wanted - stacks.begin());
    const Guid selected = stacks.IsEmpty() ? Guid() : stacks[index]->UniqueId;
    _showItems.Show(std::move(stacks));
    if (index != 0) _showItems.JumpTo(index);
    SelectItem(selected);
}

void WarehouseWnd::OnOutdated() {
    if (_tabs.Selected() == WarehouseTabType::Equip) return UpdateEquips();
    UpdateItems();
}

void WarehouseWnd::UpdateItems() {
    _showItems.Update(ListedItems());
    const Array<Ref<ItemData>>& stacks = _showItems.Items();
    const bool isListed = std::ranges::any_of(stacks, [this](const Ref<ItemData>& stack) { return stack->UniqueId == _selectItemId; });
    if (isListed) return SelectItem(_selectItemId);
    SelectItem(stacks.IsEmpty() ? Guid() : stacks.First()->UniqueId);
}

void WarehouseWnd::FillItem(const Ref<ItemData>& listed, ItemObj& icon) {
    icon.SetData(listed);
    icon.SetSelect(listed->UniqueId == _selectItemId);
}

void WarehouseWnd::SelectItem(const Guid& uniqueId) {
    _selectItemId = uniqueId;
    _showItems.Refresh();
    const Ref<ItemData> stack = Service<ItemManager>().GetItem(uniqueId);
    Row<ItemSetting> item = stack ? Tables().Item.Find(stack->ItemId) : nullptr;
    _itemUseBtn->Show(item && item->ItemFeature == ItemFeature::SelectTeasure);
    _itemInfo->Show(bool(stack));
    if (stack) _itemInfo->SetData(stack);
}

void WarehouseWnd::GoToPlace(GetWayType type, AnyRow xml) {
    _ways.Go(type, xml, ReturnTo(&WarehouseWnd::Create, _itemInfo->ItemId()));
}

void WarehouseWnd::SelectItemTreasureWndBack(Ref<M2C_SelectTreasureItem> reply) {
    const Action<> showRewards {this, [reply] { MutiShowInfoWnd::Create(/*showGet=*/true, reply->ShowGetResults); }};
    if (reply->DrawResults.IsEmpty()) {
        showRewards();
    } else {
        ShowGrant({.Drawn = reply->DrawResults, .Offers = OffersOf(reply->CreateItemUpdateData)}, showRewards);
    }
    const Ref<ItemData> left = Service<ItemManager>().GetItem(_selectItemId);
    ReloadListData(left ? left->ItemId : 0);
}

}  // namespace game
