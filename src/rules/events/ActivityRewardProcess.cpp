#include "rules/events/ActivityRewardProcess.h"

#include <numeric>

namespace game {

namespace {

constexpr uint32_t BingoLinks[][5] {
    {1, 6, 11, 16, 21},    // the columns
    {2, 7, 12, 17, 22},    //
    {3, 8, 13, 18, 23},    //
    {4, 9, 14, 19, 24},    //
    {5, 10, 15, 20, 25},   //
    {1, 7, 13, 19, 25},    // the diagonal from the top left
    {21, 22, 23, 24, 25},  // the rows, from the bottom up
    {16, 17, 18, 19, 20},  //
    {11, 12, 13, 14, 15},  //
    {6, 7, 8, 9, 10},      //
    {1, 2, 3, 4, 5},       //
    {5, 9, 13, 17, 21},    // the diagonal from the top right
};

}  // namespace

Array<uint32_t> ActivityRewardProcess::BingoLinkNos() {
    Array<uint32_t> numbers;
    numbers.Resize(std::size(BingoLinks));
    std::iota(numbers.begin(), numbers.end(), 1);
    return numbers;
}

Array<uint32_t> ActivityRewardProcess::GetBingoNodes(uint32_t linkNo) {
    if (linkNo < 1 || linkNo > std::size(BingoLinks)) return {};
    const auto& nodes = BingoLinks[linkNo - 1];
    return {std::begin(nodes), std::end(nodes)};
}

}  // namespace game
