#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game::novakit {

/// Opens a page in the browser and waits for its answer. On phones and on the web the answer comes as a link to the program, on the desktop
/// as a request to a secret local address.
class DeepLink {
public:
    static constexpr double kSecondsToShowOne = 3;  // then the player may have closed the page
    /// Set by tests, which have no sockets: the answer comes as a link on the desktop too.
    static inline bool IsAlwaysByLink = false;

    /// A page that was opened. It receives answers as long as somebody holds the pointer.
    class Page;
    using MakeAddress = std::function<Text(const Text& returnAddress)>;
    /// Opens a page, which replaces the one before. An older page that is still open in the browser can answer in its place: on the desktop
    /// only one with the same `purpose`, elsewhere any.
    std::shared_ptr<Page> Open(const Text& purpose, const MakeAddress& makeAddress);
    /// Waits for the page's answer, however long that takes, and sets `returned` to its full address. It is null if another page was opened
    /// meanwhile. Others can call that address too, so check the answer, and call `Return` again if it isn't genuine.
    Routine Return(std::shared_ptr<Page> page, Text& returned) const;

    /// True when a page has been open for so long that the player may have closed it.
    bool MayBeClosed() const;
    /// Stops waiting: `Return` ends with null, and later answers are ignored.
    void Close() { _last = {}; }

private:
    std::weak_ptr<Page> _last;
};

}  // namespace game::novakit
