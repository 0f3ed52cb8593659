/*
 * Finds a player's square on the ring and moves it, counting laps. Of reads the place from the
 * record and After steps on from it; both take off at most one lap.
 */
#include "rules/events/MonopolyBoard.h"

namespace game {

MonopolyPlace MonopolyPlace::Of(const Array<Row<ActivityRewardMonopolyNodeSetting>>& board, const Ref<ActivityRewardData>& record) {
    MonopolyPlace place;
    for (Row<ActivityRewardMonopolyNodeSetting> node : board) place.MaxNode = std::max(place.MaxNode, static_cast<int32_t>(node->NodeNo));
    if (!record || place.MaxNode == 0) return place;
    place.Cycle = record->MonopolyCycle;
    place.Node = static_cast<int32_t>(record->MonopolyNode);
    // On a ring of 20 squares, a stored 23 becomes square 3 of the next lap.
    if (place.Node > place.MaxNode) {
        place.Node -= place.MaxNode;
        ++place.Cycle;
    }
    place.Node = std::max(place.Node, 1);
    return place;
}

MonopolyPlace MonopolyPlace::After(int32_t steps) const {
    MonopolyPlace place = *this;
    if (MaxNode == 0) return place;
    place.Node += steps;
    if (steps > 0 && place.Node > MaxNode) {
        place.Node -= MaxNode;
        ++place.Cycle;
    }
    // Going back 5 from square 3 ends on square 1, with the lap unchanged.
    place.Node = std::max(place.Node, 1);
    return place;
}

}  // namespace game
