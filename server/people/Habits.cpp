#include "server/people/Habits.h"

#include "server/people/Dice.h"

namespace server {

namespace {

const DateTime kStart(2024, 1, 1, 0, 0, 0, DateTimeKind::Utc);

/// The hours from one visit to the next, on average.
constexpr int64_t kUsualHours[] {2, 3, 3, 4, 4, 5, 6, 6, 8, 8, 12, 12, 18, 24, 36, 96};
/// The hours of people whose own words say how often they come.
constexpr std::pair<uint32_t, int64_t> kHours[] {
    {0, 2},         // the guild's leader
    {1, 3},         // the veteran
    {22, 24 * 9},   // has exams
    {28, 3},        // the rival
    {39, 24},       // naps but for an hour
    {52, 4},        // the newcomer
    {56, 24 * 40},  // sails the seas
    {57, 24}        // plays in the morning
};

/// Time is cut into slots of equal length. The person visits once in each, at a random moment.
class Visits {
public:
    explicit Visits(const Guid& who) : _who(Mix(who)), _slot(SlotOf(who)) {}

    /// How many visits there have been by then.
    int64_t CountUntil(DateTime time) const {
        const int64_t past = time.Ticks - kStart.Ticks;
        if (past < 0) return 0;
        const int64_t slot = past / _slot;
        const bool isOver = TimeOf(slot).Ticks <= time.Ticks;  // this slot's visit
        return isOver ? slot + 1 : slot;
    }
    DateTime TimeOf(int64_t visit) const {
        const auto moment = static_cast<int64_t>(Mix(_who + static_cast<uint64_t>(visit)) % static_cast<uint64_t>(_slot));
        return DateTime(kStart.Ticks + visit * _slot + moment, DateTimeKind::Utc);
    }

private:
    uint64_t _who;
    int64_t _slot;

    static int64_t SlotOf(const Guid& who) {
        const uint32_t fate = Fate(who, "Hours");
        const auto known = std::ranges::find(kHours, PersonNumber(who), [](const auto& each) { return std::optional(each.first); });
        const int64_t hours = known != std::end(kHours) ? known->second : kUsualHours[fate % std::size(kUsualHours)];
        // Up to a fifth more or less, so that no two are alike.
        return hours * TimeSpan::TicksPerHour / 1'000 * (800 + fate / std::size(kUsualHours) % 401);
    }
};

/// The visits at which somebody follows a habit.
class Acts {
public:
    Acts(const Guid& who, const Habit& habit)
        : _visits(who), _every(habit.EveryVisits), _first(Fate(who, habit.Name) % habit.EveryVisits) {}

    int64_t CountUntil(DateTime time) const { return (_visits.CountUntil(time) + _first) / _every; }
    DateTime TimeOf(int64_t act) const { return _visits.TimeOf((act + 1) * _every - _first - 1); }

private:
    Visits _visits;
    int64_t _every, _first;
};

/// From half to one and a half times the average.
int64_t AmountOfOne(const Guid& who, const Habit& habit) {
    return std::max<int64_t>(habit.Amount * (50 + Fate(who, habit.Name, 1 + int64_t {habit.Where}) % 101) / 100, 1);
}

}  // namespace

int64_t TimesDone(const Guid& who, const Habit& habit, DateTime since, DateTime until) {
    const Acts acts(who, habit);
    return std::max<int64_t>(acts.CountUntil(until) - acts.CountUntil(since), 0);
}

int64_t AmountDone(const Guid& who, const Habit& habit, DateTime since, DateTime until) {
    return TimesDone(who, habit, since, until) * AmountOfOne(who, habit);
}

std::vector<Act> ActsOf(const Array<Guid>& people, const Habit& habit, DateTime since, DateTime until) {
    std::vector<Act> all;
    for (const Guid& who : people) {
        const Acts acts(who, habit);
        for (int64_t act = acts.CountUntil(since); act < acts.CountUntil(until); ++act)
            all.push_back({who, acts.TimeOf(act), AmountOfOne(who, habit)});
    }
    std::ranges::sort(all, {}, [](const Act& act) { return std::tie(act.Time, act.AccountId); });
    return all;
}

DateTime LastVisit(const Guid& who, DateTime now) {
    const Visits visits(who);
    return visits.TimeOf(visits.CountUntil(now) - 1);
}

DateTime NextVisit(const Guid& who, DateTime after) {
    const Visits visits(who);
    return visits.TimeOf(visits.CountUntil(after));
}

DateTime PeriodStart(const Player& player, Period period) {
    const DateTime next = NextReset(period, player.Now, player.ResetTime());
    switch (period) {
        case Period::Daily: return next.AddDays(-1);
        case Period::Weekly: return next.AddDays(-7);
        case Period::Monthly: return game::Settings::GameToUtc(game::Settings::UtcToGame(next).AddMonths(-1));
        default: return {};
    }
}

uint32_t Fate(const Guid& who, std::string_view what, int64_t count) {
    return static_cast<uint32_t>(Mix(Mix(who) ^ Mix(what) ^ Mix(static_cast<uint64_t>(count))));
}

}  // namespace server
