#pragma once

#include "server/Rule.h"
#include "server/people/Neighbours.h"

// What people have done by now. Everybody has moments at which they drop by, some many times a day, some once a month, and whatever they
// do, they do at such a moment. All of it follows from the time and the person's number: the same moment always gives the same answer, a
// later one at least as much, and two spans that meet add up. So nothing is stored, and a test sets the clock and knows the answer.

namespace server {

/// Something that people do again and again: donate, vote, hit a boss. A feature keeps it as a constant.
struct Habit {
    std::string_view Name;     // whoever is keen on one thing may care little for another
    int64_t Amount = 1;        // each time, for somebody of average zeal
    uint32_t EveryVisits = 1;  // only each so-and-so-many-th time that they drop by
};

/// A time at which somebody did it.
struct Act {
    Guid AccountId;
    DateTime Time;
    int64_t Amount = 0;
};

// A span includes its end, but not its start. Without a `since` it starts with the world, so a total is `AmountDone(who, kVote, {}, now)`.

int64_t TimesDone(const Guid& who, const Habit& habit, DateTime since, DateTime until);
int64_t AmountDone(const Guid& who, const Habit& habit, DateTime since, DateTime until);
/// All acts of these people, in the order in which they happened: for logs, messages and notices.
std::vector<Act> ActsOf(const Array<Guid>& people, const Habit& habit, DateTime since, DateTime until);
/// When somebody last dropped by.
DateTime LastVisit(const Guid& who, DateTime now);
/// The first visit after that; perhaps in the future.
DateTime NextVisit(const Guid& who, DateTime after);

/// When the present day, week or month of the game began.
DateTime PeriodStart(const Player& player, Period period);

/// A number that only depends on what is named, for choices that must never change: a seat, a phrase, an answer.
uint32_t Fate(const Guid& who, std::string_view what, int64_t count = 0);

/// Runs while a client is logged in, with the time until which it has been told of everything. What others did since then and the real
/// server would tell unasked goes into `player.Notices`; what has changed in the records is sent too. It runs every second, so it begins
/// with a cheap test.
using OnTimePasses = Hook<DateTime>;

}  // namespace server
