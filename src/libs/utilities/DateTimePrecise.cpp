#include "libs/utilities/DateTimePrecise.h"

#include <cmath>

namespace NX {

DateTimePrecise::DateTimePrecise(double syncSeconds, double divergentSeconds)
    : _syncSeconds(syncSeconds), _divergentSeconds(divergentSeconds) {
    Syncronize();
}

DateTimePrecise& DateTimePrecise::Instance() {
    static DateTimePrecise clock(1, 1);
    return clock;
}

void DateTimePrecise::Syncronize() {
    std::lock_guard guard(_lock);
    _baseTime = DateTime::UtcNow();
    _start = Stopwatch::now();
}

TimeSpan DateTimePrecise::Elapsed(DateTime& baseTime) {
    std::lock_guard guard(_lock);
    baseTime = _baseTime;
    return {std::chrono::duration_cast<std::chrono::nanoseconds>(Stopwatch::now() - _start).count() / 100};
}

DateTimeOffset DateTimePrecise::GetUtcNow() {
    DateTime now = DateTime::UtcNow(), base;
    TimeSpan elapsed = Elapsed(base);
    if (elapsed.TotalSeconds() > _syncSeconds) {
        Syncronize();
        elapsed = Elapsed(base);
    }
    DateTime precise = base + elapsed;
    return {std::abs((precise - now).TotalSeconds()) > _divergentSeconds ? now.Ticks : precise.Ticks, {}};
}

DateTimeOffset DateTimePrecise::NowOffset() {
    DateTime utc = UtcNow(), local = utc.ToLocal();
    return {local.Ticks, local - utc};
}

}  // namespace NX
