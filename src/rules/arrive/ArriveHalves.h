#pragma once

#include "rules/arrive/ArriveRows.h"

namespace game {

struct ItemSetting;

/// What the tables have for one half of a story event. `ArriveSetting::Half` tells which half is running.
struct ArriveHalves {
    using Half = ArriveBeforeAfterType;
    /// By difficulty: normal, hard, very hard. 0 for none.
    using Areas = std::array<uint32_t, 3>;

    static Areas StageAreas(const ArriveSetting& event, Half half);
    /// True when the event has stages for a second half.
    static bool HasSecond(const ArriveSetting& event);
    /// The heroes to collect, who also bring the half's bonuses. May be null.
    static Row<ArriveBookSetting> Book(const GameSettingContext& settings, uint32_t arriveId, Half half);
    /// The item that the half's shop takes. Null when there is no shop or it takes none.
    static Row<ItemSetting> Currency(const GameSettingContext& settings, const ArriveSetting& event, Half half);
};

}  // namespace game
