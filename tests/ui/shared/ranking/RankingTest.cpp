#include "core/Widgets.h"
#include "protocol/records/Raids.h"
#include "tests/client/TestClient.h"
#include "ui/raids/RaidRescuePlayerWnd.h"
#include "ui/shared/ranking/PagedRanking.h"

using namespace game;

TEST(RankingPages, WhatIsInViewComesFirst) {
    RankingPages pages;
    std::set<int32_t> loaded {1};
    auto ask = [&](int32_t first, int32_t last) {
        const int32_t page =
            pages.Wanted(first, last, 100, [&](int32_t index) { return loaded.contains(RankingPages::PageOf(index)); }).value_or(0);
        if (page) pages.Asked(page);
        return page;
    };
    EXPECT_EQ(ask(0, 5), 0);
    // The second page comes into view: it is asked for first, then the one after it.
    EXPECT_EQ(ask(7, 12), 2);
    loaded.insert(2);
    EXPECT_EQ(ask(7, 12), 3);
    loaded.insert(3);
    EXPECT_EQ(ask(7, 12), 0);
    // After a jump, the pages between are left out. What does not come is asked for again once the player scrolls.
    EXPECT_EQ(ask(500, 505), 51);
    EXPECT_EQ(ask(500, 505), 52);
    EXPECT_EQ(ask(500, 505), 0);
    EXPECT_EQ(ask(501, 506), 51);
    // Back up; before the first page there is none.
    loaded.insert(51);
    EXPECT_EQ(ask(12, 17), 1);
    EXPECT_EQ(ask(0, 5), 0);
}

TEST_F(TestClient, ALongRankingIsOnlyFetchedWhereItIsSeen) {
    RaidRescuePlayerWnd::Create(New<RaidClient>());  // for its list
    const auto scroller = Widget<RaidRescuePlayerWnd>("_scroller")->Get<ScrollList>();
    const auto row = Widget<RaidRescuePlayerWnd>("_cellTemplate")->Get<PlayerRow>();
    auto page = [](int32_t number) {
        Array<Ref<RaidRanking>> records;
        for (int32_t place = number * 10 - 9; place <= number * 10; ++place)
            records.Add(New<RaidRanking>({.DisplayName = Format("Player {0}", place), .Ranking = place}));
        return records;
    };
    Owner caller;
    Array<int32_t> asked;
    PagedRanking<RaidRanking, PlayerRow> ranking;
    ranking.OnAsk = {&caller, [&](int32_t number) { asked.Add(number); }};
    ranking.Init(scroller, row, [](const RaidRanking& record, PlayerRow& cell) { cell.SetData(RaidFacts::RankedOf(record)); });
    ranking.Load(page(1), 10000, 500);
    EXPECT_EQ(scroller->CellCount(), 5000);
    auto look = [&] {
        Pass(0.1);
        for (int i = 0; i < 5; ++i) ranking.CheckGetRankingPage();
        return std::exchange(asked, {});
    };
    EXPECT_TRUE(look().IsEmpty());
    scroller->JumpTo(4002);
    EXPECT_EQ(look(), (Array<int32_t> {401, 402}));
    EXPECT_FALSE(Sees("Player 400"));
    ranking.Add(page(401), 10000);
    EXPECT_TRUE(Sees("Player 4005"));
    EXPECT_TRUE(Sees("Rank 4005"));
}
