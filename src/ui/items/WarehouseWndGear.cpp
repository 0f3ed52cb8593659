#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/Account.h"
#include "rules/battle/BattleEquip.h"
#include "settings/ParameterSetting.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/EquipManager.h"
#include "ui/equipment/sell/EquipSellWnd.h"
#include "ui/equipment/sell/SellFilters.h"
#include "ui/items/WarehouseWnd.h"
#include "ui/shared/equipment/CheckEquipInTeam.h"
#include "ui/shared/equipment/EquipInfoBlocks.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/icons/EquipObj.h"
#include "ui/widgets/popups/AlertEquipNumberWnd.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

COMPONENT_FIELDS(WarehouseEquipSlot, _equipObj, _equipSellObj, _equipSellText)

namespace {

constexpr uint32_t kAllArmsText = 5209, kSomeArmsText = 5210;
constexpr Text kCountFormat = "{0}<size=16>/{1}</size>";

uint32_t SellMaxCount() {
    return GetParameter<uint32_t>(ParameterDefine::Equip_MaxSellAmount);
}

}  // namespace

void WarehouseEquipSlot::OnClick(Action<> click) {
    _equipObj->OnClick(std::move(click));
}

void WarehouseEquipSlot::SetData(const Ref<BattleEquip>& equip, EquipSortType sortType, const Guid& selected, int32_t sellNumber) {
    _equipObj->SetData(equip);
    _equipObj->SetSortValue(sortType);
    _equipObj->SetSelect(selected);
    _equipObj->SetTip(CheckEquipInTeam::TipOf(equip->UniqueId()));
    _equipSellObj->Show(sellNumber != 0);
    if (sellNumber != 0) _equipSellText->text = Format("{0}", sellNumber);
}

void WarehouseWnd::BindEquips() {
    _sortFilterData = {EquipSortUse::WareHouseWnd, EquipShowTabType::Arms};
    _showEquips.Init(_equipScroller, _equipSlotTemplate, {this, [this](const Ref<BattleEquip>& equip, WarehouseEquipSlot& slot) {
        const int32_t place = _sellEquipIds.IndexOf(equip->UniqueId());
        slot.SetData(equip, _sortFilterData.SortType, _selectEquipId, place + 1);
    }});
    _showEquips.WhenEmpty = _equipNoDataTip;
    _showEquips.OnClick = {this, [this](const Ref<BattleEquip>& equip, WarehouseEquipSlot&) {
        if (_sellMode) ToggleSellMark(equip->UniqueId());
        SelectEquip(equip->UniqueId());
    }};

    _equipTabs.Bind(_tabEquipTypeBtns, {{EquipShowTabType::Arms}, {EquipShowTabType::Accessory}, {EquipShowTabType::Amulet}});
    _equipTabs.Select(_sortFilterData.TabType);
    _equipTabs.OnShow = {this, [this](EquipShowTabType tab) {
        _sortFilterData.ChangeTabType(tab);
        ReloadListData();
    }};

    _equipInfo->Initialize({this, &WarehouseWnd::LockBtnClick});
    _sortBtnSet->OnClick({this, [this] { ArmsSortFilterWnd::Create(_sortFilterData, {this, &WarehouseWnd::SortFilterBack}); }});
    _totalEquipHaveBtn->Click.Add({this, [] { AlertEquipNumberWnd::Create(); }});
    _removeEquipBtn->Click.Add({this, [this] { _equipActions.AskTakeOff(_selectEquipId, {this, &WarehouseWnd::UpdateEquips}); }});
}

Array<Ref<BattleEquip>> WarehouseWnd::ListedEquips() const {
    return _sortFilterData.Sort(_sortFilterData.Filter(OwnedEquips()));
}

void WarehouseWnd::ReloadEquips() {
    UpdateSortFilterShow();
    UpdateAutoSellTip();
    ShowEquipCount();
    _showEquips.Show(ListedEquips());
    SelectFirstEquip();
}

void WarehouseWnd::ShowEquipCount() {
    _totalEquipHave->text =
        Format(kCountFormat, Service<EquipManager>().Datas().Count(), GetParameter(ParameterDefine::Equip_MaxGetAmount));
    _equipOverTip->Show(!_sellMode && Service<EquipManager>().IsOverMax());
}

void WarehouseWnd::UpdateSortFilterShow() {
    _sortBtnSet->SetData(_sortFilterData);
    _filterObj->Show(_sortFilterData.TabType == EquipShowTabType::Arms);
    const EquipKind kinds = _sortFilterData.ArmsFilter;
    const Text oneKind = EquipExtensions::GetFilterTypeText(kinds);
    _filterInfoKind->Show(!oneKind.IsEmpty());
    if (!oneKind.IsEmpty()) EquipExtensions::SetKindPic(kinds, _filterInfoKind, _equipKindAtlas);
    _filterText->text = !oneKind.IsEmpty() ? oneKind : GetString(kinds == EquipKind::AllAmrs ? kAllArmsText : kSomeArmsText);
}

void WarehouseWnd::SelectFirstEquip() {
    SelectEquip(_showEquips.Items().IsEmpty() ? Guid() : _showEquips.Items().First()->UniqueId());
}

void WarehouseWnd::SelectEquip(const Guid& uniqueId) {
    _selectEquipId = uniqueId;
    _showEquips.Refresh();
    ShowSelectedEquip();
    _equipInfo->ShowStatus();
}

void WarehouseWnd::ShowSelectedEquip() {
    const Ref<BattleEquip> equip = OwnedEquip(_selectEquipId);
    _removeEquipBtn->Show(equip && CheckEquipInTeam::IsEquipInTeam(_selectEquipId));
    _equipInfo->Show(bool(equip));
    if (equip) _equipInfo->SetData(equip);
}

void WarehouseWnd::SortFilterBack(EquipSortFilterData data) {
    if (_sortFilterData.TakeOver(data)) ReloadListData();
}

void WarehouseWnd::LockBtnClick() {
    _equipActions.ToggleLock(_selectEquipId, {this, &WarehouseWnd::UpdateEquips});
}

void WarehouseWnd::UpdateEquips() {
    _sellEquipIds.RemoveIf([](const Guid& marked) { return !CheckEquipInTeam::FreePiece(marked); });
    SetSellAmount();
    ShowEquipCount();
    _showEquips.Update(ListedEquips());
    if (!OwnedEquip(_selectEquipId)) return SelectFirstEquip();
    ShowSelectedEquip();
}

void WarehouseWnd::BindSelling() {
    _equipResShowObj->SetData(GetParameter<uint32_t>(ParameterDefine::Item_EquipSellGetItemId));
    for (const Handle<Button>& button : _equipSellModeChangeBtns) button->Click.Add({this, [this] { SetSellMode(!_sellMode); }});
    _equipSellResetBtn->Click.Add({this, [this] { SetSellMode(true); }});
    _equipFastSellBtn->Click.Add({this, &WarehouseWnd::EquipFastSellBtnClick});
    _equipSellSendBtn->Click.Add({this, [this] { OfferForSale(_sellEquipIds); }});
    _equipSellSetBtn->Click.Add({this, &WarehouseWnd::ClickAutoEquipSellSet});
}

void WarehouseWnd::SetSellMode(bool sellMode) {
    _sellMode = sellMode;
    ShowEquipCount();
    _equipSellModeChangeBtns.First()->Show(!sellMode);
    for (const Handle<SceneObject>& part : _sellPanel) part->Show(sellMode);
    _sellEquipIds.Clear();
    SetSellAmount();
    _showEquips.Refresh();
}

void WarehouseWnd::SetSellAmount() {
    _equipSellAmount->text = Format(kCountFormat, _sellEquipIds.Count(), SellMaxCount());
    _equipSellSendBtnMask->Show(_sellEquipIds.IsEmpty());
}

void WarehouseWnd::ToggleSellMark(const Guid& uniqueId) {
    const bool wasMarked = _sellEquipIds.RemoveIf([&](const Guid& marked) { return marked == uniqueId; }) != 0;
    if (!wasMarked && _sellEquipIds.Count() < SellMaxCount() && CheckEquipInTeam::FreePiece(uniqueId)) _sellEquipIds.Add(uniqueId);
    SetSellAmount();
}

void WarehouseWnd::EquipFastSellBtnClick() {
    EquipSortFilterData data(EquipSortUse::EquipSelectWnd, _sortFilterData.TabType);
    data.RareFilter = EquipRare::N | EquipRare::R | EquipRare::SR;
    ArmsSellFilterWnd::Create(data, {this, &WarehouseWnd::ArmsSellFilterBack});
}

void WarehouseWnd::ArmsSellFilterBack(EquipSortFilterData data) {
    Array<Guid> uniqueIds = Empty;
    for (const Ref<BattleEquip>& equip : data.Filter(_showEquips.Items())) uniqueIds.Add(equip->UniqueId());
    OfferForSale(uniqueIds);
}

void WarehouseWnd::OfferForSale(const Array<Guid>& uniqueIds) {
    Array<Ref<EquipData>> pieces = Empty;
    for (const Guid& uniqueId : uniqueIds) {
        if (Ref<EquipData> piece = CheckEquipInTeam::FreePiece(uniqueId)) pieces.Add(piece);
    }
    if (!pieces.IsEmpty()) EquipSellWnd::Create(pieces, {this, &WarehouseWnd::EquipSellResultEndCall});
}

void WarehouseWnd::EquipSellResultEndCall(Ref<M2C_EquipSell> reply) {
    ReloadListData();
    EquipSellResultWnd::Create(reply, {this, [reply] {
        if (!reply->ShowResult.IsEmpty()) ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult);
    }});
}

void WarehouseWnd::ClickAutoEquipSellSet() {
    if (_busy) return;
    EquipSortFilterData data(EquipSortUse::EquipSellSetWnd, EquipShowTabType::Arms);
    data.RareFilter = Service<AccountExtensionManager>().AutoEquipSellRare();
    data.EquipFilter = Service<AccountExtensionManager>().AutoEquipSellKind();
    EquipSellSetWnd::Create(data, {this, &WarehouseWnd::SendAutoEquipSellSet});
}

void WarehouseWnd::SendAutoEquipSellSet(EquipSortFilterData data) {
    Ask(this, New<C2M_SetAutoEquipSellSet>({.EquipRare = data.RareFilter, .EquipKind = data.EquipFilter}),
        &WarehouseWnd::RecvAutoEquipSellSet, _busy);
}

void WarehouseWnd::RecvAutoEquipSellSet(Ref<M2C_SetAutoEquipSellSet> reply) {
    if (reply->Result == M2C_SetAutoEquipSellSet::ResultType::Success) return UpdateAutoSellTip();
    AlertWnd::Create(Text(), Text("Set Error"));
}

void WarehouseWnd::UpdateAutoSellTip() {
    const AccountExtensionManager& account = Service<AccountExtensionManager>();
    _equipSellSetTip->Show(account.AutoEquipSellRare() != EquipRare::None || account.AutoEquipSellKind() != EquipKind::None);
}

}  // namespace game
