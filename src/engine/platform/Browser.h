#pragma once

#include "engine/Prelude.h"

namespace engine {

/// Hooks of `Device::OpenAddress`. Each may be empty.
struct Browser {
    /// Gets every page first. If it returns true, no browser opens. For a deployment on this machine.
    static inline std::function<bool(const Text& address)> Instead;
    /// Returns an address that leads to the page only once, so it is of no use to others.
    static inline std::function<Text(const Text& address)> Detour;
    /// Tells the player that a page could not be opened.
    static inline std::function<void(const Text& address)> Failed;
};

/// An address as the log may show it: what follows its path can hold a token.
inline Text WithoutQuery(std::string_view address) {
    return address.substr(0, address.find_first_of("?#"));
}

}  // namespace engine
