#pragma once

#include "engine/time/Clock.h"

namespace game {

/// For what is shown anew every so many seconds. A label with the time that is left needs only a `Countdown`.
///
///     void CheckBpWnd::OnFrame() {
///         if (_pulse.Beats()) SetBP();
///     }
class Pulse {
public:
    explicit Pulse(double seconds) : _seconds(seconds) {}

    /// True at the first call, and then once every so many seconds.
    bool Beats() {
        if (!Clock::HasPassed(_next, Clock::Now())) return false;
        _next = Clock::Now() + _seconds;
        return true;
    }

private:
    double _seconds, _next = 0;
};

}  // namespace game
