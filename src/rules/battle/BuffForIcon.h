#pragma once

#include "rules/battle/Buff.h"

namespace game {

/// One icon of a unit's buffs. Buffs with the same id share an icon if their row has `StackShow`.
struct Buff_ForIcon {
    Row<BuffSetting> BuffXml;  // of the first buff
    Ref<Buff> BuffBase;        // the last buff
    // Sums over the buffs.
    Decimal Parameter1;
    int32_t Parameter2 = 0;
    Decimal Parameter3;
    int32_t Parameter4 = 0, Parameter5 = 0;
    // The fewest rounds and uses that a buff has left, and whether the last buff has limits.
    int32_t Round = 0;
    bool HaveRound = false;
    int32_t Times = 0;
    bool HaveTimes = false;

    explicit Buff_ForIcon(const Ref<Buff>& buff);
    void CalAdd(const Ref<Buff>& buff);

    /// The icons of these buffs; those of rows with `StackShow` come first.
    static Array<Buff_ForIcon> CalStackShow(const Array<Ref<Buff>>& showIconBuffs);
};

}  // namespace game
