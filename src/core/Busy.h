#pragma once

#include <memory>

namespace game {

/// Tells that something is under way. Whoever does it keeps what `Take` gives, so the mark goes on every road out:
///
///     if (_busy) return;
///     Busy::Hold hold = _busy.Take();
class Busy {
public:
    using Hold = std::shared_ptr<const void>;

    explicit operator bool() const { return !_hold.expired(); }
    /// Several may hold it; it ends with the last.
    Hold Take() {
        Hold hold = _hold.lock();
        if (!hold) _hold = hold = std::make_shared<char>();
        return hold;
    }

private:
    std::weak_ptr<const void> _hold;
};

}  // namespace game
