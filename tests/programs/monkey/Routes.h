#pragma once

#include "tests/programs/monkey/Choices.h"

#include <atomic>

namespace game {

/// How one sample player gets from the home screen to each kind of target that it has seen: by the step that brought it to the screen,
/// and so on backwards. Several processes write at once; a route that comes out wrong only fails.
class Routes {
public:
    struct alignas(8) Goal {
        Mark Kind, Family;
    };

    /// The last presses in one window. Those before `Last` may have chosen what it acts on; they are 0 where there were none.
    struct Step {
        uint64_t First : 21, Second : 21, Last : 22;
    };

    void NoteAtHome(const Choice& choice);
    /// Keeps the way if it is shorter or surer than the known one.
    void NoteAppeared(const Choice& choice, Step after);
    /// Counts a failure of the step that should have brought `kind` to the screen.
    void NoteMissing(Mark kind);

    /// The last step presses `goal`. Empty without a route.
    std::vector<Step> To(Mark goal) const;
    /// How often the steps of the route have failed.
    int FailuresTo(Mark goal) const;
    std::vector<Goal> Goals() const;

private:
    static constexpr Mark kHome = kMarks;
    static constexpr size_t kLongest = 24, kMostGoals = 1 << 16;

    std::array<std::atomic<Step>, kMarks> _before;
    std::array<std::atomic<uint8_t>, kMarks> _failures;  // how often a step has not brought a kind
    std::array<std::atomic<Goal>, kMostGoals> _goals;
    std::atomic<uint32_t> _goalCount;

    void Link(const Choice& choice, Step after);
    /// The cost of the route to `kind` that ends with the step `after`.
    int CostOf(Mark kind, Step after) const;
};

}  // namespace game
