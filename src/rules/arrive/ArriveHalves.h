#pragma once

#include "rules/arrive/ArriveRows.h"

namespace game {

struct ItemSetting;

/// What the tables have for one half of a story event. Which half runs says `ArriveSetting::Half`.
struct ArriveHalves {
    using Half = ArriveBeforeAfterType;
    /// By difficulty: normal, hard, very hard. 0 for none.
    using Areas = std::array<uint32_t, 3>;

    static Areas StageAreas(const ArriveSetting& event, Half half);
    /// An event without stages for it has no second half.
    static bool HasSecond(const ArriveSetting& event);
    /// The heroes to collect, who also bring the half's bonuses. May be null.
    static Row<ArriveBookSetting> Book(const GameSettingContext& settings, uint32_t arriveId, Half half);
    /// What the half's shop takes. Null when it has no shop.
    static Row<ItemSetting> Currency(const GameSettingContext& settings, const ArriveSetting& event, Half half);
};

}  // namespace game
