#pragma once

#include "tests/programs/monkey/Routes.h"

namespace game {

/// What the monkeys of one run have learnt together. It lies in memory that all their processes share, and outlasts a crash.
class Experience {
public:
    static constexpr std::array<const char*, 6> kPlayers {"fresh", "new", "mid", "late", "large", "back"};

    static Experience& MakeShared();

    /// 1 when nothing like this target was ever tried, and less with each try.
    double AppealOf(const Choice& choice) const;
    double AppealOf(const Routes::Goal& goal) const;
    uint32_t TriesOf(Mark mark) const { return _tries[mark]; }
    void NoteTry(const Choice& choice);
    /// A press on the way to something else takes nothing from its appeal.
    void NotePassing() { ++_presses; }
    /// Setting out counts as a try, so that what cannot be found again loses its appeal.
    void NoteErrand(const Routes::Goal& goal);
    void NoteOpenWindows();
    bool IsUnseenWindowOpen() const;

    Routes& RoutesOf(const Text& player);
    /// High for a trail that nobody has followed to its end.
    double AppealOfTrail(const Text& name) const { return std::pow(1.0 + _tries[MarkOf(name)], -4); }
    void NoteEndOfTrail(const Text& name) { ++_tries[MarkOf(name)]; }

    uint64_t Presses() const { return _presses; }
    Array<Text> UnseenWindows() const;

private:
    static constexpr size_t kMostWindows = 1024;

    std::array<std::atomic<uint32_t>, kMarks> _tries, _triesOfCases;
    std::array<Routes, kPlayers.size()> _routes;
    std::array<std::atomic<bool>, kMostWindows> _hasSeen;
    std::atomic<uint64_t> _presses;
};

}  // namespace game
