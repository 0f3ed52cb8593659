#pragma once

#include "core/Prelude.h"

#include <deque>

namespace game {

/// A checked-in walk as a monkey follows it, to get where chance seldom leads.
struct Trail {
    Text Name;
    Text Player = "new";
    /// With those of the parts that it follows, and without pictures.
    std::deque<Text> Lines;
    /// False for one before the launch.
    bool HasHome = true;

    /// All of a folder, in the order of their names.
    static Array<Trail> ReadAll(const Text& folder);

private:
    void Read(const Text& file);
};

}  // namespace game
