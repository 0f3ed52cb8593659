#pragma once

#include <memory>

namespace game {

/// A mark that something is under way. Whoever does it keeps what `Take` gives, and the mark goes with that, however the work ends:
///
///     if (_busy) return;
///     Busy::Hold hold = _busy.Take();
class Busy {
public:
    using Hold = std::shared_ptr<const void>;

    explicit operator bool() const { return !_hold.expired(); }
    /// Several may hold the mark; it goes with the last hold.
    Hold Take() {
        Hold hold = _hold.lock();
        if (!hold) _hold = hold = std::make_shared<char>();
        return hold;
    }

private:
    std::weak_ptr<const void> _hold;
};

}  // namespace game
