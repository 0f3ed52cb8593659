/*
 * Tests two event boards whose state is worked out from a stored record: a bingo card with lines
 * and gifts, and a ring of nodes walked in steps. The bingo tests share a fixture that fills the
 * tables and deals thirty numbers; they change the record and then build the card or board again,
 * since the helpers compute it afresh on each call. The ring tests need just a place, some node
 * rows and a record.
 */
#include "rules/events/BingoBoards.h"
#include "rules/events/MonopolyBoard.h"
#include "settings/GameSettingContext.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

using namespace game;

namespace {

// Parameter 3 selects the link and gift rows and ListId 9 the cells. The total of 30 draws covers
// 25 cells and 5 blanks.
const ActivityRewardGroupSetting kEvent {.Id = 7, .Parameter = 3, .ListId = 9, .BingoTotalDrawNum = 30};

struct Boards : testing::Test {
    GameSettingContext Tables;
    Ref<ActivityRewardData> Record = New<ActivityRewardData>();

    Boards() {
        // Parameters 0 and 26 lie just outside the 25 cells, which get the ids 101 to 125 below.
        Array<ActivityRewardListSetting> cells {{.Id = 1, .ListId = 9, .RewardParameter = 0},
                                                {.Id = 2, .ListId = 9, .RewardParameter = 26}};
        for (int32_t cell = 1; cell <= 25; ++cell) cells.Add({.Id = 100u + cell, .ListId = 9, .RewardParameter = cell});
        Fill(Tables.ActivityRewardLists, cells);
        Fill(Tables.ActivityRewardBingoLink,
             {{.Id = 3, .LinkNo = 1, .ItemIds = {1}, .ItemNums = {1}}, {.Id = 3, .LinkNo = 11, .ItemIds = {1}, .ItemNums = {1}}});
        Fill(Tables.ActivityRewardBingoGift, {{.Id = 3, .LinkNum = 12, .ItemIds = {1}, .ItemNums = {1}}});
        for (uint32_t number = 0; number < 30; ++number) Record->BingoNodeNos.Add(40 + number);
    }

    void Draw(uint32_t settingId) { Record->RewardLists.Add(New<ActivityRewardListData>({.SettingId = settingId})); }
    CostBingoCard Card() const { return CostBingoCard::Of(Tables, kEvent, Record); }
    BingoBoard Board(BingoNumbers cells) const { return BingoBoard::Of(Tables, kEvent, Record, std::move(cells)); }
};

}  // namespace

TEST_F(Boards, ACardCountsHitsAndBlanks) {
    // Four draws leave 30 − 4 = 26, counting row 2, which is no cell, and 9999, which has no row.
    // The log [1,0,5] takes off two more, and one that cannot be read takes off nothing, not even
    // for the valid 1 in [1,"x"].
    for (uint32_t id : {101u, 106u, 2u, 9999u}) Draw(id);
    for (const auto& [log, left] : {std::pair("", 26), {"[1,0,5]", 24}, {"{", 26}, {"[1,\"x\"]", 26}}) {
        Record->BingoEmptyLogStr = log;
        EXPECT_EQ(Card().DrawsLeft(), left) << log;
    }
    EXPECT_EQ(Card().FinishNodeNos, (BingoNumbers {1, 6}));
    EXPECT_TRUE(Card().IsDealt());
    // A 31st number exceeds the total of 30, and the card no longer passes as dealt.
    Record->BingoNodeNos.Add(1);
    EXPECT_FALSE(Card().IsDealt());
}

TEST_F(Boards, ADrawTellsTheNumberOfItsCellOrOfItsBlank) {
    // Numbers start at 40, cells first: cell 3 is at index 2, giving 42, and blank 4 at index 25 +
    // 4 = 29, giving 69.
    EXPECT_EQ(Card().DrawnNumber(103, 0), 42u);
    EXPECT_EQ(Card().DrawnNumber(0, 4), 69u);
    // An unknown row yields 0 without falling back to its blank. Blank 5 would be index 30, one
    // past the end, and −26 would be index −1.
    for (const auto& [row, blank] : {std::pair(9999u, 0), {0u, 5}, {0u, -26}}) EXPECT_EQ(Card().DrawnNumber(row, blank), 0u);
}

TEST_F(Boards, OnlyADoneLineWithAnUnclaimedRewardHasATip) {
    const BingoNumbers cells {1, 6, 11, 16, 21, 2, 7, 12, 17, 22};
    EXPECT_EQ(Board(cells).FinishLinkNos, (BingoNumbers {1, 2}));
    EXPECT_EQ(Board(cells).TipLinkNos, Array<uint32_t> {1});
    Record->LinkNos = {1};
    EXPECT_FALSE(Board(cells).HasTip());
}

TEST_F(Boards, AllLinesBringTheirGift) {
    BingoNumbers all;
    for (uint32_t cell = 1; cell <= 25; ++cell) all.insert(cell);
    EXPECT_EQ(Board(all).FinishLinkNos.size(), 12u);
    EXPECT_TRUE(Board(all).FullLinkNumGiftTip);
    Record->LinkNums = {12};
    EXPECT_FALSE(Board(all).FullLinkNumGiftTip);
    // The centre lies on a row, a column and both diagonals, so only 8 of the 12 lines remain.
    // With the claims back at null, the missing lines alone make the tip false.
    all.erase(13);
    Record->LinkNums = nullptr;
    EXPECT_FALSE(Board(all).FullLinkNumGiftTip);
}

struct StepCase {
    int32_t From, Steps, Node;
    uint32_t Cycle;
};
class BoardSteps : public testing::TestWithParam<StepCase> {};

TEST_P(BoardSteps, GoRoundForwardAndStopAtTheStartBackward) {
    const auto& [from, steps, node, cycle] = GetParam();
    const MonopolyPlace place = MonopolyPlace {.Cycle = 2, .Node = from, .MaxNode = 20}.After(steps);
    EXPECT_EQ(std::pair(place.Node, place.Cycle), std::pair(node, cycle));
}
// 19 + 3 = 22 passes node 20 and gives node 2 in cycle 3. 2 − 3 stops at node 1, and the cycle
// stays 2.
INSTANTIATE_TEST_SUITE_P(Ring, BoardSteps,
                         testing::Values(StepCase {5, 3, 8, 2}, StepCase {19, 3, 2, 3}, StepCase {19, 2, 1, 3}, StepCase {7, -2, 5, 2},
                                         StepCase {2, -3, 1, 2}, StepCase {4, 0, 4, 2}));

TEST(MonopolyPlace, ReadsAnyRecord) {
    const ActivityRewardMonopolyNodeSetting first {.NodeNo = 1}, last {.NodeNo = 20};
    const auto record = New<ActivityRewardData>({.MonopolyCycle = 4});
    // A stored 23 on a board of 20 reads as node 3 one cycle later, and 0 reads as node 1. The
    // length is the highest NodeNo, even though that row is passed first.
    for (const auto& [stored, node, cycle] : {std::tuple(23u, 3, 5u), {0u, 1, 4u}, {20u, 20, 4u}}) {
        record->MonopolyNode = stored;
        const MonopolyPlace place = MonopolyPlace::Of({&last, &first}, record);
        EXPECT_EQ(std::pair(place.Node, place.Cycle), std::pair(node, cycle)) << stored;
    }
    EXPECT_EQ(MonopolyPlace::Of({&first}, nullptr).Node, 1);
    // Without nodes there is no length to wrap by, and the place stays at 1.
    EXPECT_EQ(MonopolyPlace::Of({}, record).After(3).Node, 1);
}
