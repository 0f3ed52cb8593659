#pragma once

#include "server/Rule.h"
#include "server/people/Neighbours.h"

// What people have done by now. Each person visits the game at certain moments, some many times a day, some once a month, and does
// everything at such a moment. All of it follows from the time and the person's number: the same span of time always has the same acts, and
// a longer one at least as many. So nothing is stored, and a test sets the clock and knows the answer.

namespace server {

/// Something that people do again and again: donate, vote, hit a boss. A feature keeps it as a constant.
struct Habit {
    std::string_view Name;     // also decides who is keen on it
    int64_t Amount = 1;        // done each time, by somebody of average zeal
    uint32_t EveryVisits = 1;  // 1 for something done at every visit, 2 for every other one
    uint32_t Where = 0;        // in which of several arenas, at which boss: nobody is equally keen on all

    constexpr Habit At(uint32_t where) const {
        Habit habit = *this;
        habit.Where = where;
        return habit;
    }
};

/// One time that somebody followed a habit.
struct Act {
    Guid AccountId;
    DateTime Time;
    int64_t Amount = 0;
};

// A span of time includes its end, but not its start. `AmountDone(who, kVote, {}, now)` is the total since the first visit.

int64_t TimesDone(const Guid& who, const Habit& habit, DateTime since, DateTime until);
int64_t AmountDone(const Guid& who, const Habit& habit, DateTime since, DateTime until);
/// All acts of these people, in the order in which they happened: for logs, messages and notices.
std::vector<Act> ActsOf(const Array<Guid>& people, const Habit& habit, DateTime since, DateTime until);
/// The time of somebody's last visit.
DateTime LastVisit(const Guid& who, DateTime now);
/// The time of the first visit after `after`, which may be in the future.
DateTime NextVisit(const Guid& who, DateTime after);

/// When the present day, week or month of the game began.
DateTime PeriodStart(const Player& player, Period period);

/// A random-looking number that is always the same for the same arguments, for choices that must never change: a seat, a phrase, an answer.
uint32_t Fate(const Guid& who, std::string_view what, int64_t count = 0);

/// Runs every second while a client is logged in, with the time up to which it knows what others did. What the real server would tell of
/// their acts since goes into `player.Notices`; changed records are sent too. Begin with a cheap test.
using OnTimePasses = Hook<struct TimePassed, DateTime>;

}  // namespace server
