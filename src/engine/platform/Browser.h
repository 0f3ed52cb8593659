#pragma once

#include "engine/Prelude.h"

namespace engine {

/// The other end of `Device::OpenAddress`.
struct Browser {
    /// While it is set, it is offered every page first; true when it has taken the browser's place. For a deployment on this machine.
    static inline std::function<bool(const Text& address)> Instead;
    /// Gives an address of no use to others that leads on to a page, once.
    static inline std::function<Text(const Text& address)> Detour;
    /// Tells the player of a page that could not be shown, since nobody would notice.
    static inline std::function<void(const Text& address)> Failed;
};

/// An address as the log may show it: what follows its path can hold a token.
inline Text WithoutQuery(std::string_view address) {
    return address.substr(0, address.find_first_of("?#"));
}

}  // namespace engine
