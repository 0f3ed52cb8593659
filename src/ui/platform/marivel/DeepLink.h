#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game::novakit {

/// Sends the player to a page in the browser, and waits until that leads back. A phone hands the program a link; the desktop listens on
/// the loopback address, at a path that nobody can guess. Nothing is taken while no page is awaited.
class DeepLink {
public:
    static constexpr double kSecondsToShowOne = 3;
    /// The desktop takes links too. For tests, which have no sockets.
    static inline bool IsAlwaysByLink = false;

    /// Takes what comes back while somebody holds it.
    class Page;
    using MakeAddress = std::function<Text(const Text& returnAddress)>;
    /// The new page replaces the one before. If that had the same purpose and is still open in the browser, it may return in place of the
    /// new one.
    std::shared_ptr<Page> Open(const Text& purpose, const MakeAddress& makeAddress);
    /// Waits, however long it takes, for the address by which the page leads back, with what it has added; null once another page has
    /// replaced it. Others can call that address too: then ask again.
    Routine Return(std::shared_ptr<Page> page, Text& returned) const;

    /// A page is open, and has been for so long that the player may have closed it.
    bool MayBeClosed() const;
    /// Whatever still returns comes too late.
    void Close() { _last = {}; }

private:
    std::weak_ptr<Page> _last;
};

}  // namespace game::novakit
