/*
 * Gives each player a lasting random order of the vote targets. The invite id becomes a seed, the
 * seed fills the generator, and each target takes one draw to be sorted by. Nothing is stored, so
 * any change to the arithmetic or to the order of the draws would reshuffle the lists of existing
 * players.
 */
#include "rules/events/VoteOrder.h"

namespace game {

namespace {

constexpr int32_t kModulus = std::numeric_limits<int32_t>::max(), kSeed = 161'803'398;

/// The difference, moved into the range of the generator.
int32_t Less(int32_t from, int32_t by) {
    // Subtracts unsigned because signed overflow is undefined. Less(3, 5) gives -2, which becomes
    // 2147483645.
    const auto left = static_cast<int32_t>(static_cast<uint32_t>(from) - static_cast<uint32_t>(by));
    return left < 0 ? left + kModulus : left;
}

}  // namespace

VoteDraws::VoteDraws(int32_t seed) {
    // The lowest int32 has no positive counterpart, so std::abs can't be used on it.
    const int32_t size = seed == std::numeric_limits<int32_t>::min() ? kModulus : std::abs(seed);
    int32_t last = kSeed - size, next = 1;
    _state[55] = last;
    for (size_t i = 1; i < 55; ++i) {
        // 21 and 55 share no factor, so the steps 21, 42, 8 and so on reach each place from 1 to
        // 54 once.
        int32_t& place = _state[21 * i % 55];
        place = next;
        next = Less(last, next);
        last = place;
    }
    for (int round = 0; round < 4; ++round) {
        // Works in place: later places already use values changed in this round, so the loop must
        // run upwards.
        for (size_t i = 1; i < 56; ++i) _state[i] = Less(_state[i], _state[1 + (i + 30) % 55]);
    }
}

int32_t VoteDraws::Next() {
    // Both positions run from 1 to 55 and start again at 1, which leaves place 0 out.
    _next = _next % 55 + 1;
    _nextPart = _nextPart % 55 + 1;
    auto draw = static_cast<int32_t>(static_cast<uint32_t>(_state[_next]) - static_cast<uint32_t>(_state[_nextPart]));
    if (draw == kModulus) --draw;
    if (draw < 0) draw += kModulus;
    // The draw replaces the old value and feeds later draws.
    _state[_next] = draw;
    return draw;
}

int32_t VoteOrder::SeedOf(const Text& inviteId) {
    int64_t number = 0;
    // Drops the last two digits: "12345" gives 123.
    return TryParse(inviteId, number) ? static_cast<int32_t>(number / 100) : 0;
}

Array<Row<VoteTargetSetting>> VoteOrder::Sorted(const Array<Row<VoteTargetSetting>>& targets, const Text& inviteId,
                                                const std::function<bool(const VoteTargetSetting&)>& isFavorite) {
    struct Placed {
        bool IsOther;
        int32_t Draw;
        Row<VoteTargetSetting> Target;
    };
    VoteDraws draws(SeedOf(inviteId));
    std::vector<Placed> placed;
    // Favourites draw too, so marking one doesn't change the draws of the others.
    for (Row<VoteTargetSetting> target : targets) placed.push_back({!isFavorite(*target), draws.Next(), target});
    // False sorts before true, which puts favourites first; equal draws keep the order of
    // `targets`.
    std::ranges::stable_sort(placed, {}, [](const Placed& each) { return std::pair(each.IsOther, each.Draw); });
    Array<Row<VoteTargetSetting>> sorted = Empty;
    for (const Placed& each : placed) sorted.Add(each.Target);
    return sorted;
}

}  // namespace game
