#pragma once

#include "settings/Prelude.h"

namespace game {

/// The boards of the reward events.
struct ActivityRewardProcess {
    /// The bingo board has five rows of five cells, numbered from 1 row by row.
    static constexpr uint32_t BingoMaxNodeNo = 25;
    static constexpr uint32_t FlopCardMaxIndex = 16;

    static constexpr bool IsBingoNode(uint32_t nodeNo) { return nodeNo >= 1 && nodeNo <= BingoMaxNodeNo; }
    /// The numbers of all lines, from 1.
    static Array<uint32_t> BingoLinkNos();
    /// The cells of a line; empty when there is no such line.
    static Array<uint32_t> GetBingoNodes(uint32_t linkNo);
};

}  // namespace game
