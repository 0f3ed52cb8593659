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
    /// It takes the place of the page before. If that had the same purpose and is still open in the browser, it may return in place of the
    /// new one.
    std::shared_ptr<Page> Open(const Text& purpose, const MakeAddress& makeAddress);
    /// Waits for the address that leads back, with what the page has added, for as long as that takes the player; null when the page is no
    /// longer the last one. It may be asked for another one, since others can call it too.
    Routine Return(std::shared_ptr<Page> page, Text& returned) const;

    /// A page is open, and has been for so long that the player may have closed it.
    bool MayBeClosed() const;
    /// Whatever still returns comes too late.
    void Close() { _last = {}; }

private:
    std::weak_ptr<Page> _last;
};

}  // namespace game::novakit
