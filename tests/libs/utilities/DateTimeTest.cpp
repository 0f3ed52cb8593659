/*
 * Tests the date and span types: calendar arithmetic, limits, reading and writing of text, time
 * zones and rounding. Most tests run tables of cases in which a null result means that the text
 * must be refused. Results are compared as formatted text or as whole values. The local time test
 * sets its own zone rule, so the outcome does not hang on the machine.
 */
#include "libs/utilities/DateTime.h"
#include "libs/utilities/Errors.h"
#include "tests/libs/utilities/TemporaryVariable.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {

using namespace NX;

TEST(DateTime, KnowsTheCalendar) {
    EXPECT_EQ(DateTime(1970, 1, 1).Ticks, DateTime::UnixEpochTicks);
    // Compared in whole seconds, because the largest value also holds a fraction of the last
    // second.
    EXPECT_EQ(DateTime(9999, 12, 31, 23, 59, 59).Ticks / TimeSpan::TicksPerSecond, DateTime::MaxTicks / TimeSpan::TicksPerSecond);
    DateTime time(2020, 2, 29, 13, 14, 15, DateTimeKind::Utc);
    EXPECT_EQ(time.ToText("yyyy M d H m s"), "2020 2 29 13 14 15");
    EXPECT_EQ(time.Weekday(), DayOfWeek::Saturday);
    // February 2021 has no 29th, so the day is cut back to the 28th.
    EXPECT_EQ(time.AddMonths(12).ToText("yyyy-MM-dd HH:mm:ss"), "2021-02-28 13:14:15");
    EXPECT_EQ(time.AddMonths(-2).Date(), DateTime(2019, 12, 29));
    // Twelve hours after 13:14:15 on the leap day is already March 1st. Without a pattern the
    // month is written first.
    EXPECT_EQ(time.AddDays(0.5).ToText(), "03/01/2020 01:14:15");
    EXPECT_EQ(time.AddSeconds(-1).Kind, DateTimeKind::Utc);
    EXPECT_THROW(DateTime(2021, 2, 29), ArgumentOutOfRange);
}

TEST(DateTime, SumsStopAtTheEndsOfTheCalendar) {
    // The default time is the first moment of the calendar.
    const DateTime first, last(DateTime::MaxTicks), time(2020, 2, 29);
    const TimeSpan longest {INT64_MAX};
    // Each sum would pass the end, and some would overflow 64 bits on the way, such as INT64_MAX
    // days turned into ticks. They must stop at the limit and not wrap to the other side.
    for (const DateTime& sum : {last + TimeSpan::Days(1), time + TimeSpan::Days(INT64_MAX), time + longest, time - -longest,
                                last.AddSeconds(0.5), time.AddDays(1e300), last.AddMonths(1)})
        EXPECT_EQ(sum, last);
    for (const DateTime& sum :
         {first - TimeSpan::Days(1), time - longest, time + -longest, first.AddSeconds(-0.5), time.AddDays(-1e300), first.AddMonths(-1)})
        EXPECT_EQ(sum, first);
    // NaN lies in neither direction, so there is no end to stop at and it is refused.
    EXPECT_THROW(time.AddDays(std::nan("")), ArgumentOutOfRange);
}

TEST(DateTime, ReadsPatterns) {
    // The offset is taken off to get universal time: 23:06 at +08 is 15:06, and at -05 it is 04:06
    // of the next day, here also the next year. `zz` wants two digits and `yyyy` four, while M and
    // d take one or two. The last case is refused because eight hours before the first day lies
    // outside the calendar.
    struct {
        const char *Text, *Pattern, *Result;
    } cases[] {
        {"2021/3/4 5:6:7", "yyyy/M/d H:m:s", "2021/03/04 05:06:07"},
        {"2021/12/31 23:06:07 +08", "yyyy/M/d H:m:s zz", "2021/12/31 15:06:07"},
        {"2021/12/31 23:06:07 -05", "yyyy/M/d H:m:s zz", "2022/01/01 04:06:07"},
        {"2021/3/4 5:6:7 -5", "yyyy/M/d H:m:s zz", nullptr},
        {"2021/3/4 5:6:7 ", "yyyy/M/d H:m:s", nullptr},
        {"2021/13/4 5:6:7", "yyyy/M/d H:m:s", nullptr},
        {"21/3/4 5:6:7", "yyyy/M/d H:m:s", nullptr},
        {"", "yyyy/M/d H:m:s", nullptr},
        {"0001/1/1 0:0:0 +08", "yyyy/M/d H:m:s zz", nullptr},
    };
    for (auto& c : cases) {
        DateTime time;
        EXPECT_EQ(DateTime::TryParseExact(c.Text, c.Pattern, time), c.Result != nullptr) << c.Text;
        if (c.Result) EXPECT_EQ(time.ToText("yyyy/MM/dd HH:mm:ss"), c.Result);
    }
}

TEST(DateTime, ReadsTheUsualForms) {
    // Without a pattern, a text that starts with the year reads year, month, day, and one that
    // ends with it reads month first, so 03/04/2021 is March 4th. An offset is taken off here too:
    // 05:06:07 less 1:30 is 03:36:07. A T must be followed by a time.
    struct {
        const char *Text, *Result;
    } cases[] {
        {"2021-03-04", "2021/03/04 00:00:00.0"},
        {"2021/3/4 5:06", "2021/03/04 05:06:00.0"},
        {"2021-03-04T05:06:07.5Z", "2021/03/04 05:06:07.5"},
        {"2021-03-04T05:06:07+01:30", "2021/03/04 03:36:07.0"},
        {"03/04/2021 05:06:07", "2021/03/04 05:06:07.0"},
        {"2021-03", nullptr},
        {"2021-03-04T", nullptr},
        {"2021-02-30", nullptr},
        {"2021-03-04 x", nullptr},
    };
    for (auto& c : cases) {
        DateTime time;
        EXPECT_EQ(DateTime::TryParse(c.Text, time), c.Result != nullptr) << c.Text;
        if (c.Result) EXPECT_EQ(time.ToText("yyyy/MM/dd HH:mm:ss.f"), c.Result);
    }
}

TEST(DateTime, GoesToLocalTimeAndBack) {
    // Five hours behind universal time, with summer time from the second Sunday of March to the
    // first Sunday of November. Noon becomes 7 in January and 8 in July.
    const TemporaryVariable newYork("TZ", "EST5EDT,M3.2.0,M11.1.0");
    for (auto [month, hour] : {std::pair {1, 7}, {7, 8}}) {  // in summer the clocks go ahead
        DateTime utc(2021, month, 1, 12, 0, 0, DateTimeKind::Utc);
        EXPECT_EQ(utc.ToLocal(), DateTime(2021, month, 1, hour, 0, 0, DateTimeKind::Local));
        EXPECT_EQ(utc.ToLocal().Kind, DateTimeKind::Local);
        EXPECT_EQ(utc.ToLocal().ToUniversal(), utc);
    }
    // The conversion also has to work at the very start of the calendar.
    EXPECT_EQ(DateTime().ToUniversal().Year(), 1);
}

TEST(DateTime, RoundsToIntervals) {
    TimeSpan quarter = TimeSpan::Minutes(15);
    // 10:07:30 lies exactly halfway between 10:00 and 10:15, and Round takes the later one. A time
    // already on the grid is left alone by Floor and Ceiling.
    DateTime time(2021, 1, 1, 10, 7, 30), even(2021, 1, 1, 10, 15);
    EXPECT_EQ(Floor(time, quarter), DateTime(2021, 1, 1, 10));
    EXPECT_EQ(Round(time, quarter), even);
    EXPECT_EQ(Ceiling(time, quarter), even);
    EXPECT_EQ(Floor(even, quarter), even);
    EXPECT_EQ(Ceiling(even, quarter), even);
}

TEST(TimeSpan, ReadsAndWrites) {
    // A single number means days, and two mean hours and minutes. Hours end at 23 and minutes at
    // 59, so larger values are refused and not carried over. A leading minus applies to the whole
    // span. 99999999 days do not fit into 64 bits of ticks.
    struct {
        const char *Text, *Result;
    } cases[] {
        {"5:30", "05:30:00"},
        {"5", "5.00:00:00"},
        {"-1.2:3:4.5", "-1.02:03:04.5000000"},
        {"23:59:59", "23:59:59"},
        {"24:00", nullptr},
        {"1:60", nullptr},
        {"", nullptr},
        {"1:2:", nullptr},
        {"1.2", nullptr},
        {"99999999", nullptr},
    };
    for (auto& c : cases) {
        TimeSpan span;
        EXPECT_EQ(TimeSpan::TryParse(c.Text, span), c.Result != nullptr) << c.Text;
        if (c.Result) EXPECT_EQ(span.ToText(), c.Result);
    }
    // 3725 seconds are 1 hour, 2 minutes and 5 seconds. A pattern writes the parts without the
    // sign.
    EXPECT_EQ(TimeSpan::Seconds(-3725).ToText("hh\\:mm\\:ss"), "01:02:05");
}

}  // namespace
