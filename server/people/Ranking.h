#pragma once

#include "server/people/Habits.h"

namespace server {

struct Place {
    int32_t Rank = 0;  // from 1 on
    Guid AccountId;
    int64_t Points = 0;
};

/// The people in the order of their points, and the player among them. The rival stands one place above the player, but below
/// one who leads all others. Who has no points is not listed. It is made anew for each request, and sorts only what is looked at.
class Ranking {
public:
    static constexpr uint32_t kUsual = 1'000;  // people; `kPeople` at most

    /// By what people have done since the season's start.
    Ranking(Player& player, int64_t ownPoints, const Habit& habit, DateTime since, DateTime until, uint32_t people = kUsual);
    /// By any other measure of the people up to that number. It must be cheap for so many: what needs their heroes, like the power, takes
    /// 0.3 ms for each person whom nobody has looked at before, so ask for a hundred then.
    Ranking(Player& player, int64_t ownPoints, const std::function<int64_t(const Guid& who)>& pointsOf, uint32_t people = kUsual);

    int32_t Count() const { return static_cast<int32_t>(_entries.size()); }
    /// `count` places from a rank on; fewer at the end.
    Array<Place> Page(int32_t first, int32_t count);
    /// Where the page begins that a client asks for by `LoadRank`: the index of the row that it has last, or 0 for the first page.
    static constexpr int32_t FirstAfter(int32_t loadRank) { return loadRank == 0 ? 1 : loadRank + 2; }
    /// 0 when the player has no points.
    int32_t OwnRank() const { return _ownRank; }

private:
    using Entry = std::pair<int64_t, uint32_t>;  // the points below 0, and the order among equals

    Guid _player;
    std::vector<Entry> _entries;
    int32_t _ownRank = 0;
};

}  // namespace server
