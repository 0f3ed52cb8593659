#pragma once

#include "ui/widgets/stats/StatLines.h"

namespace game {

class BattleEquip;
class SkillInfo;
struct EquipSetEffectSetting;

/// Lists the stats and skills of gear.
struct EquipStats {
    /// A stat that some levels have raised.
    struct Rise {
        uint32_t Title;
        bool IsTotal;  // the value is the piece's new total, else the gain
        Text Value;
    };
    /// A skill before and after.
    using SkillPair = std::pair<Ref<SkillInfo>, Ref<SkillInfo>>;

    /// The piece's stats, each with the part that its enchants add.
    static StatList Totals(const BattleEquip& equip);
    static StatList Totals(const EquipSetEffectSetting& effect);
    /// The level, the flat stats that grow with it, and what each level adds to the others.
    static StatList LevelChanges(const BattleEquip& before, const BattleEquip& after);
    static StatList RankChanges(const BattleEquip& before, const BattleEquip& after);
    /// What the last `levels` levels have raised.
    static Array<Rise> Rises(const BattleEquip& equip, int32_t levels);

    /// Passive skills first, then triggers, then exclusive skills.
    static Array<Ref<SkillInfo>> Skills(const BattleEquip& equip);
    static Array<SkillPair> RaisedSkills(const BattleEquip& before, const BattleEquip& after);
};

}  // namespace game
