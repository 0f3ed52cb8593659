#include "rules/battle/BattleEquip.h"

#include <set>

namespace game {

RECORD_FIELDS("GameCore.Battles.BattleEquip", BattleEquip)

namespace {

constexpr std::pair<EnchantEffect, Decimal StatBonus::*> kEnchantRates[] {
    {EnchantEffect::HP, &StatBonus::HPRate},
    {EnchantEffect::Atk, &StatBonus::AtkRate},
    {EnchantEffect::Def, &StatBonus::DefRate},
    {EnchantEffect::Crit, &StatBonus::Crit},
    {EnchantEffect::CritDamage, &StatBonus::CritDamageRate},
    {EnchantEffect::NegativeBuffHit, &StatBonus::NegativeBuffHitRate},
    {EnchantEffect::AntiNegativeBuff, &StatBonus::AntiNegativeBuffRate},
};
constexpr std::pair<EnchantEffect, int32_t StatBonus::*> kEnchantAmounts[] {
    {EnchantEffect::HPRecover, &StatBonus::HPRecover},
    {EnchantEffect::STRecover, &StatBonus::STRecover},
    {EnchantEffect::STAdd, &StatBonus::STAdd},
    {EnchantEffect::InitialiST, &StatBonus::InitialST},
};

/// Adds skills without an element. A piece's skills grow with its `rank`; a set has no rank, and its skills have level 1.
void AddSkills(const GameSettingContext& settings, const Array<uint32_t>& skillIds, std::optional<int32_t> rank,
               Array<Ref<SkillInfo>>& skills) {
    for (uint32_t skillId : skillIds) {
        Row<SkillSetting> row = settings.Skill.Find(skillId);
        if (row) skills.Add(New(SkillInfo(settings, row, ElementType::None, rank ? std::min(row->MaxLevel, *rank + 1) : 1, 0)));
    }
}

}  // namespace

EquipEnchantAttribute::EquipEnchantAttribute(const Rows<EnchantSetting>& xmls, const Array<Ref<EquipEnchantData>>& datas) {
    std::set<int32_t> slots;
    for (Row<EnchantSetting> xml : xmls) slots.insert(xml->Index);
    Enchants.Resize(static_cast<uint32_t>(slots.size()));
    for (uint32_t i = 0; i < std::min(Enchants.Count(), datas.Count()); ++i) {
        const Ref<EquipEnchantData>& data = datas[i];
        if (!data) continue;
        auto xml = std::ranges::find_if(
            xmls, [&](Row<EnchantSetting> row) { return row->Index == data->SettingIndex && row->Effect == data->Effect; });
        if (xml == xmls.end()) continue;
        Enchants[i] = BattleEquipEnchant {data, *xml};
        for (auto [effect, stat] : kEnchantRates) {
            if (effect == data->Effect) this->*stat += data->EffectValue;
        }
        for (auto [effect, stat] : kEnchantAmounts) {
            if (effect == data->Effect) this->*stat += data->EffectValue.ToInt();
        }
    }
}

BattleEquip::BattleEquip(const GameSettingContext& settings, Ref<EquipData> data)
    : BattleEquip(settings, data, settings.Equip.Find(data ? data->EquipId : 0)) {}

BattleEquip::BattleEquip(const GameSettingContext& settings, Ref<EquipData> data, Row<EquipSetting> xml) : Data(std::move(data)), Xml(xml) {
    if (!Xml) return;
    AddSkills(settings, Xml->PassiveSkills, Rank(), PassiveSkills);
    AddSkills(settings, Xml->TriggerSkills, Rank(), TriggerSkills);
    AddSkills(settings, Xml->ExclusiveSkills, Rank(), ExclusiveSkills);
    if (Rows<EnchantSetting> enchants = settings.Enchant.Find(Xml->EnchantId)) {
        _equipEnchantAttribute = EquipEnchantAttribute(enchants, Data ? Data->Enchants : Empty);
    }
}

Decimal BattleEquip::AtLevel(Decimal EquipSetting::* column, Decimal EquipSetting::* perLevel) const {
    return Xml ? (*Xml).*column + (Level() - 1) * (*Xml).*perLevel : 0;
}

int64_t BattleEquip::InitialHP() const {
    return AtLevel(&EquipSetting::InitialHP, &EquipSetting::InitialHPAdd).ToLong();
}
int32_t BattleEquip::InitialAtk() const {
    return AtLevel(&EquipSetting::InitialAtk, &EquipSetting::InitialAtkAdd).ToInt();
}
int32_t BattleEquip::InitialDef() const {
    return AtLevel(&EquipSetting::InitialDef, &EquipSetting::InitialDefAdd).ToInt();
}
Decimal BattleEquip::HPRate() const {
    return AtLevel(&EquipSetting::HP, &EquipSetting::HPAdd) + Enchant().HPRate;
}
Decimal BattleEquip::AtkRate() const {
    return AtLevel(&EquipSetting::Atk, &EquipSetting::AtkAdd) + Enchant().AtkRate;
}
Decimal BattleEquip::DefRate() const {
    return AtLevel(&EquipSetting::Def, &EquipSetting::DefAdd) + Enchant().DefRate;
}
Decimal BattleEquip::Crit() const {
    return AtLevel(&EquipSetting::Crit, &EquipSetting::CritAdd) + Enchant().Crit;
}
Decimal BattleEquip::CritDamage() const {
    return AtLevel(&EquipSetting::CritDamage, &EquipSetting::CritDamageAdd) + Enchant().CritDamageRate;
}
int32_t BattleEquip::HPRecover() const {
    return AtLevel(&EquipSetting::HPRecover, &EquipSetting::HPRecoverAdd).ToInt() + Enchant().HPRecover;
}
int32_t BattleEquip::STRecover() const {
    return AtLevel(&EquipSetting::STRecover, &EquipSetting::STRecoverAdd).ToInt() + Enchant().STRecover;
}
int32_t BattleEquip::STAdd() const {
    return AtLevel(&EquipSetting::STAdd, &EquipSetting::STAddAdd).ToInt() + Enchant().STAdd;
}
Decimal BattleEquip::NegativeBuffHit() const {
    return AtLevel(&EquipSetting::NegativeBuffHit, &EquipSetting::NegativeBuffHitAdd) + Enchant().NegativeBuffHitRate;
}
Decimal BattleEquip::AntiNegativeBuff() const {
    return AtLevel(&EquipSetting::AntiNegativeBuff, &EquipSetting::AntiNegativeBuffAdd) + Enchant().AntiNegativeBuffRate;
}
int32_t BattleEquip::InitialST() const {
    return AtLevel(&EquipSetting::InitialST, &EquipSetting::InitialSTAdd).ToInt() + Enchant().InitialST;
}

StatBonus BattleEquip::Bonus() const {
    return {HPRate(), AtkRate(),         DefRate(),          Crit(),     CritDamage(), HPRecover(), STRecover(),
            STAdd(),  NegativeBuffHit(), AntiNegativeBuff(), InitialST()};
}

void EquipAttributte::Initialize(const GameSettingContext& settings, const Array<Ref<EquipData>>& datas, uint32_t heroId) {
    Array<uint32_t> equipIds;
    for (const Ref<EquipData>& data : datas) {
        if (!data) continue;
        equipIds.Add(data->EquipId);
        const BattleEquip equip(settings, data);
        InitialHP += equip.InitialHP();
        InitialAtk += equip.InitialAtk();
        InitialDef += equip.InitialDef();
        *this += equip.Bonus();
        PassiveSkills.AddRange(equip.PassiveSkills);
        TriggerSkills.AddRange(equip.TriggerSkills);
        if (equip.ExclusiveHero() != heroId) continue;
        for (const Ref<SkillInfo>& skill : equip.ExclusiveSkills) {
            if (skill->Type() == SkillType::PassiveSkill) PassiveSkills.Add(skill);
            if (skill->Type() == SkillType::TriggerSkill) TriggerSkills.Add(skill);
        }
    }
    Row<EquipSetEffectSetting> set = settings.EquipSetEffect.Find(settings.EquipSettingRelation.GetEquipSetEffectId(equipIds));
    if (!set) return;
    InitialHP += set->InitialHP;
    InitialAtk += set->InitialAtk;
    InitialDef += set->InitialDef;
    *this += StatBonus::Of(*set);
    AddSkills(settings, set->PassiveSkills, std::nullopt, PassiveSkills);
    AddSkills(settings, set->TriggerSkills, std::nullopt, TriggerSkills);
}

}  // namespace game
