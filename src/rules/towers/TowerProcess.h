#pragma once

#include "settings/Settings.h"

namespace game {

/// What a tower gives once a game day. The first argument is the time at which it did so last.
struct TowerProcess {
    static bool CanCure(DateTime cureUpdateTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
        return HasReset(Period::Daily, cureUpdateTime, utcNow, refreshTimeSpan);
    }
    static bool CanGetDailyAward(DateTime awardUpdateTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
        return HasReset(Period::Daily, awardUpdateTime, utcNow, refreshTimeSpan);
    }
};

}  // namespace game
