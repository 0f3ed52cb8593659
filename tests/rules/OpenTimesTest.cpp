/*
 * Checks the edges of opening times, which must be turned from text into times by TimeInitialize
 * before IsOpen is called.
 */
#include "rules/events/ActivityRewardRows.h"
#include "rules/stages/StageRows.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

TEST(OpenTimes, OfAStageIncludeTheEndOfItsPeriod) {
    StageSetting stage {.EndPeriodString = "18:00:00", .EndTimeString = "2024/3/5 0:0:0"};
    stage.TimeInitialize("+00");
    const DateTime evening(2024, 3, 4, 18);
    EXPECT_TRUE(stage.IsOpen(evening));
    // The daily period includes 18:00 itself but not one tick more.
    EXPECT_FALSE(stage.IsOpen(DateTime(evening.Ticks + 1)));
    // Midnight is within the daily hours, so it is the end time that closes the stage, and that
    // moment is excluded.
    EXPECT_FALSE(stage.IsOpen(DateTime(2024, 3, 5)));
}

TEST(OpenTimes, OfAFigureOnTheBoardMayRunOverMidnight) {
    ActivityRewardMonopolyTouchSetting figure {
        .OpenCycle = MonopolyTouchOpenCycle::每天, .OpenDayStartTimeInfo = "22:00", .OpenDayEndTimeInfo = "2:00"};
    figure.TimeInitialize("+00");
    const DateTime day(2024, 3, 4);
    bool touched = false;
    auto isOpen = [&](double hour, DateTime touchTime) {
        return figure.IsOpen(day.AddHours(hour), touchTime, TimeSpan::Hours(5), touched);
    };
    EXPECT_TRUE(isOpen(23.5, day.AddHours(1)));
    EXPECT_TRUE(touched);
    // Hour 25 is 1:00 on the next date, still inside the window that opened at 22:00. The touch at
    // 23:00 no longer counts there, while the one at 1:00 did count at 23:30 on its own date.
    EXPECT_TRUE(isOpen(25, day.AddHours(23)));
    EXPECT_FALSE(touched);
    // Unlike the stage's period, this window excludes its end at 2:00.
    EXPECT_FALSE(isOpen(26, {}));
    EXPECT_FALSE(isOpen(21.9, {}));
}

}  // namespace
