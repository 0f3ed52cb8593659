#pragma once

#include "core/Prelude.h"

#include <set>

namespace game {

/// Collects what was seen in any of several frames, for things that show only for a moment.
///
///     Glimpses seen;
///     PlayToEnd(*this, wnd, 0.1, [&] { seen.Look(); });
///     EXPECT_EQ(seen.Lacks({"RoundShow", "_bossPart"}), Array<Text>());
class Glimpses {
public:
    /// Adds what is on the screen now.
    void Look();
    /// Which of these objects and classes were never seen.
    Array<Text> Lacks(Array<Text> names) const;

private:
    std::set<Text> _names;
};

}  // namespace game
