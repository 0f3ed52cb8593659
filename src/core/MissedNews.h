#pragma once

#include "core/Ask.h"

namespace game {

/// For requests by which a window renews itself: the player goes on meanwhile, and is not told when one fails.
inline const AskOptions kInBackground {.ShowsTimeOut = false, .CoversScreen = false};

/// Tells a window that a reply which it shows, and which no manager keeps, may be out of date. That is so when some reply has come too
/// late, a request in the background has got none, the session was resumed, or a new day has begun. Windows use it through `Renewal`
/// (core/Renewal.h).
class MissedNews {
public:
    /// Whether that has happened since the last call. The first call counts from when the window was made.
    bool Missed() { return std::exchange(_known, _all) != _all; }
    static void Note() { ++_all; }

private:
    static inline uint64_t _all = 0;
    uint64_t _known = _all;
};

}  // namespace game
