#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game::novakit {

/// Opens a page in the browser and waits for its answer. On phones and on the web the answer comes as a link to the program, on the desktop
/// as a request to a secret local address.
class DeepLink {
public:
    static constexpr double kSecondsToShowOne = 3;  // then the player may have closed the page
    /// Set by tests, which have no sockets: the desktop takes links too.
    static inline bool IsAlwaysByLink = false;

    /// A page that was opened. It receives answers as long as somebody holds it.
    class Page;
    using MakeAddress = std::function<Text(const Text& returnAddress)>;
    /// Opens a page, which replaces the one before. An older page that is still open in the browser can answer in its place: on the desktop
    /// only one with the same `purpose`, elsewhere any.
    std::shared_ptr<Page> Open(const Text& purpose, const MakeAddress& makeAddress);
    /// Waits for the page's answer, however long that takes. `returned` becomes its full address, or null if another page was opened.
    /// Others can call that address too, so check the answer, and call `Return` again if it isn't genuine.
    Routine Return(std::shared_ptr<Page> page, Text& returned) const;

    /// True when the page that `Return` waits for has been open for so long that the player may have closed it.
    bool MayBeClosed() const;
    /// Ends the wait: `returned` becomes null. Later answers are ignored.
    void Close() { _last = {}; }

private:
    std::weak_ptr<Page> _last;
};

}  // namespace game::novakit
