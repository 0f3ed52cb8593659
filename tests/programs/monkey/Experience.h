#pragma once

#include "core/Prelude.h"

#include <atomic>

namespace game {

/// What the monkeys of one run have learnt together. It lies in memory that all their processes share, and outlasts a crash.
class Experience {
public:
    static Experience& MakeShared();

    /// High for a target that was seldom tried, or behind which lay such targets.
    float AppealOf(const Text& target) const;
    void NoteTry(const Text& target);
    /// `appeal` is the highest of the targets that it brought to the screen.
    void NoteOutcome(const Text& target, float appeal);
    void NoteOpenWindows();

    uint64_t Presses() const { return _presses; }
    /// The names of the window classes that nobody has seen.
    Array<Text> UnseenWindows() const;

private:
    struct Memory {
        std::atomic<uint32_t> Tries;
        std::atomic<float> Promise;
    };
    static constexpr size_t kMemories = 1 << 18, kMostWindows = 1024;

    std::array<Memory, kMemories> _memories;
    std::array<std::atomic<bool>, kMostWindows> _hasSeen;
    std::atomic<uint64_t> _presses;

    static size_t PlaceOf(const Text& target) { return std::hash<std::string_view> {}(target.View()) % kMemories; }
};

}  // namespace game
