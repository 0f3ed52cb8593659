/*
 * Tests rules of time-limited events: bonus factors, bingo lines, discounts, board figures,
 * winning streaks and passes. Settings are built in place and handed to one rule at a time, and
 * the tests share nothing but two fixed times, a Wednesday noon and the Monday before it. The
 * expected values are exact, so rounding, exclusive end times and the hour at which a game day
 * begins are all part of what is pinned down.
 */
#include "protocol/records/Activities.h"
#include "rules/events/ActivityAdd.h"
#include "rules/events/ActivityRewardProcess.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/events/WinningStreakProcess.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

const DateTime kNow(2024, 5, 15, 12);

TEST(EventBonuses, MultiplyWhatTheyAreFor) {
    using enum ActivityAddType;
    using Target = ActivityAddTargetType;
    auto bonus = [](ActivityAddType type, float factor, Target target = Target::All, uint32_t id = 0, DateTime start = {},
                    DateTime end = {}) {
        return New<ActivityAddData>(
            {.AddType = type, .AddParameter1 = factor, .TargetType = target, .TargetParameter1 = id, .StartTime = start, .EndTime = end});
    };
    // Two drop bonuses are not open: one starts an hour later, and the other ends exactly at kNow,
    // as the end is exclusive. Their factors 5 and 7 must not show up in any result.
    ActivityAddStageAdd open = ActivityAddProcess::GetActivityAddStageAdd(
        {bonus(Stage_Drop_Ratio, 1.5), bonus(Stage_Drop_Ratio, 2, Target::MainStageArea),
         bonus(Stage_Drop_Ratio, 3, Target::WeekStageArea, 8), bonus(Stage_Drop_Ratio, 5, Target::All, 0, kNow.AddHours(1)),
         bonus(Stage_Drop_Ratio, 7, Target::All, 0, {}, kNow), bonus(Stage_Money_Ratio, 4, Target::ActivityStageArea),
         bonus(Stage_Ap_Cost_Ratio, 0.5), bonus(Explore_Award_Add_Ratio, 2, Target::HeroID),
         bonus(Explore_Award_Add_Ratio, 3, Target::ExploreId, 6), bonus(Hero_Strengthen_Exp_Scale, 1.25, Target::MainStageArea)},
        kNow);

    const StageAreaSetting main {.Id = 1, .AreaType = StageAreaType::Main}, week {.Id = 8, .AreaType = StageAreaType::Week},
        otherWeek {.Id = 9, .AreaType = StageAreaType::Week}, event {.Id = 2, .AreaType = StageAreaType::Event},
        arrive {.Id = 3, .AreaType = StageAreaType::ArriveBrushMaterial};
    // Matching factors multiply: 1.5 for all areas × 2 for main ones. Week area 8 gets 1.5 × 3 =
    // 4.5, while week area 9 keeps 1.5.
    EXPECT_EQ(open.Stage_Drop_Ratio(&main), 3);
    EXPECT_EQ(open.Stage_Drop_Ratio(&week), 4.5);
    EXPECT_EQ(open.Stage_Drop_Ratio(&otherWeek), 1.5);
    // Without an area, not even the bonus for all targets applies.
    EXPECT_EQ(open.Stage_Drop_Ratio(nullptr), 1);
    // ActivityStageArea covers the ArriveBrushMaterial area but not the Event one.
    EXPECT_EQ(open.Stage_Money_Ratio(&event), 1);
    EXPECT_EQ(open.Stage_Money_Ratio(&arrive), 4);
    // 15 × 0.5 = 7.5 is rounded up.
    EXPECT_EQ(open.GetCostAp(15, &main), 8);
    // The HeroID bonus is not narrowed by the explore's id, so its 2 applies to explore 5 as well;
    // explore 6 gets 2 × 3.
    EXPECT_EQ(open.Explore_Award_Add_Ratio(5), 2);
    EXPECT_EQ(open.Explore_Award_Add_Ratio(6), 6);
    // The factor comes back although its target is main areas, as this call takes no area to
    // compare with.
    EXPECT_EQ(open.Hero_Strengthen_Exp_Scale(), 1.25);
    EXPECT_EQ(ActivityAddStageAdd().GetCostAp(12, &main), 12);
}

TEST(Bingo, HasTheRowsTheColumnsAndTheDiagonals) {
    Array<uint32_t> lines = ActivityRewardProcess::BingoLinkNos();
    ASSERT_EQ(lines.Count(), 12u);
    std::map<uint32_t, int> linesOfCell;
    for (uint32_t line : lines) {
        for (uint32_t cell : ActivityRewardProcess::GetBingoNodes(line)) ++linesOfCell[cell];
    }
    ASSERT_EQ(linesOfCell.size(), 25u);
    for (auto [cell, count] : linesOfCell) {
        uint32_t row = (cell - 1) / 5, column = (cell - 1) % 5;
        // A cell is on one row and one column, plus a diagonal where row and column are equal or
        // add up to 4. Cell 13, at row 2 and column 2, is on four lines; cell 5, at row 0 and
        // column 4, on three.
        EXPECT_EQ(count, 2 + (row == column) + (row + column == 4)) << cell;
        EXPECT_TRUE(ActivityRewardProcess::IsBingoNode(cell));
    }
    EXPECT_EQ(ActivityRewardProcess::GetBingoNodes(7), (Array<uint32_t> {21, 22, 23, 24, 25}));
    EXPECT_EQ(ActivityRewardProcess::GetBingoNodes(12), (Array<uint32_t> {5, 9, 13, 17, 21}));
    // Lines are numbered 1 to 12 and cells 1 to 25; the numbers next to these ranges give an empty
    // list or false.
    for (uint32_t line : {0, 13}) EXPECT_TRUE(ActivityRewardProcess::GetBingoNodes(line).IsEmpty());
    for (uint32_t cell : {0, 26}) EXPECT_FALSE(ActivityRewardProcess::IsBingoNode(cell));
}

TEST(RewardEvents, AreCheaperForTheirHeroes) {
    ActivityRewardGroupSetting event {.Id = 1, .CostItemAmount = 30, .CostItemDiscountHero = "12/5", .CostItemDiscountScale = 0.85f};
    event.OnLoadFinished();
    // 30 × 0.85 = 25.5 is cut to 25, whereas the halved cost of a stage above goes up. Hero 5 is
    // found as the second entry of "12/5".
    EXPECT_EQ(event.PlayCost(5), 25u);
    EXPECT_EQ(event.PlayCost(7), 30u);
}

struct TouchCase {
    MonopolyTouchOpenCycle Cycle;
    DateTime Now, Touched;
    const char* Expected;
};
class BoardFigures : public testing::TestWithParam<TouchCase> {};

TEST_P(BoardFigures, OpenOnTheirDaysAndCanBeTouchedAgain) {
    ActivityRewardMonopolyTouchSetting figure {.OpenCycle = GetParam().Cycle};
    bool touched = false;
    bool isOpen = figure.IsOpen(GetParam().Now, GetParam().Touched, TimeSpan::Hours(5), touched);
    // The touch only matters while the figure is open, so closed is decided first.
    EXPECT_STREQ(!isOpen ? "closed" : touched ? "touched" : "open", GetParam().Expected);
}

const DateTime kMonday(2024, 5, 13);
// At 4:00 on Monday the game day is still Sunday: the Monday figure is closed and the Sunday one
// open, and a touch at 1:00 falls on that same day. The daily figure touched at 23:00 on Sunday is
// open again at 4:00, so for it the new calendar date is enough.
INSTANTIATE_TEST_SUITE_P(Cycles, BoardFigures,
                         testing::Values(TouchCase {MonopolyTouchOpenCycle::一次, kNow, {}, "open"},
                                         TouchCase {MonopolyTouchOpenCycle::一次, kNow, kMonday, "touched"},
                                         TouchCase {MonopolyTouchOpenCycle::每周一, kMonday.AddHours(4), {}, "closed"},
                                         TouchCase {MonopolyTouchOpenCycle::每周一, kMonday.AddHours(5), kMonday.AddHours(-1), "open"},
                                         TouchCase {MonopolyTouchOpenCycle::每周日, kMonday.AddHours(4), kMonday.AddHours(1), "touched"},
                                         TouchCase {MonopolyTouchOpenCycle::每天, kMonday.AddHours(4), kMonday.AddHours(-1), "open"}));

struct StreakCase {
    int32_t RefreshAdd;  // the hour at which a day begins
    double LastGame;     // hours after midnight of the first day
    int32_t Day;
};
class StreakDays : public testing::TestWithParam<StreakCase> {};

TEST_P(StreakDays, CountFromTheFirst) {
    const DateTime day(2024, 5, 13), start = day.AddHours(10);
    auto [refreshAdd, lastGame, number] = GetParam();
    // Days are counted up to the last game, not up to now, which is nine days on. A game before
    // the start still gives 1. If days begin at 5:00, hour 28 is 4:00 the next morning and stays
    // in day 1, while hour 29 opens day 2.
    EXPECT_EQ(WinningStreakProcess::GetRuningDays(day.AddDays(9), start, day.AddHours(lastGame), refreshAdd), number);
    // Now lies ten hours before the start, so the streak has not begun, whatever the last game.
    EXPECT_EQ(WinningStreakProcess::GetRuningDays(day, start, day.AddHours(lastGame), refreshAdd), 0);
}

INSTANTIATE_TEST_SUITE_P(Streak, StreakDays,
                         testing::Values(StreakCase {0, 23, 1}, StreakCase {0, 24.5, 2}, StreakCase {0, -1, 1}, StreakCase {5, 28, 1},
                                         StreakCase {5, 29, 2}));

TEST(Streaks, AllowAGameADayAndMayEndEarly) {
    // A game at midnight sharp belongs to today and blocks another; one second earlier it is
    // yesterday's.
    EXPECT_FALSE(WinningStreakProcess::CheckNext(kNow, kNow.Date(), 0));
    EXPECT_TRUE(WinningStreakProcess::CheckNext(kNow, kNow.Date().AddSeconds(-1), 0));

    GameSettingContext settings;
    // Without the parameter row nothing ends early. The row filled in below is for number 0 alone,
    // so number 1 goes on, and a default time is not past the end either.
    EXPECT_FALSE(WinningStreakProcess::CheckNumCalEnd(settings, kNow, 0));
    Fill(settings.Parameter, {{.Id = ParameterDefine::WinningStreak_NumCal_0_End, .Value = 1}});
    EXPECT_TRUE(WinningStreakProcess::CheckNumCalEnd(settings, kNow, 0));
    EXPECT_FALSE(WinningStreakProcess::CheckNumCalEnd(settings, kNow, 1));
    EXPECT_FALSE(WinningStreakProcess::CheckNumCalEnd(settings, {}, 0));
}

TEST(Passes, OpenAWeekAtATimeAndRewardSurplusActivity) {
    MonthlyActivitySetting pass {.Id = 1, .LoopItemId = 9, .LoopItemNum = 2, .LoopActivity = 30, .StartTime = kMonday};
    EXPECT_EQ(pass.WeekStart(1), kMonday);
    // Weeks are numbered from 1, so the third begins 2 × 7 days after the start.
    EXPECT_EQ(pass.WeekStart(3), kMonday.AddDays(14));
    // Only full steps of 30 pay: 100 holds 3 of them, at 2 items each, and 29 holds none. A step
    // of 0 gives nothing instead of dividing by zero.
    EXPECT_EQ(pass.LoopAmount(100), 6u);
    EXPECT_EQ(pass.LoopAmount(29), 0u);
    pass.LoopActivity = 0;
    EXPECT_EQ(pass.LoopAmount(100), 0u);
}

}  // namespace
