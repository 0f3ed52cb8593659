#pragma once

#include "server/people/Habits.h"

namespace server {

struct Place {
    int32_t Rank = 0;  // from 1 on
    Guid AccountId;
    int64_t Points = 0;
};

/// People in the order of their points, with the player among them. The rival always has the place above the player, or the one below when
/// the player leads. Who has no points is not listed. It is made anew for each request, and sorts only what is looked at.
class Ranking {
public:
    static constexpr uint32_t kUsual = 1'000;  // people; `kPeople` at most

    /// Ranks people by what they did from `since` to `until`.
    Ranking(Player& player, int64_t ownPoints, const Habit& habit, DateTime since, DateTime until, uint32_t people = kUsual);
    /// Ranks the first `people` by any other points. `pointsOf` must be cheap. If it needs their heroes, like for the power, it takes 0.3
    /// ms for each new person, so rank only a hundred then.
    Ranking(Player& player, int64_t ownPoints, const std::function<int64_t(const Guid& who)>& pointsOf, uint32_t people = kUsual);

    int32_t Count() const { return static_cast<int32_t>(_entries.size()); }
    /// `count` places from the rank `first` on; fewer at the end.
    Array<Place> Page(int32_t first, int32_t count);
    /// The first rank of the page that a client asks for. `loadRank` is the index of the last row that it has, or 0 for the first page.
    static constexpr int32_t FirstAfter(int32_t loadRank) { return loadRank == 0 ? 1 : loadRank + 2; }
    /// 0 when the player has no points.
    int32_t OwnRank() const { return _ownRank; }

private:
    using Entry = std::pair<int64_t, uint32_t>;  // the negated points, and the order among equals

    Guid _player;
    std::vector<Entry> _entries;
    int32_t _ownRank = 0;
};

}  // namespace server
