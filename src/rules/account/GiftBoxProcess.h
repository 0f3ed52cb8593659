#pragma once

#include "settings/TimeWindow.h"

namespace game {

/// Until when a mail can be taken and kept.
struct GiftBoxProcess {
    static constexpr bool OutExpireTime(DateTime utcNow, DateTime expireTime) { return OutExpireTime(utcNow, {}, expireTime); }
    /// True before its start, too.
    static constexpr bool OutExpireTime(DateTime utcNow, DateTime startTime, DateTime endTime) {
        return !InWindow(utcNow, startTime, endTime);
    }
    /// Only what was taken can be deleted.
    static constexpr bool CanDelete(DateTime utcNow, DateTime getTime, DateTime deleteTime) {
        return getTime.Ticks && OutExpireTime(utcNow, deleteTime);
    }
};

}  // namespace game
