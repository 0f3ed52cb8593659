#pragma once

#include "protocol/records/Equips.h"
#include "rules/battle/GrowthAttributes.h"
#include "rules/battle/SkillInfo.h"
#include "rules/equips/EquipRows.h"

namespace game {

/// One enchant slot that is in use.
struct BattleEquipEnchant {
    Ref<EquipEnchantData> Data;
    Row<EnchantSetting> Xml;

    EnchantEffect Effect() const { return Data->Effect; }
    const Decimal& EffectValue() const { return Data->EffectValue; }
    const Decimal& EffectMinValue() const { return Xml->MinValue; }
    const Decimal& EffectMaxValue() const { return Xml->MaxValue; }
    bool IsLock() const { return Data->IsLock; }
};

/// The enchant slots of a piece and what they add up to.
struct EquipEnchantAttribute : StatBonus {
    Array<std::optional<BattleEquipEnchant>> Enchants = Empty;  // a slot may be empty

    EquipEnchantAttribute() = default;
    EquipEnchantAttribute(const Rows<EnchantSetting>& xmls, const Array<Ref<EquipEnchantData>>& datas);

    uint32_t FieldAmount() const { return Enchants.Count(); }
};

/// A piece of equipment with its stats and skills at its level and rank.
class BattleEquip {
public:
    BattleEquip() = default;
    /// To show a piece that nobody owns, pass a made-up record with its level and rank.
    BattleEquip(const GameSettingContext& settings, Ref<EquipData> data);
    BattleEquip(const GameSettingContext& settings, Ref<EquipData> data, Row<EquipSetting> xml);

    Ref<EquipData> Data;    // may be null
    Row<EquipSetting> Xml;  // null when the tables lack the piece
    Array<Ref<SkillInfo>> PassiveSkills = Empty;
    Array<Ref<SkillInfo>> TriggerSkills = Empty;
    Array<Ref<SkillInfo>> ExclusiveSkills = Empty;  // only the row's `ExclusiveHero` gets them

    Guid UniqueId() const { return Data ? Data->UniqueId : Guid(); }
    uint32_t EquipId() const { return Data ? Data->EquipId : Xml ? Xml->Id : 0; }
    Text Name() const { return Xml ? Xml->Name : ""; }
    Text Icon() const { return Xml ? Xml->Icon : ""; }
    Text Comment() const { return Xml ? Xml->Comment : ""; }
    EquipKind Kind() const { return Xml ? Xml->Kind : EquipKind::None; }
    EquipRare Rare() const { return Xml ? Xml->Rare : EquipRare::None; }
    uint32_t MaterialId() const { return Xml ? Xml->MaterialId : 0; }
    uint32_t ExclusiveHero() const { return Xml ? Xml->ExclusiveHero : 0; }
    uint32_t SubAttributeId() const { return Xml ? Xml->EnchantId : 0; }
    uint32_t SellGetItemAmount() const { return Xml ? Xml->SellGetItemAmount : 0; }
    uint32_t SellGetMoneyAmount() const { return Xml ? Xml->SellGetMoneyAmount : 0; }
    int32_t Level() const { return Data ? Data->Level : 1; }
    int32_t MaxLevel() const { return Xml ? Xml->GetMaxLevel(Rank()) : 20; }
    int32_t Rank() const { return Data ? Data->Rank : 0; }
    int32_t MaxRank() const { return Xml ? Xml->RankLimit : 0; }
    int64_t Exp() const { return Data ? Data->Exp : 0; }
    bool IsLock() const { return Data && Data->IsLock; }
    bool HasSkill() const { return !PassiveSkills.IsEmpty() || !TriggerSkills.IsEmpty() || !ExclusiveSkills.IsEmpty(); }

    // The stats, enchants included. No enchant adds to the first three.
    int64_t InitialHP() const;
    int32_t InitialAtk() const;
    int32_t InitialDef() const;
    Decimal HPRate() const;
    Decimal AtkRate() const;
    Decimal DefRate() const;
    Decimal Crit() const;
    Decimal CritDamage() const;
    int32_t HPRecover() const;
    int32_t STRecover() const;
    int32_t STAdd() const;
    Decimal NegativeBuffHit() const;
    Decimal AntiNegativeBuff() const;
    int32_t InitialST() const;
    /// All stats except the initial HP, attack and defence.
    StatBonus Bonus() const;

    /// What the enchants alone add.
    const EquipEnchantAttribute& Enchant() const { return _equipEnchantAttribute; }
    const Array<std::optional<BattleEquipEnchant>>& Enchants() const { return _equipEnchantAttribute.Enchants; }
    uint32_t EnchantFieldAmount() const { return _equipEnchantAttribute.FieldAmount(); }

    RECORD(BattleEquip)

private:
    EquipEnchantAttribute _equipEnchantAttribute;

    /// The value of `column`, plus `perLevel` for each level above the first.
    Decimal AtLevel(Decimal EquipSetting::* column, Decimal EquipSetting::* perLevel) const;
};

/// The equipment of a unit, with the effect of the set that its pieces form.
struct EquipAttributte : StatBonus {
    int64_t InitialHP = 0;
    int32_t InitialAtk = 0, InitialDef = 0;
    Array<Ref<SkillInfo>> PassiveSkills = Empty;
    Array<Ref<SkillInfo>> TriggerSkills = Empty;

    /// Adds to the values so far. Null entries are skipped.
    void Initialize(const GameSettingContext& settings, const Array<Ref<EquipData>>& datas, uint32_t heroId);
};

}  // namespace game
