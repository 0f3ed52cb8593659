#pragma once

#include "libs/utilities/DateTime.h"

#include <chrono>
#include <mutex>

namespace NX {

/// A clock that runs on between the steps of the system clock, which it follows.
class DateTimePrecise {
public:
    /// The base time is taken anew after `syncSeconds`; a reading further from the system clock than `divergentSeconds` gives way to it.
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

    /// The time that has passed since the base time, which it gives too.
    TimeSpan Elapsed(DateTime& baseTime);
};

}  // namespace NX
