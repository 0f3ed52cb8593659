/*
 * Shows the player's gear as a filtered, sorted grid beside the details of one selected piece.
 * ReadOwned fills _allDatas, UpdatePageData derives the grid from it through _sortFilterData, and
 * UpdatePage redraws what depends on _nowSelectEquip. Handlers change one of these three and then
 * call the smallest update that covers it: a new selection needs only UpdatePage, while a new
 * filter or tab goes through ReloadPageData, which also returns to the top. ToOpenInfo and SetData
 * save and restore this state when the player leaves and comes back.
 */
#include "ui/equipment/EquipSelectWnd.h"

#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "rules/battle/BattleEquip.h"
#include "settings/ParameterSetting.h"
#include "state/WndGroupValueType.h"
#include "ui/equipment/EquipStrengthenWnd.h"
#include "ui/items/WarehouseWnd.h"
#include "ui/shared/equipment/CheckEquipInTeam.h"
#include "ui/shared/equipment/EquipInfoBlocks.h"
#include "ui/shared/equipment/EquipSortFilterWnd.h"
#include "ui/widgets/icons/EquipObj.h"
#include "ui/widgets/popups/AlertEquipNumberWnd.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"

namespace game {

COMPONENT_FIELDS(EquipSelectWnd, _tabBtns, _scroller, _equipSelectObj, _equipInfo, _sortFilter, _amount, _noEquipTip, _teamShowOn,
                 _teamShowBtn, _strengthenBtn, _strengthenLockBtn, _removeEquipBtn, _goToWarehouseBtn, _totalEquipHaveBtns)
const WindowSetup EquipSelectWnd::Setup {.Template = "Assets/Bundles/GUI/EquipSelectWnd/EquipSelectWnd", .On = Layer::Main};

static constexpr uint32_t kAmountText = 708, kChooseFirstText = 720;

// Compares ids, not references, because the same piece can be read again as another object. The id
// is captured by copy, as the returned function outlives the parameter.
static auto HasId(const Guid& uniqueId) {
    return [uniqueId](const Ref<BattleEquip>& equip) { return equip->UniqueId() == uniqueId; };
}

void EquipSelectWnd::Create(const std::optional<OpenInfo>& info) {
    Open<EquipSelectWnd>(info.value_or(OpenInfo {}));
}

void EquipSelectWnd::OnCreated() {
    _sortFilter->OnClick({this, &EquipSelectWnd::ClickSortBtn});
    _teamShowBtn->Click.Add({this, &EquipSelectWnd::ClickTeamShowBtn});
    _strengthenBtn->Click.Add({this, &EquipSelectWnd::ClickStrengthenBtn});
    _strengthenLockBtn->Click.Add({this, [] { UnlockSystemWnd::LockBtnClickInfo(WndOpenType::裝備強化); }});
    _removeEquipBtn->Click.Add({this, &EquipSelectWnd::ClickRemoveEquipBtn});
    _goToWarehouseBtn->Click.Add({this, [] { WarehouseWnd::Create(0); }});
    for (const Handle<Button>& button : _totalEquipHaveBtns) button->Click.Add({this, [] { AlertEquipNumberWnd::Create(); }});
}

// The order matters: the gear and the filter must be set before BindList selects the tab and
// UpdatePageData fills the grid.
void EquipSelectWnd::SetData(const OpenInfo& info) {
    ReadOwned();
    // If the remembered piece is no longer owned this is null, and UpdatePageData picks another.
    _nowSelectEquip = OwnedEquip(info.SelectEquip);
    _sortFilterData = info.SortFilterData.value_or(EquipSortFilterData(EquipSortUse::EquipSelectWnd, EquipShowTabType::Arms));
    _strengthenLockBtn->Show(!UnlockSystemWnd::IsWndOpen(WndOpenType::裝備強化));
    _equipInfo->Initialize({this, &EquipSelectWnd::ClickLockEquip});
    BindList();
    UpdateSortFilterShow();
    UpdatePageData();
    // Comes after the grid has been filled, since a position means nothing in an empty list. 0 is
    // the top, where a new list already stands.
    if (info.ScrollPosition != 0) _scroller->Reload(info.ScrollPosition);
    ShowHelpOnFirstVisit(WndGroupValueType::EquipSelectWnd);
}

// The amount counts all owned gear, whatever the filter hides.
void EquipSelectWnd::ReadOwned() {
    _allDatas = OwnedEquips();
    _amount->text = FormatString(kAmountText, _allDatas.Count(), GetParameter(ParameterDefine::Equip_MaxGetAmount));
}

void EquipSelectWnd::OnOutdated() {
    ReadOwned();
    // The selected piece is looked up anew so that the details show its present state; if it is
    // gone, the selection falls to UpdatePageData.
    if (_nowSelectEquip) _nowSelectEquip = OwnedEquip(_nowSelectEquip->UniqueId());
    UpdatePageData();
}

// Keeps the id and not the piece, so that SetData finds the piece as it is on return.
EquipSelectWnd::OpenInfo EquipSelectWnd::ToOpenInfo() const {
    return {_nowSelectEquip ? _nowSelectEquip->UniqueId() : Guid(), _sortFilterData, _scroller->Progress()};
}

void EquipSelectWnd::BindList() {
    _list.Init(_scroller, _equipSelectObj, {this, &EquipSelectWnd::SetEquipSelectObj});
    _list.OnNew = {this, [this](EquipObj& obj) { obj.Initialize({this, &EquipSelectWnd::SelectEquip}); }};
    _list.WhenEmpty = _noEquipTip;
    _tabs.Bind(_tabBtns, {{EquipShowTabType::Arms}, {EquipShowTabType::Accessory}, {EquipShowTabType::Amulet}});
    _tabs.Select(_sortFilterData.TabType);
    // Set only after Select, so that choosing the first tab does not run ClickTab, which would
    // drop the restored selection.
    _tabs.OnShow = {this, &EquipSelectWnd::ClickTab};
}

void EquipSelectWnd::UpdateSortFilterShow() {
    _sortFilter->SetData(_sortFilterData);
    _teamShowOn->Show(_sortFilterData.IsEquipping);
}

void EquipSelectWnd::ReloadPageData() {
    _list.StartOver();
    UpdatePageData();
}

void EquipSelectWnd::UpdatePageData() {
    Array<Ref<BattleEquip>> equips = _sortFilterData.Sort(_sortFilterData.Filter(_allDatas));
    // The selection is settled before the grid is updated, because SetEquipSelectObj reads it to
    // mark the icons. If the filter leaves nothing, it becomes null, and UpdatePage hides the
    // details and the take-off button.
    if (!_nowSelectEquip || std::ranges::none_of(equips, HasId(_nowSelectEquip->UniqueId())))
        _nowSelectEquip = equips.IsEmpty() ? nullptr : equips.First();
    _list.Update(std::move(equips));
    UpdatePage();
}

void EquipSelectWnd::UpdatePage() {
    _list.Refresh();
    _equipInfo->Show(bool(_nowSelectEquip));
    _removeEquipBtn->Show(_nowSelectEquip && CheckEquipInTeam::IsEquipInTeam(_nowSelectEquip->UniqueId()));
    if (_nowSelectEquip) _equipInfo->SetData(_nowSelectEquip);
}

void EquipSelectWnd::SetEquipSelectObj(const Ref<BattleEquip>& equip, EquipObj& obj) {
    obj.SetData(equip);
    obj.SetSelect(_nowSelectEquip ? _nowSelectEquip->UniqueId() : Guid());
    obj.SetTip(CheckEquipInTeam::TipOf(equip->UniqueId()));
}

void EquipSelectWnd::ClickTab(EquipShowTabType tab) {
    _sortFilterData.ChangeTabType(tab);
    // Without a selection, UpdatePageData starts the new tab with its first piece.
    _nowSelectEquip = nullptr;
    ReloadPageData();
}

void EquipSelectWnd::SelectEquip(Icon::ActionType, EquipObj& obj) {
    _nowSelectEquip = obj.BattleEquip;
    UpdatePage();
}

void EquipSelectWnd::ClickSortBtn() {
    ArmsSortFilterWnd::Create(_sortFilterData, {this, &EquipSelectWnd::SortFilterBack});
}

void EquipSelectWnd::SortFilterBack(EquipSortFilterData data) {
    // When TakeOver reports false, the grid keeps its place and nothing is redrawn.
    if (!_sortFilterData.TakeOver(data)) return;
    UpdateSortFilterShow();
    ReloadPageData();
}

void EquipSelectWnd::ClickTeamShowBtn() {
    _sortFilterData.IsEquipping = !_sortFilterData.IsEquipping;
    _sortFilterData.SavePlayerPrefs();
    UpdateSortFilterShow();
    ReloadPageData();
}

void EquipSelectWnd::ClickLockEquip() {
    if (!_nowSelectEquip) return;
    // The id is copied into the callback, since the selection can change before the answer comes.
    const Guid id = _nowSelectEquip->UniqueId();
    _actions.ToggleLock(id, {this, [this, id] { ShowLocked(id); }});
}

void EquipSelectWnd::ShowLocked(const Guid& uniqueId) {
    Ref<BattleEquip> equip = OwnedEquip(uniqueId);
    if (!equip) return;
    // Swaps the one changed piece in _allDatas, so that filter and sort see its new lock without
    // reading all the gear again.
    std::ranges::replace_if(_allDatas, HasId(uniqueId), equip);
    _nowSelectEquip = equip;
    UpdatePageData();
}

void EquipSelectWnd::ClickRemoveEquipBtn() {
    // UpdatePage asks again whether the piece is worn, which updates the tip and this button.
    if (_nowSelectEquip) _actions.AskTakeOff(_nowSelectEquip->UniqueId(), {this, &EquipSelectWnd::UpdatePage});
}

void EquipSelectWnd::ClickStrengthenBtn() {
    if (!_nowSelectEquip) return AlertMessage::Create(GetString(kChooseFirstText));
    // The state of the list is captured at the press, so the way back restores tab, filter,
    // selection and scroll position.
    EquipStrengthenWnd::Create({.Equip = _nowSelectEquip, .BackInfo = ReturnTo(&EquipSelectWnd::Create, ToOpenInfo())});
}

}  // namespace game
