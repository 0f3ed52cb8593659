#pragma once

#include "libs/utilities/Callbacks.h"

#include <chrono>
#include <thread>

namespace NX {

/// Calls back once a period from a thread of its own, more exactly than a sleeping thread could.
class HighResolutionTimer {
public:
    /// The period in milliseconds.
    explicit HighResolutionTimer(float interval = 1) { SetInterval(interval); }
    ~HighResolutionTimer() { Stop(true); }

    /// Runs on the timer's thread with the lateness of the call in milliseconds.
    Callbacks<double> Elapsed;
    bool UseHighPriorityThread = false;

    float Interval() const { return _interval; }
    /// Throws `ArgumentOutOfRange` for a negative or undefined period; an infinite one is allowed.
    void SetInterval(float value);
    bool IsRunning() const { return _isRunning; }
    void Start();
    void Stop(bool joinThread);

private:
    using Stopwatch = std::chrono::steady_clock;

    std::atomic<float> _interval;
    std::atomic<bool> _isRunning = false;
    std::jthread _thread;

    void Run(const std::stop_token& stop);
    bool WaitUntil(const std::stop_token& stop, Stopwatch::time_point start, float next) const;
};

}  // namespace NX
