#include "ui/shared/equipment/EquipStats.h"

#include "rules/battle/BattleEquip.h"

namespace game {

namespace {

constexpr uint32_t kLevelLine = 921, kPerLevelText = 922, kRankText = 924, kLevelCapText = 925;

enum class Form : uint8_t { Flat, Rate, Amount };

struct Stat {
    uint32_t Title;
    Form Shown;
    StatValue (*Total)(const BattleEquip&);
    StatValue (*OfEnchants)(const StatBonus&);
    StatValue (*OfSet)(const EquipSetEffectSetting&);
    Decimal EquipSetting::* PerLevel;
};

template <auto member, class T>
StatValue Read(const T& from) {
    return std::invoke(member, from);
}

using Piece = BattleEquip;
using Set = EquipSetEffectSetting;
using Xml = EquipSetting;

/// In the order in which they are shown. Flat defence is shown only in the totals of a piece.
constexpr Stat kStats[] {
    {871, Form::Flat, Read<&Piece::InitialHP>, nullptr, Read<&Set::InitialHP>, &Xml::InitialHPAdd},
    {718, Form::Rate, Read<&Piece::HPRate>, Read<&StatBonus::HPRate>, Read<&Set::HP>, &Xml::HPAdd},
    {872, Form::Flat, Read<&Piece::InitialAtk>, nullptr, Read<&Set::InitialAtk>, &Xml::InitialAtkAdd},
    {719, Form::Rate, Read<&Piece::AtkRate>, Read<&StatBonus::AtkRate>, Read<&Set::Atk>, &Xml::AtkAdd},
    {873, Form::Flat, Read<&Piece::InitialDef>, nullptr, nullptr, nullptr},
    {873, Form::Rate, Read<&Piece::DefRate>, Read<&StatBonus::DefRate>, Read<&Set::Def>, &Xml::DefAdd},
    {874, Form::Rate, Read<&Piece::Crit>, Read<&StatBonus::Crit>, Read<&Set::Crit>, &Xml::CritAdd},
    {875, Form::Rate, Read<&Piece::CritDamage>, Read<&StatBonus::CritDamageRate>, Read<&Set::CritDamage>, &Xml::CritDamageAdd},
    {876, Form::Amount, Read<&Piece::HPRecover>, Read<&StatBonus::HPRecover>, Read<&Set::HPRecover>, &Xml::HPRecoverAdd},
    {877, Form::Amount, Read<&Piece::STRecover>, Read<&StatBonus::STRecover>, Read<&Set::STRecover>, &Xml::STRecoverAdd},
    {878, Form::Amount, Read<&Piece::STAdd>, Read<&StatBonus::STAdd>, Read<&Set::STAdd>, &Xml::STAddAdd},
    {879, Form::Rate, Read<&Piece::NegativeBuffHit>, Read<&StatBonus::NegativeBuffHitRate>, Read<&Set::NegativeBuffHit>,
     &Xml::NegativeBuffHitAdd},
    {880, Form::Rate, Read<&Piece::AntiNegativeBuff>, Read<&StatBonus::AntiNegativeBuffRate>, Read<&Set::AntiNegativeBuff>,
     &Xml::AntiNegativeBuffAdd},
    {881, Form::Amount, Read<&Piece::InitialST>, Read<&StatBonus::InitialST>, Read<&Set::InitialST>, &Xml::InitialSTAdd},
};

/// The stats that grow with the piece's level, the flat ones first, each with what a level adds.
Array<std::pair<const Stat*, Decimal>> Growing(const BattleEquip& equip) {
    Array<std::pair<const Stat*, Decimal>> growing;
    for (const Stat& stat : kStats) {
        if (equip.Xml && stat.PerLevel && (*equip.Xml).*stat.PerLevel != 0) growing.Add({&stat, (*equip.Xml).*stat.PerLevel});
    }
    std::ranges::stable_partition(growing, [](const auto& entry) { return entry.first->Shown == Form::Flat; });
    return growing;
}

}  // namespace

StatList EquipStats::Totals(const BattleEquip& equip) {
    StatList list;
    for (const Stat& stat : kStats) list.Total(stat.Title, stat.Total(equip), stat.OfEnchants ? stat.OfEnchants(equip.Enchant()) : 0);
    return list;
}

StatList EquipStats::Totals(const EquipSetEffectSetting& effect) {
    StatList list;
    for (const Stat& stat : kStats) {
        if (stat.OfSet) list.Total(stat.Title, stat.OfSet(effect));
    }
    return list;
}

StatList EquipStats::LevelChanges(const BattleEquip& before, const BattleEquip& after) {
    StatList list;
    list.Compare(kLevelLine, before.Level(), after.Level());
    for (const auto& [stat, perLevel] : Growing(after)) {
        if (stat->Shown == Form::Flat) {
            list.Compare(stat->Title, stat->Total(before), stat->Total(after));
        } else {
            StatValue gain(perLevel);
            gain.IsRate = stat->Shown == Form::Rate;
            list.Gain(kPerLevelText, stat->Title, gain);
        }
    }
    return list;
}

StatList EquipStats::RankChanges(const BattleEquip& before, const BattleEquip& after) {
    return StatList().Compare(kRankText, before.Rank(), after.Rank()).Word(kLevelCapText, Format("{0}", after.MaxLevel()));
}

Array<EquipStats::Rise> EquipStats::Rises(const BattleEquip& equip, int32_t levels) {
    Array<Rise> rises;
    for (const auto& [stat, perLevel] : Growing(equip)) {
        const Decimal sum = perLevel * levels;
        const StatValue gain = stat->Shown == Form::Amount ? StatValue(sum.ToInt()) : StatValue(sum);
        if (gain.Amount <= 0) continue;
        const bool isTotal = stat->Shown == Form::Flat;
        const StatValue shown = isTotal ? stat->Total(equip) : gain;
        rises.Add({stat->Title, isTotal, shown.ToText()});
    }
    return rises;
}

Array<Ref<SkillInfo>> EquipStats::Skills(const BattleEquip& equip) {
    Array<Ref<SkillInfo>> skills = equip.PassiveSkills;
    skills.AddRange(equip.TriggerSkills);
    skills.AddRange(equip.ExclusiveSkills);
    return skills;
}

Array<EquipStats::SkillPair> EquipStats::RaisedSkills(const BattleEquip& before, const BattleEquip& after) {
    Array<SkillPair> raised;
    const Array<Ref<SkillInfo>> newSkills = Skills(after);
    for (const Ref<SkillInfo>& old : Skills(before)) {
        auto same = std::ranges::find(newSkills, old->SkillId(), [](const Ref<SkillInfo>& skill) { return skill->SkillId(); });
        if (same != newSkills.end() && old->Level < (*same)->Level) raised.Add({old, *same});
    }
    return raised;
}

}  // namespace game
