#include "rules/equips/EquipRows.h"

#include "libs/utilities/Probability.h"
#include "settings/References.h"

namespace game {

ROW_FIELDS("GameCore.Equips.EquipSetting", EquipSetting, Id, SeriesId, Name, Kind, Rare, Icon, LvLimit, RankLimit, RankAddLvLimit,
           MaterialId, EnchantId, PassiveSkills, TriggerSkills, ExclusiveHero, ExclusiveSkills, InitialHP, InitialHPAdd, InitialAtk,
           InitialAtkAdd, InitialDef, InitialDefAdd, HP, HPAdd, Atk, AtkAdd, Def, DefAdd, Crit, CritAdd, CritDamage, CritDamageAdd,
           HPRecover, HPRecoverAdd, STRecover, STRecoverAdd, STAdd, STAddAdd, NegativeBuffHit, NegativeBuffHitAdd, AntiNegativeBuff,
           AntiNegativeBuffAdd, InitialST, InitialSTAdd, Comment, SellGetItemAmount, SellGetMoneyAmount)
ROW_REFERENCES(EquipSetting, {"EnchantId", "Enchant"}, {"ExclusiveHero", "Hero"}, {"ExclusiveSkills", "Skill"}, {"MaterialId", "Materials"},
               {"PassiveSkills", "Skill"}, {"TriggerSkills", "Skill"}, {"Icon", "DirectLinkData/Equip/Equip.spriteatlas#{0}"})

ROW_FIELDS("GameCore.Equips.EnchantSetting", EnchantSetting, Id, Index, Name, Effect, MinValue, MaxValue)

Decimal EnchantSetting::GetEffectValue() const {
    using enum EnchantEffect;
    auto roll = [&](int steps) {
        return Decimal(Probability::GetRandomInt((MinValue * steps).ToInt(), (MaxValue * steps).ToInt())) / steps;
    };
    switch (Effect) {
        case HP:
        case Atk:
        case Def:
        case Crit:
        case CritDamage:
        case NegativeBuffHit:
        case AntiNegativeBuff: return roll(10000);
        case HPRecover:
        case STRecover:
        case STAdd:
        case InitialiST: return roll(1);
        default: return 0;
    }
}

ROW_FIELDS("GameCore.Equips.EquipSetSetting", EquipSetSetting, Id, SetName, EquipIds, Effect_2_Id, Effect_3_Id)
ROW_REFERENCES(EquipSetSetting, {"Effect_2_Id", "EquipSetEffect"}, {"Effect_3_Id", "EquipSetEffect"}, {"EquipIds", "Equip"})

ROW_FIELDS("GameCore.Equips.EquipSetEffectSetting", EquipSetEffectSetting, Id, PassiveSkills, TriggerSkills, InitialHP, InitialAtk,
           InitialDef, HP, Atk, Def, Crit, CritDamage, HPRecover, STRecover, STAdd, NegativeBuffHit, AntiNegativeBuff, InitialST)
ROW_REFERENCES(EquipSetEffectSetting, {"PassiveSkills", "Skill"}, {"TriggerSkills", "Skill"})

void EquipSettingRelationCollection::LoadData(const SettingDictionary<EquipSetSetting>& equipSet) {
    OnClear();
    for (Row<EquipSetSetting> set : equipSet) {
        for (uint32_t id : set->EquipIds) {
            if (id != 0) _idDatas[id].Add(set);
        }
    }
}

Row<EquipSetSetting> EquipSettingRelationCollection::GetEquipSet(uint32_t equipId) const {
    auto found = _idDatas.find(equipId);
    return found == _idDatas.end() ? nullptr : found->second.First();
}

std::pair<Row<EquipSetSetting>, int32_t> EquipSettingRelationCollection::GetEquipSetWithCount(const Array<uint32_t>& equipIds) const {
    for (uint32_t equip : equipIds) {
        auto found = _idDatas.find(equip);
        if (found == _idDatas.end()) continue;
        for (Row<EquipSetSetting> set : found->second) {
            Array<uint32_t> missing = set->EquipIds;
            for (uint32_t worn : equipIds) {
                // As on the server, an empty slot (0) fits a 0 in the set's list.
                if (int32_t at = missing.IndexOf(worn); at >= 0) missing.RemoveAt(at);
            }
            int32_t count = static_cast<int32_t>(set->EquipIds.Count() - missing.Count());
            if (count >= 3 && set->Effect_3_Id != 0) return {set, count};
            if (count >= 2 && set->Effect_2_Id != 0) return {set, 2};
        }
    }
    return {nullptr, 0};
}

uint32_t EquipSettingRelationCollection::GetEquipSetEffectId(const Array<uint32_t>& equipIds) const {
    auto [set, count] = GetEquipSetWithCount(equipIds);
    if (!set) return 0;
    return count < 3 ? set->Effect_2_Id : set->Effect_3_Id;
}

}  // namespace game
