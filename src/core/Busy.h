#pragma once

#include <memory>

namespace game {

/// A mark that some work is under way. Whoever does the work keeps the hold that `Take` returns. The mark ends with the hold, however the
/// work ends:
///
///     if (_busy) return;
///     Busy::Hold hold = _busy.Take();
class Busy {
public:
    using Hold = std::shared_ptr<const void>;

    explicit operator bool() const { return !_hold.expired(); }
    /// Several may hold the mark at once. It ends with the last hold.
    Hold Take() {
        Hold hold = _hold.lock();
        if (!hold) _hold = hold = std::make_shared<char>();
        return hold;
    }

private:
    std::weak_ptr<const void> _hold;
};

}  // namespace game
