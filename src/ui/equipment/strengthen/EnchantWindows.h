#pragma once

// The pop-ups of the enchant page, which holds their templates and sends the requests.

#include "core/Window.h"
#include "engine/render/Sprite.h"
#include "rules/battle/BattleEquip.h"

namespace game {

class CostLine;
class EquipInfoBlock;

/// The enchant in a slot, counted from 1; empty if there is none.
std::optional<BattleEquipEnchant> EnchantIn(const BattleEquip& equip, int32_t slot);

/// One slot of a piece.
class EquipEnchantObj final : public Component {
    COMPONENT(EquipEnchantObj)

public:
    Action<BattleEquipEnchant> LockAction, UnlockAction;

    void SetData(const std::optional<BattleEquipEnchant>& enchant);
    bool IsLock() const { return _enchant && _enchant->IsLock(); }

protected:
    void OnCreated() override;

private:
    Handle<Label> _effect, _value;
    Handle<SceneObject> _canEnchantTip;
    Handle<Button> _lockBtn, _lockedBtn;
    std::optional<BattleEquipEnchant> _enchant;
};

class EnchantLockAlert final : public AnswerWindow<> {
    COMPONENT(EnchantLockAlert)

public:
    static const WindowSetup Setup;
    static void Create(const Handle<EnchantLockAlert>& pattern, const BattleEquipEnchant& enchant, Action<> sendLockAction);
    void SetData(const BattleEquipEnchant& enchant);

protected:
    void OnOutdated() override { ShowCost(); }

private:
    Handle<Label> _content;
    Handle<EquipEnchantObj> _enchantObj;
    Handle<CostLine> _costLine;
    Handle<Button> _sureBtn;

    void ShowCost();
};

class EquipEnchantAlert final : public AnswerWindow<> {
    COMPONENT(EquipEnchantAlert)

public:
    static const WindowSetup Setup;
    static void Create(const Handle<EquipEnchantAlert>& pattern, uint32_t itemId, Action<> sendEnchantAction);
    void SetData(uint32_t itemId);

protected:
    void OnOutdated() override { ShowCost(); }

private:
    Handle<Label> _content, _tip;
    Handle<CostLine> _costLine;
    Handle<Button> _sureBtn;
    uint32_t _itemId = 0;

    void ShowCost();
};

/// A line of the result, coloured by whether the stat has risen. The values are what all enchants together add to it.
class EnchantResultInfo final : public Component {
    COMPONENT(EnchantResultInfo)

public:
    /// Shows the piece's whole stat.
    void SetStatusArea(EnchantEffect effect, const Decimal& beforeValue, const Decimal& afterValue, const Ref<BattleEquip>& equip);
    /// Shows one enchant; "--" for an empty slot.
    void SetEnchantArea(const std::optional<BattleEquipEnchant>& enchant, const Decimal& beforeValue, const Decimal& afterValue);

private:
    Handle<Label> _title, _value;
    Handle<SceneObject> _lockObj, _rise, _drop;
    Color _noChangeColor, _upColor, _downColor;

    Color GetColor(const Decimal& beforeValue, const Decimal& afterValue) const;
};

/// Shows the piece before and after a roll. The player has to choose one; the answer is true for the new one.
class EquipEnchantResult final : public AnswerWindow<bool> {
    COMPONENT(EquipEnchantResult)

public:
    struct Block {
        Handle<EquipInfoBlock> _equipInfoBlock;
        Handle<SceneObject> _statusParent, _enchantParent;
        RECORD(Block)
    };

    static const WindowSetup Setup;
    static void Create(const Handle<EquipEnchantResult>& pattern, const Ref<BattleEquip>& beforeEquip, const Ref<BattleEquip>& afterEquip,
                       uint32_t costItemId, Action<bool> keepsNew);
    void SetData(const Ref<BattleEquip>& beforeEquip, const Ref<BattleEquip>& afterEquip, uint32_t costItemId);

private:
    Block _beforeBlock, _afterBlock;
    Handle<EnchantResultInfo> _infoTemplate;
    Handle<Label> _restoreTip;
    Handle<Button> _restoreBtn, _sureBtn;

    void Fill(const Block& block, const Ref<BattleEquip>& equip, const BattleEquip& comparedTo, const Array<EnchantEffect>& effects);
};

}  // namespace game
