#pragma once

#include "settings/TimeWindow.h"

namespace game {

/// Until when a mail can be taken and kept.
struct GiftBoxProcess {
    static constexpr bool OutExpireTime(DateTime utcNow, DateTime expireTime) { return OutExpireTime(utcNow, {}, expireTime); }
    /// Also true before `startTime`.
    static constexpr bool OutExpireTime(DateTime utcNow, DateTime startTime, DateTime endTime) {
        return !InWindow(utcNow, startTime, endTime);
    }
    /// True for a mail that was taken, once `deleteTime` has passed.
    static constexpr bool CanDelete(DateTime utcNow, DateTime getTime, DateTime deleteTime) {
        return getTime.Ticks && OutExpireTime(utcNow, deleteTime);
    }
};

}  // namespace game
