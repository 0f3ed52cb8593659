#include "libs/utilities/HighResolutionTimer.h"

#include "libs/utilities/SpinWait.h"

#include <pthread.h>

namespace NX {

namespace {

double MillisecondsSince(std::chrono::steady_clock::time_point start) {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

}  // namespace

void HighResolutionTimer::SetInterval(float value) {
    if (!(value >= 0)) throw ArgumentOutOfRange("value");
    _interval = value;
}

void HighResolutionTimer::Start() {
    if (_isRunning.exchange(true)) return;
    if (_thread.get_id() == std::this_thread::get_id()) _thread.detach();  // restarted by its own callback; the old loop is ending
    _thread = std::jthread([this](const std::stop_token& stop) { Run(stop); });
    if (!UseHighPriorityThread) return;
    sched_param priority {.sched_priority = sched_get_priority_max(SCHED_RR)};
    pthread_setschedparam(_thread.native_handle(), SCHED_RR, &priority);  // without the right to it, the thread runs as others do
}

void HighResolutionTimer::Stop(bool joinThread) {
    _thread.request_stop();
    _isRunning = false;
    if (joinThread && _thread.joinable() && _thread.get_id() != std::this_thread::get_id()) _thread.join();
}

/// Waits until `next` milliseconds after `start`. False when the timer was stopped meanwhile.
bool HighResolutionTimer::WaitUntil(const std::stop_token& stop, Stopwatch::time_point start, float next) const {
    while (true) {
        const double left = next - MillisecondsSince(start);
        if (left <= 0) return true;
        if (left < 5) {
            Spin(left < 1 ? 10 : 100);
        } else {
            std::this_thread::sleep_for(std::chrono::milliseconds(left < 15 ? 1 : 10));
        }
        if (stop.stop_requested()) return false;
    }
}

void HighResolutionTimer::Run(const std::stop_token& stop) {
    constexpr double kHour = 3'600'000;
    auto start = Stopwatch::now();
    float next = 0;
    while (!stop.stop_requested()) {
        next += _interval;
        if (!WaitUntil(stop, start, next)) return;
        Elapsed(MillisecondsSince(start) - next);
        // Counts from 0 again after an hour, since the sum of the periods loses precision.
        if (stop.stop_requested() || MillisecondsSince(start) < kHour) continue;
        start = Stopwatch::now();
        next = 0;
    }
}

}  // namespace NX
