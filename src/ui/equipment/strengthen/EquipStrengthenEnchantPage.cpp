#include "ui/equipment/strengthen/EquipStrengthenEnchantPage.h"

#include "core/Ask.h"
#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Equips.h"
#include "state/managers/EquipManager.h"
#include "ui/equipment/strengthen/EnchantWindows.h"
#include "ui/equipment/strengthen/EquipMaterialObj.h"
#include "ui/shared/equipment/EquipSortFilterData.h"
#include "ui/widgets/counters/Currency.h"

namespace game {

COMPONENT_FIELDS(EquipStrengthenEnchantPage, _enchantObjTemplate, _lockAlertTemplate, _enchantAlertTemplate, _resultTemplate,
                 _enchantParent, _materialObj, _enchantBtn)

namespace {

constexpr uint32_t kNoItemText = 934, kAllLockedText = 935, kNoLockItemText = 945, kNoEquipText = 946, kUnlockQuestion = 948,
                   kNoAccountText = 1008;

using Enchanted = M2C_EquipEnchant::ResultType;
const ResultTexts<M2C_EquipEnchant> kEnchant {Others::FormattedName,
                                              {{Enchanted::Load_Db_Fail, kNoAccountText},
                                               {Enchanted::Account_Not_Find, kNoAccountText},
                                               {Enchanted::Equip_Not_Find, kNoEquipText},
                                               {Enchanted::EquipSetting_Not_Find, 955},
                                               {Enchanted::Can_Not_Enchant, kAllLockedText},
                                               {Enchanted::No_Enchant_Count, kAllLockedText},
                                               {Enchanted::Item_Amount_Not_Enough, kNoItemText}}};
using Restored = M2C_EnchantRestore::ResultType;
const ResultTexts<M2C_EnchantRestore> kRestore {
    Others::Nothing,
    {{Restored::Load_Db_Fail, kNoAccountText}, {Restored::Account_Not_Find, kNoAccountText}, {Restored::Equip_Not_Find, kNoEquipText}}};
using Locked = M2C_EnchantLock::ResultType;
const ResultTexts<M2C_EnchantLock> kLock {Others::FormattedName,
                                          {{Locked::Load_Db_Fail, kNoAccountText},
                                           {Locked::Account_Not_Find, kNoAccountText},
                                           {Locked::Equip_Not_Find, kNoEquipText},
                                           {Locked::Enchant_Not_Find, 947},
                                           {Locked::Item_Amount_Not_Enough, kNoLockItemText}}};

/// The effect and value in each slot; `None` for an empty one.
Array<std::pair<EnchantEffect, Decimal>> RollsOf(const BattleEquip& equip) {
    Array<std::pair<EnchantEffect, Decimal>> rolls;
    for (int32_t slot = 1; std::cmp_less_equal(slot, equip.EnchantFieldAmount()); ++slot) {
        const std::optional<BattleEquipEnchant> enchant = EnchantIn(equip, slot);
        rolls.Add(enchant ? std::pair(enchant->Effect(), enchant->EffectValue()) : std::pair(EnchantEffect::None, Decimal()));
    }
    return rolls;
}

}  // namespace

void EquipStrengthenEnchantPage::Initialize() {
    _materialObj->ClickItemAction = ClickItemAction;
    _enchantBtn->Click.Add({this, &EquipStrengthenEnchantPage::ClickEnchantBtn});
}

void EquipStrengthenEnchantPage::UpdateData(const Ref<BattleEquip>& equip) {
    _equip = equip;
    const auto slots = std::views::iota(1, static_cast<int32_t>(equip->EnchantFieldAmount()) + 1);
    _enchantObjs.Fill(slots, _enchantObjTemplate, _enchantParent, [this](int32_t slot, EquipEnchantObj& row) {
        row.LockAction = {this, &EquipStrengthenEnchantPage::ClickLock};
        row.UnlockAction = {this, &EquipStrengthenEnchantPage::ClickUnlock};
        row.SetData(EnchantIn(*_equip, slot));
    });
    _materialObj->SetData(EnchantItemId(), 1);
}

uint32_t EquipStrengthenEnchantPage::EnchantItemId() const {
    return EquipManager::GetEnchantItemIdWithAmount(_equip->Rare(), 1);
}

void EquipStrengthenEnchantPage::ShowStored() {
    Ref<BattleEquip> stored = OwnedEquip(_equip->UniqueId());
    if (!stored) return;
    UpdateData(stored);
    UpdateInfoAction(stored);
}

void EquipStrengthenEnchantPage::ClickEnchantBtn() {
    if (_busy) return;
    if (std::ranges::all_of(_enchantObjs.Cells(), [](const auto& row) { return row->IsLock(); }))
        return AlertMessage::Create(GetString(kAllLockedText));
    if (!_materialObj->IsMaterialEnough()) return AlertMessage::Create(GetString(kNoItemText));
    EquipEnchantAlert::Create(_enchantAlertTemplate, EnchantItemId(), {this, &EquipStrengthenEnchantPage::SendEnchant});
}

void EquipStrengthenEnchantPage::SendEnchant() {
    _undecided = {_equip, EnchantItemId()};
    Ask(this, New<C2M_EquipEnchant>({.EquipId = _equip->UniqueId()}), &EquipStrengthenEnchantPage::EnchantRecv, _busy);
}

void EquipStrengthenEnchantPage::EnchantRecv(Ref<M2C_EquipEnchant> reply) {
    if (kEnchant.ShowError(reply)) return;
    if (!reply->OldEquip || !reply->UpdateEquip) return LogManager::LogWarning("M2C_EquipEnchant OldEquip or UpdateEquip is null.");
    _undecided = {New(BattleEquip(Tables(), reply->OldEquip)), reply->CostItemId};
    AskWhichToKeep(New(BattleEquip(Tables(), reply->UpdateEquip)));
}

void EquipStrengthenEnchantPage::AskAgain() {
    const Ref<BattleEquip> stored = _undecided.Before ? OwnedEquip(_undecided.Before->UniqueId()) : nullptr;
    if (stored && RollsOf(*stored) != RollsOf(*_undecided.Before)) AskWhichToKeep(stored);
}

void EquipStrengthenEnchantPage::AskWhichToKeep(const Ref<BattleEquip>& rolled) {
    EquipEnchantResult::Create(_resultTemplate, _undecided.Before, rolled, _undecided.CostItemId,
                               {this, &EquipStrengthenEnchantPage::Decide});
}

void EquipStrengthenEnchantPage::Decide(bool keepsNew) {
    if (!keepsNew) return EnchantRestore();
    _undecided = {};
    ShowStored();
}

// When this fails, the piece keeps the new rolls, and the page must not go on showing the old ones.
void EquipStrengthenEnchantPage::EnchantRestore() {
    Ask(this, New<C2M_EnchantRestore>({.EquipId = _equip->UniqueId()}), &EquipStrengthenEnchantPage::RestoreRecv, _busy,
        {.TimeOut = {this, &EquipStrengthenEnchantPage::ShowStored}});
}

void EquipStrengthenEnchantPage::RestoreRecv(Ref<M2C_EnchantRestore> reply) {
    if (!kRestore.ShowError(reply)) _undecided = {};
    ShowStored();
}

void EquipStrengthenEnchantPage::ClickLock(BattleEquipEnchant enchant) {
    if (_busy) return;
    if (HeldAmount(EquipManager::EnchantLockItemId()) < EquipManager::EnchantLockItemCostAmount())
        return AlertMessage::Create(GetString(kNoLockItemText));
    EnchantLockAlert::Create(_lockAlertTemplate, enchant, {this, [this, enchant] { SendLockProtocol(enchant, /*isLock=*/true); }});
}

void EquipStrengthenEnchantPage::ClickUnlock(BattleEquipEnchant enchant) {
    if (!_busy) AlertYesNoWnd::Create(kUnlockQuestion, {this, [this, enchant] { SendLockProtocol(enchant, /*isLock=*/false); }});
}

void EquipStrengthenEnchantPage::SendLockProtocol(const BattleEquipEnchant& enchant, bool isLock) {
    Ask(this, New<C2M_EnchantLock>({.EquipId = enchant.Data->EquipId, .EnchantId = enchant.Data->Id, .IsLock = isLock}),
        &EquipStrengthenEnchantPage::LockRecv, _busy);
}

void EquipStrengthenEnchantPage::LockRecv(Ref<M2C_EnchantLock> reply) {
    if (reply->Result != Locked::Lock_Is_Same && kLock.ShowError(reply)) return;
    ShowStored();
}

}  // namespace game
