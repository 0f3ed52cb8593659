#pragma once

#include "rules/events/VoteRows.h"

#include <array>

namespace game {

/// Knuth's subtractive random generator, which gives the same numbers for the same seed. Everything wraps around at 32 bits.
class VoteDraws {
public:
    explicit VoteDraws(int32_t seed);
    /// From 0 to 2147483646.
    int32_t Next();

private:
    std::array<int32_t, 56> _state {};  // the first is never used
    size_t _next = 0, _nextPart = 21;
};

struct VoteOrder {
    /// The seed of the player with this invite id; 0 if it is no number.
    static int32_t SeedOf(const Text& inviteId);
    /// Puts the favourites first. Within both parts the order is random, so that no target has the best place with everybody, but it never
    /// changes for one player.
    static Array<Row<VoteTargetSetting>> Sorted(const Array<Row<VoteTargetSetting>>& targets, const Text& inviteId,
                                                const std::function<bool(const VoteTargetSetting&)>& isFavorite);
};

}  // namespace game
