#pragma once

#include "ui/widgets/stats/StatLines.h"

namespace game {

class BattleEquip;
class SkillInfo;
struct EquipSetEffectSetting;

/// What the windows tell of the stats and skills of gear, all from one table.
struct EquipStats {
    /// A stat that some levels have raised.
    struct Rise {
        uint32_t Title;
        bool IsTotal;  // the value is the piece's new total, else the gain
        Text Value;
    };
    /// Before and after.
    using SkillPair = std::pair<Ref<SkillInfo>, Ref<SkillInfo>>;

    /// With the part that the enchants add.
    static StatList Totals(const BattleEquip& equip);
    static StatList Totals(const EquipSetEffectSetting& effect);
    /// The level, the flat stats that grow with it, and what each level adds to the others.
    static StatList LevelChanges(const BattleEquip& before, const BattleEquip& after);
    static StatList RankChanges(const BattleEquip& before, const BattleEquip& after);
    /// What the last `levels` have brought.
    static Array<Rise> Rises(const BattleEquip& equip, int32_t levels);

    /// The passive ones, those that trigger, the exclusive ones.
    static Array<Ref<SkillInfo>> Skills(const BattleEquip& equip);
    static Array<SkillPair> RaisedSkills(const BattleEquip& before, const BattleEquip& after);
};

}  // namespace game
