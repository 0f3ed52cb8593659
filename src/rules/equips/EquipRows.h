#pragma once

#include "libs/settings/SettingTables.h"
#include "protocol/SharedKeys.h"
#include "settings/Prelude.h"

#include <unordered_map>

namespace game {

struct EquipSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"equip.xml"}};

    uint32_t Id = 0, SeriesId = 0;
    Text Name;
    EquipKind Kind {};
    EquipRare Rare {};
    Text Icon;
    int32_t LvLimit = 0, RankLimit = 0, RankAddLvLimit = 0;
    uint32_t MaterialId = 0, EnchantId = 0;
    Array<uint32_t> PassiveSkills, TriggerSkills;
    uint32_t ExclusiveHero = 0;
    Array<uint32_t> ExclusiveSkills;  // for that hero alone
    // Each at level 1, then what it gains for each level above.
    Decimal InitialHP, InitialHPAdd, InitialAtk, InitialAtkAdd, InitialDef, InitialDefAdd;
    Decimal HP, HPAdd, Atk, AtkAdd, Def, DefAdd, Crit, CritAdd, CritDamage, CritDamageAdd;
    Decimal HPRecover, HPRecoverAdd, STRecover, STRecoverAdd, STAdd, STAddAdd;
    Decimal NegativeBuffHit, NegativeBuffHitAdd, AntiNegativeBuff, AntiNegativeBuffAdd, InitialST, InitialSTAdd;
    Text Comment;
    uint32_t SellGetItemAmount = 0, SellGetMoneyAmount = 0;

    int32_t GetMaxLevel(int32_t rank) const { return LvLimit + rank * RankAddLvLimit; }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(EquipSetting)
};

/// One enchant that an equipment may roll.
struct EnchantSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"enchant.xml"}};

    uint32_t Id = 0;
    int32_t Index = 0;
    Text Name;
    EnchantEffect Effect {};
    Decimal MinValue, MaxValue;

    /// Draws a value between `MinValue` and `MaxValue`.
    Decimal GetEffectValue() const;

    uint32_t GroupKey() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(EnchantSetting)
};

struct EquipSetSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"equip_set.xml"}};

    uint32_t Id = 0;
    Text SetName;
    Array<uint32_t> EquipIds;
    uint32_t Effect_2_Id = 0, Effect_3_Id = 0;  // with two pieces worn, with three or more

    bool OnLoadFinished() { return Id != 0 && EquipIds.Count() >= 2; }

    uint32_t Index() const { return Id; }
    ROW(EquipSetSetting)
};

struct EquipSetEffectSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"equip_set_effect.xml"}};

    uint32_t Id = 0;
    Array<uint32_t> PassiveSkills, TriggerSkills;
    int64_t InitialHP = 0;
    int32_t InitialAtk = 0, InitialDef = 0;
    Decimal HP, Atk, Def, Crit, CritDamage;
    int32_t HPRecover = 0, STRecover = 0, STAdd = 0;
    Decimal NegativeBuffHit, AntiNegativeBuff;
    int32_t InitialST = 0;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(EquipSetEffectSetting)
};

/// Finds the sets that worn equipment completes.
class EquipSettingRelationCollection {
public:
    void LoadData(const SettingDictionary<EquipSetSetting>& equipSet);
    void OnClear() { _idDatas.clear(); }

    /// The first set with this piece; null when there is none.
    Row<EquipSetSetting> GetEquipSet(uint32_t equipId) const;
    /// The set of which enough pieces are worn for an effect, and how many count. Null and 0 when there is none.
    std::pair<Row<EquipSetSetting>, int32_t> GetEquipSetWithCount(const Array<uint32_t>& equipIds) const;
    uint32_t GetEquipSetEffectId(const Array<uint32_t>& equipIds) const;

private:
    std::unordered_map<uint32_t, Array<Row<EquipSetSetting>>> _idDatas;  // by piece
};

}  // namespace game
