#pragma once

#include "rules/events/VoteRows.h"

#include <array>

namespace game {

/// Numbers that look like chance, the same ones for the same seed: Knuth's subtractive generator. Everything wraps around at 32 bits.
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
    /// From the player's invite id; 0 for one that is no number.
    static int32_t SeedOf(const Text& inviteId);
    /// The favourites first, and each of the two parts in an order that never changes for this player, so that no target has the best place
    /// with everybody.
    static Array<Row<VoteTargetSetting>> Sorted(const Array<Row<VoteTargetSetting>>& targets, const Text& inviteId,
                                                const std::function<bool(const VoteTargetSetting&)>& isFavorite);
};

}  // namespace game
