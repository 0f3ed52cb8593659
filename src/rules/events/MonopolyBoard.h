#pragma once

#include "protocol/records/ActivityRewards.h"
#include "rules/events/ActivityRewardRows.h"

namespace game {

/// Where a player stands on the ring of the board game.
struct MonopolyPlace {
    uint32_t Cycle = 0;  // complete laps
    int32_t Node = 1;
    int32_t MaxNode = 0;  // 0 for a board without squares

    static MonopolyPlace Of(const Array<Row<ActivityRewardMonopolyNodeSetting>>& board, const Ref<ActivityRewardData>& record);

    /// The place `steps` squares further on. Negative steps lead back, but not behind the first square.
    MonopolyPlace After(int32_t steps) const;
    void Move(int32_t steps) { *this = After(steps); }
};

/// What a square holds for a player with this main hero.
struct MonopolyEvent {
    int32_t Parameter1 = 0, Parameter2 = 0;

    static MonopolyEvent Of(const ActivityRewardMonopolyNodeSetting& node, uint32_t mainHeroBookId) {
        if (node.SpEventHeroIds.Contains(mainHeroBookId)) return {node.SpEventParam1, node.SpEventParam2};
        return {node.EventParam1, node.EventParam2};
    }
};

}  // namespace game
