#pragma once

#include "settings/Settings.h"

namespace game {

struct LoginGiftProcess {
    /// When the next gift can be taken.
    static DateTime GetNexUpdateTime(DateTime utcNow, TimeSpan refreshTimeSpan) {
        return NextReset(Period::Daily, utcNow, refreshTimeSpan);
    }
};

}  // namespace game
