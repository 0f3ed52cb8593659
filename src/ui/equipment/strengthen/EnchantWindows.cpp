#include "ui/equipment/strengthen/EnchantWindows.h"

#include "core/Widgets.h"
#include "rules/items/ItemRows.h"
#include "state/extensions/EquipExtensions.h"
#include "state/managers/EquipManager.h"
#include "ui/shared/equipment/EquipInfoBlocks.h"
#include "ui/widgets/costs/CostLine.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

COMPONENT_FIELDS(EquipEnchantObj, _effect, _value, _canEnchantTip, _lockBtn, _lockedBtn)
COMPONENT_FIELDS(EnchantLockAlert, _content, _enchantObj, _costLine, _sureBtn)
COMPONENT_FIELDS(EquipEnchantAlert, _content, _tip, _costLine, _sureBtn)
COMPONENT_FIELDS(EnchantResultInfo, _title, _value, _lockObj, _rise, _drop, _noChangeColor, _upColor, _downColor)
RECORD_FIELDS("EquipEnchantResult.Block", EquipEnchantResult::Block, _equipInfoBlock, _statusParent, _enchantParent)
COMPONENT_FIELDS(EquipEnchantResult, _beforeBlock, _afterBlock, _infoTemplate, _restoreTip, _restoreBtn, _sureBtn)
const WindowSetup EnchantLockAlert::Setup {.Template = "Assets/Bundles/GUI/EquipStrengthenWnd/EnchantLockAlert"};
const WindowSetup EquipEnchantAlert::Setup {.Template = "Assets/Bundles/GUI/EquipStrengthenWnd/EquipEnchantAlert"};
const WindowSetup EquipEnchantResult::Setup {.Template = "Assets/Bundles/GUI/EquipStrengthenWnd/EquipEnchantResult",
                                             .Back = BackKey::Inert};

namespace {

constexpr uint32_t kRollText = 939, kLockQuestion = 941, kEnchantQuestion = 950, kEnchantTip = 951, kRestoreTip = 958,
                   kColouredRollText = 965;
constexpr Text kEmptySlot = "--";

/// Fills the text with `first`, the enchant's value and its range.
Text RollText(uint32_t text, const BattleEquipEnchant& enchant, const auto&... first) {
    return FormatString(text, first..., EquipExtensions::GetEffectValueString(enchant), EquipExtensions::GetEffectMinValueString(enchant),
                        EquipExtensions::GetEffectMaxValueString(enchant));
}

Text HexOf(const Color& color) {
    return Format("{0:X2}{1:X2}{2:X2}", std::lround(color.R * 255), std::lround(color.G * 255), std::lround(color.B * 255));
}

Array<BattleEquipEnchant> EnchantsBySlot(const BattleEquip& equip) {
    Array<BattleEquipEnchant> enchants;
    for (uint32_t slot = 1; slot <= equip.EnchantFieldAmount(); ++slot) {
        if (auto enchant = EnchantIn(equip, static_cast<int32_t>(slot))) enchants.Add(*enchant);
    }
    return enchants;
}

Decimal GetEffectValue(const BattleEquip& equip, EnchantEffect effect) {
    Decimal sum;
    for (const BattleEquipEnchant& enchant : EnchantsBySlot(equip)) {
        if (enchant.Effect() == effect) sum += enchant.EffectValue();
    }
    return sum;
}

}  // namespace

std::optional<BattleEquipEnchant> EnchantIn(const BattleEquip& equip, int32_t slot) {
    for (const std::optional<BattleEquipEnchant>& enchant : equip.Enchants()) {
        if (enchant && enchant->Data->SettingIndex == slot) return enchant;
    }
    return {};
}

void EquipEnchantObj::OnCreated() {
    _lockBtn->Click.Add({this, [this] { LockAction(*_enchant); }});
    _lockedBtn->Click.Add({this, [this] { UnlockAction(*_enchant); }});
}

void EquipEnchantObj::SetData(const std::optional<BattleEquipEnchant>& enchant) {
    _enchant = enchant;
    _effect->text = enchant ? EquipExtensions::GetString(enchant->Effect()) : kEmptySlot;
    _value->text = enchant ? RollText(kRollText, *enchant) : kEmptySlot;
    _canEnchantTip->Show(!enchant);
    _lockBtn->Show(enchant && !IsLock());
    _lockedBtn->Show(IsLock());
}

void EnchantLockAlert::Create(const Handle<EnchantLockAlert>& pattern, const BattleEquipEnchant& enchant, Action<> sendLockAction) {
    OpenFrom(pattern, sendLockAction, enchant);
}

void EnchantLockAlert::SetData(const BattleEquipEnchant& enchant) {
    _content->text = FormatString(kLockQuestion, ItemName(EquipManager::EnchantLockItemId()), EquipManager::EnchantLockItemCostAmount());
    _enchantObj->SetData(enchant);
    ShowCost();
    _sureBtn->Click.Add({this, [this] { AnswerFirst(); }});
}

void EnchantLockAlert::ShowCost() {
    const uint32_t itemId = EquipManager::EnchantLockItemId();
    _costLine->SetData(itemId, HeldAmount(itemId), EquipManager::EnchantLockItemCostAmount());
}

void EquipEnchantAlert::Create(const Handle<EquipEnchantAlert>& pattern, uint32_t itemId, Action<> sendEnchantAction) {
    OpenFrom(pattern, sendEnchantAction, itemId);
}

void EquipEnchantAlert::SetData(uint32_t itemId) {
    _itemId = itemId;
    _content->text = FormatString(kEnchantQuestion, ItemName(itemId), 1);
    _tip->text = FormatString(kEnchantTip, ItemName(itemId));
    ShowCost();
    _sureBtn->Click.Add({this, [this] { AnswerFirst(); }});
}

void EquipEnchantAlert::ShowCost() {
    _costLine->SetData(_itemId, HeldAmount(_itemId), 1);
}

Color EnchantResultInfo::GetColor(const Decimal& beforeValue, const Decimal& afterValue) const {
    if (beforeValue < afterValue) return _upColor;
    return beforeValue > afterValue ? _downColor : _noChangeColor;
}

void EnchantResultInfo::SetStatusArea(EnchantEffect effect, const Decimal& beforeValue, const Decimal& afterValue,
                                      const Ref<BattleEquip>& equip) {
    _title->text = EquipExtensions::GetString(effect);
    _value->text = EquipExtensions::GetEquipValueString(effect, equip);
    _value->color = GetColor(beforeValue, afterValue);
    _rise->Show(beforeValue < afterValue);
    _drop->Show(beforeValue > afterValue);
}

void EnchantResultInfo::SetEnchantArea(const std::optional<BattleEquipEnchant>& enchant, const Decimal& beforeValue,
                                       const Decimal& afterValue) {
    _title->text = kEmptySlot;
    _value->text = kEmptySlot;
    if (!enchant) return;
    const Color color = enchant->IsLock() ? _noChangeColor : GetColor(beforeValue, afterValue);
    _title->text = EquipExtensions::GetString(enchant->Effect());
    _value->text = RollText(kColouredRollText, *enchant, HexOf(color));
    _lockObj->Show(enchant->IsLock());
}

void EquipEnchantResult::Create(const Handle<EquipEnchantResult>& pattern, const Ref<BattleEquip>& beforeEquip,
                                const Ref<BattleEquip>& afterEquip, uint32_t costItemId, Action<bool> keepsNew) {
    OpenFrom(pattern, keepsNew, beforeEquip, afterEquip, costItemId);
}

void EquipEnchantResult::SetData(const Ref<BattleEquip>& beforeEquip, const Ref<BattleEquip>& afterEquip, uint32_t costItemId) {
    Array<EnchantEffect> effects;
    for (const Ref<BattleEquip>& side : {afterEquip, beforeEquip}) {  // also what the roll has taken away
        for (const BattleEquipEnchant& enchant : EnchantsBySlot(*side)) {
            if (!effects.Contains(enchant.Effect())) effects.Add(enchant.Effect());
        }
    }
    Fill(_beforeBlock, beforeEquip, *beforeEquip, effects);
    Fill(_afterBlock, afterEquip, *beforeEquip, effects);
    _restoreTip->text = FormatString(kRestoreTip, ItemName(costItemId));
    _restoreBtn->Click.Add({this, [this] { AnswerFirst(/*keepsNew=*/false); }});
    _sureBtn->Click.Add({this, [this] { AnswerFirst(/*keepsNew=*/true); }});
}

void EquipEnchantResult::Fill(const Block& block, const Ref<BattleEquip>& equip, const BattleEquip& comparedTo,
                              const Array<EnchantEffect>& effects) {
    auto addLine = [this](const Handle<SceneObject>& parent) {
        Handle<EnchantResultInfo> line = Duplicate(_infoTemplate, parent);
        line->Show();
        return line;
    };
    block._equipInfoBlock->SetBattleEquip(equip);
    for (EnchantEffect effect : effects)
        addLine(block._statusParent)->SetStatusArea(effect, GetEffectValue(comparedTo, effect), GetEffectValue(*equip, effect), equip);
    for (int32_t slot = 1; std::cmp_less_equal(slot, equip->EnchantFieldAmount()); ++slot) {
        const std::optional<BattleEquipEnchant> enchant = EnchantIn(*equip, slot);
        const EnchantEffect effect = enchant ? enchant->Effect() : EnchantEffect {};
        addLine(block._enchantParent)->SetEnchantArea(enchant, GetEffectValue(comparedTo, effect), GetEffectValue(*equip, effect));
    }
}

}  // namespace game
