#pragma once

#include "core/Prelude.h"

#include <deque>

namespace game {

/// A checked-in walk as a monkey follows it, to get where chance seldom leads.
struct Trail {
    Text Name;
    Text Player = "new";
    /// Its lines and those of the parts that it follows, without pictures.
    std::deque<Text> Lines;
    /// False for a walk before the launch, which never gets to the home screen.
    bool HasHome = true;

    /// Reads all walks of a folder, in the order of their names.
    static Array<Trail> ReadAll(const Text& folder);

private:
    void Read(const Text& file);
};

}  // namespace game
