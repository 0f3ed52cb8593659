#include "server/people/Ranking.h"

namespace server {

namespace {

// Their order after all people with the same points: the rival, the player, and a rival whom the player leads.
constexpr uint32_t kRivalAbove = kPeople, kOwnOrder = kPeople + 1, kRivalBelow = kPeople + 2;

}  // namespace

Ranking::Ranking(Player& player, int64_t ownPoints, const Habit& habit, DateTime since, DateTime until, uint32_t people)
    : Ranking(player, ownPoints, [&](const Guid& who) { return AmountDone(who, habit, since, until); }, people) {}

Ranking::Ranking(Player& player, int64_t ownPoints, const std::function<int64_t(const Guid&)>& pointsOf, uint32_t people)
    : _player(player.Id()) {
    _entries.reserve(people + 1);
    for (uint32_t number = 0; number < people; ++number) {
        if (Known(number) == Known::Rival && ownPoints > 0) continue;
        if (const int64_t points = pointsOf(PersonId(number)); points > 0) _entries.push_back({-points, number});
    }
    if (ownPoints <= 0) return;
    const Entry own {-ownPoints, kOwnOrder};
    const auto above = static_cast<int32_t>(std::ranges::count_if(_entries, [&](const Entry& entry) { return entry < own; }));
    _ownRank = above == 0 ? 1 : above + 2;
    _entries.push_back({-ownPoints, above == 0 ? kRivalBelow : kRivalAbove});
    _entries.push_back(own);
}

Array<Place> Ranking::Page(int32_t first, int32_t count) {
    const int32_t start = std::clamp(first - 1, 0, Count()), end = std::clamp(start + count, start, Count());
    const auto from = _entries.begin() + start;
    if (from != _entries.end()) std::ranges::nth_element(_entries, from);
    std::ranges::partial_sort(from, _entries.begin() + end, _entries.end());
    auto idOf = [&](uint32_t order) {
        if (order == kOwnOrder) return _player;
        return order < kPeople ? PersonId(order) : PersonId(Known::Rival);
    };
    Array<Place> places = Empty;
    for (int32_t i = start; i < end; ++i) {
        const auto [points, order] = _entries[i];
        places.Add({i + 1, idOf(order), -points});
    }
    return places;
}

}  // namespace server
