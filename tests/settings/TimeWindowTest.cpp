#include "settings/TimeWindow.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

enum class Cycle : uint8_t { Always, Never, Monday, Sunday = 8 };

TEST(TimeWindow, IsOpenFromItsStartUntilItsEnd) {
    const DateTime never, start(2024, 5, 1), end(2024, 5, 2), before(start.Ticks - 1);
    EXPECT_FALSE(InWindow(before, start, end));
    EXPECT_TRUE(InWindow(start, start, end));
    EXPECT_FALSE(InWindow(end, start, end));
    EXPECT_TRUE(InWindow(end, start, end, Ends::Included));
    EXPECT_TRUE(InWindow(end, start, never));
    EXPECT_TRUE(InWindow(before, DateTime(1, 3, 1), end));
    EXPECT_FALSE(InWindow(end, start, never, Bounds::Literal));
}

TEST(TimeWindow, CountsDaysFromResetToReset) {
    const TimeSpan reset = TimeSpan::Hours(5);
    const DateTime tuesdayNight(2024, 3, 5, 4, 59), tuesday(2024, 3, 5, 5);
    const Array<Cycle> mondays {Cycle::Monday};
    EXPECT_TRUE(IsOpenToday(mondays, tuesdayNight, reset));
    EXPECT_FALSE(IsOpenToday(mondays, tuesday, reset));
    EXPECT_TRUE(IsOpenToday(Array<Cycle> {Cycle::Never, Cycle::Always}, tuesday, reset));
    EXPECT_TRUE(IsOpenToday(Array<Cycle>(), tuesday, reset));
    EXPECT_FALSE(IsOpenToday(Array<Cycle>(0u), tuesday, reset));
    EXPECT_TRUE(CheckOpenCycle(Cycle::Sunday, DayOfWeek::Sunday));
}

TEST(TimeWindow, ReadsGameTimesAsUtc) {
    DateTime read, unreadable(DateTime::MaxTicks), unset(DateTime::MaxTicks);
    ReadTimes("+09", {{"2024/3/1 12:00:00", read}, {"soon", unreadable}, {"", unset}});
    EXPECT_EQ(read, DateTime(2024, 3, 1, 3));
    EXPECT_EQ(unreadable, DateTime());
    EXPECT_EQ(unset, DateTime(DateTime::MaxTicks));
}

}  // namespace
