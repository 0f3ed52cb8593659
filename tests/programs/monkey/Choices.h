#pragma once

#include "tests/driver/Sight.h"

namespace game {

/// A hash by which the monkeys remember something; never 0.
using Mark = uint32_t;
constexpr Mark kMarks = 1 << 20;
Mark MarkOf(std::string_view name, uint64_t within = 0);
constexpr uint64_t Both(Mark a, Mark b) {
    return uint64_t {a} * kMarks + b;
}

/// A target, and what it counts as, from the coarse to the fine.
struct Choice : Target {
    /// Its place in the layout: all entries of a list are one.
    Mark Family = 0;
    /// With its caption or its number, and in a pop-up with what has opened that.
    Mark Kind = 0;
    /// With all that the screen says but for the numbers, so it differs from page to page.
    Mark Case = 0;
};

/// Tells what the targets of one screen after the other count as.
class ChoiceFinder {
public:
    /// `pressed` is the family of what has led to this screen.
    Array<Choice> Find(const Sight& sight, Mark pressed);

private:
    struct Popup {
        Handle<SceneObject> Window;
        Mark Opener = 0;
    };
    Array<Popup> _popups;

    /// 0 for what lies in no pop-up.
    Mark OpenerOf(const Target& target, Mark pressed);
};

}  // namespace game
