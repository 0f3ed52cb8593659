#include "ui/equipment/strengthen/EquipStrengthenLvPage.h"

#include "core/Ask.h"
#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "rules/battle/BattleEquip.h"
#include "rules/items/ItemRows.h"
#include "state/managers/EquipManager.h"
#include "ui/equipment/strengthen/EquipStrengthenPreviews.h"
#include "ui/shared/equipment/EquipSortFilterData.h"
#include "ui/shared/items/HeldItems.h"

namespace game {

COMPONENT_FIELDS(EquipStrengthenLvPage, _expItems, _previewBtn, _strengthenAllBtn, _previewTemplate, _allPreviewTemplate,
                 _allResultTemplate)

static constexpr uint32_t kAtCapText = 917, kNoStockText = 918;

void EquipStrengthenLvPage::Initialize() {
    _previewBtn->Click.Add({this, &EquipStrengthenLvPage::ClickPreviewBtn});
    _strengthenAllBtn->Click.Add({this, &EquipStrengthenLvPage::ClicktrengthenAllBtn});
    Array<Row<ItemSetting>> items = ItemsWith(ItemFeature::EquipExp);
    items.Resize(_expItems.Count());
    for (uint32_t i = 0; i < _expItems.Count(); ++i) {
        _expItems[i]->Initialize(1, kNoStockText);
        _expItems[i]->SetData(items[i]);
        _expItems[i]->ClickItemAction = ClickItemAction;
        BindSlot(*_expItems[i]);
    }
}

void EquipStrengthenLvPage::UpdateData(const Ref<BattleEquip>& equip) {
    CutHold();
    // `equip` may be the copy that was fed, with its request still under way.
    Ref<BattleEquip> owned = OwnedEquip(equip->UniqueId());
    _originEquip = owned ? owned : equip;
    _fakeEquip = _originEquip->Data ? New(BattleEquip(Tables(), EquipExtensions::Clone(_originEquip->Data))) : nullptr;
    UpdateExpItem();
}

void EquipStrengthenLvPage::UpdateExpItem() {
    for (const Handle<ExpItemObj>& slot : _expItems) slot->Reset();
}

void EquipStrengthenLvPage::ResetData() {
    UpdateData(Ref<BattleEquip>(_originEquip));
    UpdateInfoAction(_originEquip);
}

bool EquipStrengthenLvPage::IsCopyAtCap() const {
    return _fakeEquip->Level() >= _fakeEquip->MaxLevel();
}

FeedPage::Then EquipStrengthenLvPage::Feed(const ExpItemObj& slot, uint32_t) {
    EquipData& copy = *_fakeEquip->Data;
    const LevelExp fed = EquipManager::EquipAddExp(slot.AddExp(), _fakeEquip->MaxLevel(), {copy.Level, copy.Exp});
    _levelBeforeStep = copy.Level;
    copy.Level = fed.Level;
    copy.Exp = fed.Exp;
    return IsCopyAtCap() ? Then::SendNow : Then::GoOn;
}

void EquipStrengthenLvPage::ShowStep() {
    ShowResultAction(_levelBeforeStep, _fakeEquip);
    UpdateInfoAction(_fakeEquip);
}

// Sends what was fed. The slot hears of no release while it is hidden.
void EquipStrengthenLvPage::OnHidden() {
    if (!HasStarted()) return;  // the page is being destroyed
    ReleaseHold();
}

void EquipStrengthenLvPage::SendFed(const ExpItemObj& slot) {
    if (_originEquip->Level() >= _originEquip->MaxLevel()) return Refuse(kAtCapText);
    if (slot.UseAmount() == 0) return Refuse(kNoStockText);
    EquipStrengthenPlan fed {.AfterEquipData = _fakeEquip->Data};
    fed.CostExpItems.Add(slot.ItemId(), slot.UseAmount());
    Ask(this, fed.ToRequest(), &EquipStrengthenLvPage::StrengthenRecv, _addExpLock, {.TimeOut = {this, &EquipStrengthenLvPage::ResetData}});
}

void EquipStrengthenLvPage::Refuse(uint32_t text) {
    AlertMessage::Create(GetString(text));
    ResetData();
}

void EquipStrengthenLvPage::StrengthenRecv(Ref<M2C_EquipStrengthen> reply) {
    const bool isRefused = EquipStrengthenTexts().ShowError(reply);
    if (isRefused || reply->UpdateEquip) return ResetData();
    LogManager::LogWarning("M2C_EquipStrengthen UpdateEquip is null.");
    UpdateExpItem();  // or the next hold would send these again
}

void EquipStrengthenLvPage::ClickPreviewBtn() {
    if (HasCopy() && !IsCopyAtCap()) return EquipStrengthenPreview::OpenLvPreview(_previewTemplate, _fakeEquip);
    AlertWnd::Create(kAtCapText);
}

void EquipStrengthenLvPage::ClicktrengthenAllBtn() {
    // The plan would count items that a request under way uses up.
    if (!HasCopy() || _addExpLock) return;
    EquipStrengthenAllPreview::Create(_allPreviewTemplate, _originEquip, {this, &EquipStrengthenLvPage::StrengthenAllBack});
}

void EquipStrengthenLvPage::StrengthenAllBack(Ref<M2C_EquipStrengthen> reply) {
    ResetData();
    EquipStrengthenAllResult::Create(_allResultTemplate, reply);
}

}  // namespace game
