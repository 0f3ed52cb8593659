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

/// A target, and the marks by which it is remembered, from the coarse to the fine.
struct Choice : Target {
    /// Its place in the layout: all entries of a list are one.
    Mark Family = 0;
    /// Also differs by its caption or its number in a list, and in a pop-up by what has opened that.
    Mark Kind = 0;
    /// Also differs by the texts on the screen, numbers apart, and so from page to page.
    Mark Case = 0;
};

/// Marks the targets of a screen. It must see every screen, to know what has opened a pop-up.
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

    /// The family of what has opened the target's pop-up; 0 when it lies in none.
    Mark OpenerOf(const Target& target, Mark pressed);
};

}  // namespace game
