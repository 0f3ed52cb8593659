#pragma once

#include "core/Busy.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct M2C_EnchantLock;
struct M2C_EnchantRestore;
struct M2C_EquipEnchant;
}  // namespace protocol

namespace game {

class BattleEquip;
struct BattleEquipEnchant;
class EnchantLockAlert;
class EquipEnchantAlert;
class EquipEnchantObj;
class EquipEnchantResult;
class EquipMaterialObj;
struct ItemSetting;

/// Rolls the enchants of a piece anew, and locks those that should stay.
class EquipStrengthenEnchantPage final : public Component {
    COMPONENT(EquipStrengthenEnchantPage)

public:
    Action<Ref<BattleEquip>> UpdateInfoAction;
    Action<Row<ItemSetting>> ClickItemAction;

    /// Call it once, when the actions are set.
    void Initialize();
    void UpdateData(const Ref<BattleEquip>& equip);
    /// Asks again which enchants to keep, if a reply about them was lost or a refusal.
    void AskAgain();

private:
    Handle<EquipEnchantObj> _enchantObjTemplate;
    Handle<EnchantLockAlert> _lockAlertTemplate;
    Handle<EquipEnchantAlert> _enchantAlertTemplate;
    Handle<EquipEnchantResult> _resultTemplate;
    Handle<SceneObject> _enchantParent;
    Handle<EquipMaterialObj> _materialObj;
    Handle<Button> _enchantBtn;

    RecycleList<EquipEnchantObj> _enchantObjs;
    Ref<BattleEquip> _equip;
    struct {
        Ref<BattleEquip> Before;
        uint32_t CostItemId = 0;
    } _undecided;  // the last roll, until the server knows what the player keeps
    Busy _busy;

    uint32_t EnchantItemId() const;
    /// Shows and reports the piece as `EquipManager` has it.
    void ShowStored();

    void ClickEnchantBtn();
    void SendEnchant();
    void EnchantRecv(Ref<M2C_EquipEnchant> reply);
    void AskWhichToKeep(const Ref<BattleEquip>& rolled);
    void Decide(bool keepsNew);
    void EnchantRestore();
    void RestoreRecv(Ref<M2C_EnchantRestore> reply);
    void ClickLock(BattleEquipEnchant enchant);
    void ClickUnlock(BattleEquipEnchant enchant);
    void SendLockProtocol(const BattleEquipEnchant& enchant, bool isLock);
    void LockRecv(Ref<M2C_EnchantLock> reply);
};

}  // namespace game
