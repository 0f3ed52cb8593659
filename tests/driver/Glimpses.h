#pragma once

#include "core/Prelude.h"

#include <set>

namespace game {

/// What was to be seen at one time or another, for things whose whole job is to be seen for a moment.
///
///     Glimpses seen;
///     PlayToEnd(*this, wnd, 0.1, [&] { seen.Look(); });
///     EXPECT_EQ(seen.Lacks({"RoundShow", "_bossPart"}), Array<Text>());
class Glimpses {
public:
    /// Takes in the screen as it is now.
    void Look();
    /// Those of these objects and classes of which no look has met a picture or a letter.
    Array<Text> Lacks(Array<Text> names) const;

private:
    std::set<Text> _names;
};

}  // namespace game
