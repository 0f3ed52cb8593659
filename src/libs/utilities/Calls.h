#pragma once

#include "libs/utilities/Text.h"

#include <array>

namespace NX {

/// A stack trace for the log. Only builds with the sanitizers know the functions' names; in others it stays empty and costs nothing.
class Calls {
public:
    /// The caller's stack.
    static Calls Now();
    /// The stack of this thread's last null reference or index out of range, whose messages tell too little.
    static const Calls& OfLastMisuse();

    /// A line for each function of ours: "GreetingWnd::OnCreated() src/ui/greeting/GreetingWnd.cpp:15". Slow.
    Text ToText() const;

private:
    std::array<void*, 24> _addresses {};
};

}  // namespace NX
