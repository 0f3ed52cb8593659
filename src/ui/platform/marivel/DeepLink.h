#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game::novakit {

/// Sends the player to a page in the browser, and waits until that leads back. A phone hands the program a link; the desktop listens on
/// the loopback address, at a path that nobody can guess. Nothing is taken while no page is open.
class DeepLink {
public:
    static constexpr double kSecondsForAPage = 5 * 60;
    /// The desktop takes links too. For tests, which have no sockets.
    static inline bool IsAlwaysByLink = false;

    /// `page` makes the page's address from the one that leads back. `returned` gets that with what the page has added, and stays as it is
    /// when the page is silent or another takes its place.
    Routine Visit(std::function<Text(const Text& returnAddress)> page, Text& returned);

private:
    uint64_t _visits = 0;
};

}  // namespace game::novakit
