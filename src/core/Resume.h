#pragma once

#include "core/ScreenLocks.h"

namespace game {

/// Resumes the session behind the connecting overlay, so that the server sends the records of a new day:
///
///     if (!co_await Resume({.FullCheck = true})) co_return;
///
/// It returns false when the session is over, when the player will not try to connect again, or when another resume or a login has taken
/// its place.
class Resume final : public Wait, public Owner {
public:
    struct Options {
        bool FullCheck = false;
    };
    explicit Resume(Options options);

    bool await_resume() { return *_isResumed; }

protected:
    bool IsOver() override { return _isResumed.has_value(); }

private:
    std::optional<bool> _isResumed;
    ConnectingOverlay _overlay;
};

}  // namespace game
