#pragma once

#include "core/Ask.h"

namespace game {

/// For requests that bring a window up to date: the player can go on meanwhile, and is not told when one fails.
inline const AskOptions kInBackground {.ShowsTimeOut = false, .CoversScreen = false};

/// Tells a window when the reply that it shows may be out of date: some reply has come too late, a request in the background got none, the
/// session was resumed, or a new day has begun. Whoever notices it calls `Note`. Windows ask through `Renewal` (core/Renewal.h).
class MissedNews {
public:
    /// True when that has happened since the last call, or since the window was made.
    bool Missed() {
        const uint64_t known = std::exchange(_known, _all);
        return known != _all;
    }
    static void Note() { ++_all; }

private:
    static inline uint64_t _all = 0;
    uint64_t _known = _all;
};

}  // namespace game
