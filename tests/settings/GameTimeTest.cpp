#include "settings/GameSettingContext.h"
#include "settings/Settings.h"

#include <gtest/gtest.h>

namespace game {
namespace {

const TimeSpan kReset = TimeSpan::Hours(4);

struct ResetCase {
    DateTime Time, Daily, Weekly, Monthly;
};

TEST(GameTime, TheNextResetIsAlwaysLaterThanTheTime) {
    const ResetCase cases[] {
        {DateTime(2024, 3, 1, 3, 59), DateTime(2024, 3, 1, 4), DateTime(2024, 3, 4, 4), DateTime(2024, 3, 1, 4)},
        {DateTime(2024, 3, 1, 4), DateTime(2024, 3, 2, 4), DateTime(2024, 3, 4, 4), DateTime(2024, 4, 1, 4)},
        {DateTime(2024, 3, 4, 3), DateTime(2024, 3, 4, 4), DateTime(2024, 3, 4, 4), DateTime(2024, 4, 1, 4)},
        {DateTime(2024, 3, 4, 4), DateTime(2024, 3, 5, 4), DateTime(2024, 3, 11, 4), DateTime(2024, 4, 1, 4)},
        {DateTime(2024, 3, 10, 23), DateTime(2024, 3, 11, 4), DateTime(2024, 3, 11, 4), DateTime(2024, 4, 1, 4)},
        {DateTime(2024, 12, 31, 10), DateTime(2025, 1, 1, 4), DateTime(2025, 1, 6, 4), DateTime(2025, 1, 1, 4)},
    };
    for (const ResetCase& reset : cases) {
        SCOPED_TRACE(reset.Time.ToText());
        EXPECT_EQ(Settings::GetNextDailyRefreshTime(reset.Time, kReset), reset.Daily);
        EXPECT_EQ(Settings::GetNextWeeklyRefreshTime(reset.Time, kReset), reset.Weekly);
        EXPECT_EQ(Settings::GetNextMonthlyRefreshTime(reset.Time, kReset), reset.Monthly);
    }
}

TEST(GameTime, ConvertsOnlyTimesThatWereSet) {
    GameSettingContext::TimeZone = 9;
    EXPECT_EQ(Settings::UtcToGame(DateTime(2024, 3, 1, 20)), DateTime(2024, 3, 2, 5));
    EXPECT_EQ(Settings::GameToUtc(DateTime(2024, 3, 2, 5)), DateTime(2024, 3, 1, 20));
    for (DateTime unset : {DateTime(), DateTime(1, 6, 1)}) {
        EXPECT_EQ(Settings::UtcToGame(unset), unset);
        EXPECT_EQ(Settings::GameToUtc(unset), unset);
    }
    constexpr std::string_view format = "yyyy/M/d H:m:s zz";
    EXPECT_EQ(Settings::ParseDateTimeToUtc("2024/3/1 12:00:00 +09", format), DateTime(2024, 3, 1, 3));
    for (std::string_view bad : {"", "2024/3/1 12:00:00 +9", "2024/3/1 12:00:00 9", "2024/3/1 12:00:00"}) {
        EXPECT_EQ(Settings::ParseDateTimeToUtc(bad, format), DateTime()) << bad;
    }
}

TEST(GameTime, TellsPeriodsApart) {
    DateTime sunday(2024, 3, 3, 15);
    EXPECT_EQ(Settings::FirstDayOfWeek(sunday), DateTime(2024, 2, 26));
    EXPECT_EQ(Settings::FirstDayOfWeek(DateTime(2024, 3, 4)), DateTime(2024, 3, 4));
    EXPECT_TRUE(Settings::IsSameWeek(sunday, DateTime(2024, 2, 26)));
    EXPECT_FALSE(Settings::IsSameWeek(sunday, DateTime(2024, 3, 4)));
    EXPECT_TRUE(Settings::IsSameDay(DateTime(2024, 3, 1), DateTime(2024, 3, 1, 23, 59)));
    EXPECT_TRUE(Settings::IsSameHour(DateTime(2024, 3, 1, 10, 5), DateTime(2024, 3, 1, 10, 55)));
    EXPECT_FALSE(Settings::IsSameHour(DateTime(2024, 3, 1, 10, 55), DateTime(2024, 3, 1, 11, 5)));
    EXPECT_FALSE(Settings::IsSameMonth(DateTime(2024, 3, 1), DateTime(2023, 3, 1)));
}

TEST(GameTime, ClearsCountsThatWereStoredBeforeAReset) {
    GameSettingContext::TimeZone = 9;
    DateTime before(2024, 3, 1, 18, 59), after(2024, 3, 1, 19);  // around 4:00 of the 2nd in game time, a Saturday
    EXPECT_EQ(SinceReset(5, Period::Daily, before, before, kReset), 5);
    EXPECT_EQ(SinceReset(5, Period::Daily, before, after, kReset), 0);
    EXPECT_EQ(SinceReset(5, Period::Weekly, before, after, kReset), 5);
    EXPECT_EQ(SinceReset(5, Period::Monthly, before, DateTime(2024, 3, 31, 19), kReset), 0);
    EXPECT_EQ(SinceReset(5, Period::Never, DateTime(), after, kReset), 5);
    EXPECT_TRUE(HasReset(Period::Daily, DateTime(), after, kReset));
    EXPECT_FALSE(HasReset(Period::Daily, after, before, kReset));
    EXPECT_FALSE(HasReset(Period::Daily, after, before.AddDays(-2), kReset));  // a clock that was set back is no reset, as on the server
    EXPECT_EQ(GameDay(before, kReset).Weekday(), DayOfWeek::Friday);
    EXPECT_EQ(GameDay(after, kReset), DateTime(2024, 3, 2, 4));
}

TEST(GameTime, StopsAtTheEndsOfTheCalendar) {
    const DateTime never(DateTime::MaxTicks);
    EXPECT_EQ(GameDay(DateTime(), kReset), DateTime());
    for (Period period : {Period::Daily, Period::Weekly, Period::Monthly})
        EXPECT_FALSE(HasReset(period, never, DateTime(2024, 3, 1), kReset));
}

TEST(GameTime, MakesPlayerIdsOfTenDigits) {
    for (int i = 0; i < 100; ++i) {
        Text id = Settings::CreatUniqueIdForPlayer();
        EXPECT_EQ(id.Length(), 10u);
        EXPECT_EQ(id.View().find_first_not_of("0123456789"), std::string_view::npos);
    }
}

}  // namespace
}  // namespace game
