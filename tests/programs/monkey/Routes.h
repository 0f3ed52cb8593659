#pragma once

#include "tests/programs/monkey/Choices.h"

#include <atomic>

namespace game {

/// How one sample player gets from the home screen to each kind of target that it has seen: by the press that brought it to the screen,
/// and so on backwards. Several processes write at once; a route that comes out wrong only fails.
class Routes {
public:
    struct alignas(8) Goal {
        Mark Kind, Family;
    };

    void NoteAtHome(const Choice& choice);
    /// Keeps the way if it is shorter or surer than the known one.
    void NoteAppeared(const Choice& choice, Mark after);
    /// The press that should have brought it has not.
    void NoteMissing(Mark kind);

    /// The kinds to press, `goal` last. Empty without a route.
    std::vector<Mark> To(Mark goal) const;
    std::vector<Goal> Goals() const;

private:
    static constexpr Mark kHome = kMarks;
    static constexpr size_t kLongest = 24, kMostGoals = 1 << 16;

    std::array<std::atomic<Mark>, kMarks> _before;  // 0 for what is unknown
    std::array<std::atomic<uint8_t>, kMarks> _failures;  // of a step from one kind to another
    std::array<std::atomic<Goal>, kMostGoals> _goals;
    std::atomic<uint32_t> _goalCount;

    void Link(const Choice& choice, Mark after);
    /// Of the route to `kind` whose last step is `after`.
    int CostOf(Mark kind, Mark after) const;
    static Mark StepOf(Mark kind, Mark after) { return MarkOf("step", Both(kind, after)); }
};

}  // namespace game
