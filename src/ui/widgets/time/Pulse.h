#pragma once

#include "engine/time/Clock.h"

namespace game {

/// For what is updated every few seconds. For the time that is left, take a `Countdown`.
///
///     void CheckBpWnd::OnFrame() {
///         if (_pulse.Beats()) SetBP();
///     }
class Pulse {
public:
    explicit Pulse(double seconds) : _seconds(seconds) {}

    /// True at the first call, and then once every `seconds`.
    bool Beats() {
        if (!Clock::HasPassed(_next, Clock::Now())) return false;
        _next = Clock::Now() + _seconds;
        return true;
    }

private:
    double _seconds, _next = 0;
};

}  // namespace game
