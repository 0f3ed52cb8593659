#pragma once

#include "rules/battle/Buff.h"

namespace game {

/// One icon of a unit's buffs. Buffs whose row asks for it share one icon for each buff id.
struct Buff_ForIcon {
    Row<BuffSetting> BuffXml;  // of the first buff
    Ref<Buff> BuffBase;        // the last one
    // Sums over the buffs.
    Decimal Parameter1;
    int32_t Parameter2 = 0;
    Decimal Parameter3;
    int32_t Parameter4 = 0, Parameter5 = 0;
    // The fewest that any of them has left, and whether the last one has a limit.
    int32_t Round = 0;
    bool HaveRound = false;
    int32_t Times = 0;
    bool HaveTimes = false;

    explicit Buff_ForIcon(const Ref<Buff>& buff);
    void CalAdd(const Ref<Buff>& buff);

    /// The shared icons first.
    static Array<Buff_ForIcon> CalStackShow(const Array<Ref<Buff>>& showIconBuffs);
};

}  // namespace game
