#pragma once

#include "libs/utilities/DateTime.h"

#include <chrono>
#include <mutex>

namespace NX {

/// A clock that runs evenly, and takes over the system clock's time now and then.
class DateTimePrecise {
public:
    /// Every `syncSeconds` it starts again from the system clock. When they differ by more than `divergentSeconds`, the system clock
    /// counts.
    DateTimePrecise(double syncSeconds, double divergentSeconds);
    static DateTimePrecise& Instance();

    DateTime Now() { return UtcNow().ToLocal(); }
    DateTime UtcNow() { return GetUtcNow().UtcTime(); }
    DateTimeOffset NowOffset();
    DateTimeOffset UtcNowOffset() { return GetUtcNow(); }
    DateTimeOffset GetUtcNow();
    void Syncronize();

private:
    using Stopwatch = std::chrono::steady_clock;

    double _syncSeconds;
    double _divergentSeconds;
    std::mutex _lock;
    DateTime _baseTime;
    Stopwatch::time_point _start;

    /// The time since the last `Syncronize`. `baseTime` is set to the time that the system clock showed then.
    TimeSpan Elapsed(DateTime& baseTime);
};

}  // namespace NX
