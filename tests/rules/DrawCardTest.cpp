/*
 * Checks how draws are counted towards step awards and which steps a count has reached. Both tests
 * use a pool with two ways to draw, of which only the first is open for extras. The second test
 * joins the pool to its step rows through group 5 and writes the reached steps as a string.
 */
#include "rules/draw/DrawCardProcess.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

DrawCardSetting Pool(bool isLooping) {
    DrawCardSetting pool {.Id = 1,
                          .Draw_Extra_Id = 5,
                          .Draw_Extra_Loop = isLooping,
                          .Draw_1_Cost_Type_Id = 1,
                          .Draw_1_Amount = 1,
                          .Draw_1_Extra_Open = Solution::Yes,
                          .Draw_2_Replace_Item_Id = 1,
                          .Draw_2_Amount = 10};
    pool.OnLoadFinished();
    return pool;
}

TEST(Draws, OnlySomeWaysToDrawCountForStepAwards) {
    const DrawTimesOfSets times {3, 2, 9, 0, 1};
    // Only the first way has Extra_Open, so 3 × 1 counts. With the flag below the second joins in,
    // 3 × 1 + 2 × 10 = 23, while the 9 and the 1 add nothing.
    EXPECT_EQ(DrawCardProcess::GetDrawTimes(Pool(false), times), 3u);
    EXPECT_EQ(DrawCardProcess::GetDrawTimes(Pool(false), times, true), 23u);
}

struct StepCase {
    bool IsLooping;
    uint32_t Drawn;
    std::string Reached;  // the steps at 10, 30 and 50: "x" if reached, else "-"
};
class DrawStepAwards : public testing::TestWithParam<StepCase> {};

TEST_P(DrawStepAwards, StartAgainAfterTheLast) {
    GameSettingContext settings;
    // The rows are out of order, but the expected string runs from 10 to 50, so GetDrawSteps has
    // to return them sorted.
    Fill(settings.DrawExtraItem, {{.GroupId = 5, .DrawTimes = 50}, {.GroupId = 5, .DrawTimes = 10}, {.GroupId = 5, .DrawTimes = 30}});
    DrawSteps steps = DrawCardProcess::GetDrawSteps(settings, Pool(GetParam().IsLooping), GetParam().Drawn);
    std::string reached;
    for (Row<DrawExtraItemSetting> step : steps.Steps) reached += steps.IsReached(*step) ? 'x' : '-';
    EXPECT_EQ(reached, GetParam().Reached);
}

// A looping pool counts in rounds of 50, its last step: 120 leaves 20, so only 10 is reached, and
// exactly 50 opens a new round with nothing reached.
INSTANTIATE_TEST_SUITE_P(Pool, DrawStepAwards,
                         testing::Values(StepCase {false, 9, "---"}, StepCase {false, 30, "xx-"}, StepCase {false, 120, "xxx"},
                                         StepCase {true, 120, "x--"}, StepCase {true, 49, "xx-"}, StepCase {true, 50, "---"}));

}  // namespace
