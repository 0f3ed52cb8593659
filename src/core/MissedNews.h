#pragma once

#include "core/Ask.h"

namespace game {

/// For what a window renews by itself: the player goes on meanwhile, and hears nothing when it fails.
inline const AskOptions kInBackground {.ShowsTimeOut = false, .CoversScreen = false};

/// Whether the server may have gone on without a window that shows what no manager keeps: a reply has come too late, or none to such a
/// renewal, the session was resumed, or a new day has begun. Windows have a `Renewal` for it (core/Renewal.h).
class MissedNews {
public:
    /// Since the last call, or since the window was made.
    bool Missed() { return std::exchange(_known, _all) != _all; }
    static void Note() { ++_all; }

private:
    static inline uint64_t _all = 0;
    uint64_t _known = _all;
};

}  // namespace game
