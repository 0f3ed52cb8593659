#include "libs/utilities/DateTimePrecise.h"
#include "libs/utilities/GuidExtensions.h"
#include "libs/utilities/HighResolutionTimer.h"
#include "libs/utilities/Utility.h"

#include <cmath>
#include <gtest/gtest.h>
#include <semaphore>
#include <sstream>

namespace {

using namespace NX;
using namespace NX::Utility;

TEST(Utility, CountsInThousandths) {
    EXPECT_EQ(Rate(1000, 250), 250);
    EXPECT_EQ(Rate(-7, 500), -3);
    EXPECT_EQ(Rate(2000000000, 1500), static_cast<int>(3000000000));
    EXPECT_EQ(Lerp1000(10, 20, 550), 15);
    EXPECT_EQ(Clamp(7, 1, 5), 5);
    EXPECT_TRUE(std::isnan(Clamp(std::nanf(""), 0, 1)));
}

TEST(Utility, WritesAndReadsHexadecimal) {
    Bytes bytes {0x00, 0xAB, 0x7F};
    EXPECT_EQ(ToHexString(bytes), "00AB7F");
    EXPECT_EQ(HexStringToByteArray("00ab7f"), bytes);
    for (auto [text, message] : {std::pair("ABC", "Input must have even number of characters"), std::pair("0G", "Invalid nybble: G")}) {
        try {
            HexStringToByteArray(text);
            FAIL() << text;
        } catch (const FormatError& error) {
            EXPECT_STREQ(error.what(), message);
        }
    }
    EXPECT_EQ(CalcMD5String(Text("")), "D41D8CD98F00B204E9800998ECF8427E");
    EXPECT_EQ(ToHexString(SHA256Hash({})).View().substr(0, 8), "E3B0C442");
}

TEST(Utility, ShowsSizes) {
    struct {
        int64_t Bytes;
        const char* Text;
    } cases[] {{0, "0 B"},        {1023, "1023 B"},   {1536, "1.5 KB"},    {1048575, "1024 KB"},
               {1048576, "1 MB"}, {-1536, "-1.5 KB"}, {INT64_MIN, "-8 EB"}};
    for (auto& [bytes, text] : cases) EXPECT_EQ(ToHumanReadableDataSize(bytes), text);
}

TEST(Utility, CutsTextsByWidth) {
    EXPECT_EQ(SeparateStringByWidth("abc", 2), (Array<Text> {"ab", "c"}));
    EXPECT_EQ(SeparateStringByWidth("三個字", 3), (Array<Text> {"三", "個", "字"}));
    EXPECT_EQ(SeparateStringByWidth("", 3), (Array<Text> {""}));
    EXPECT_EQ(SeparateStringByWidth("字a", 1), (Array<Text> {"", "字", "a"}));
}

TEST(Utility, CleansFileNames) {
    for (auto [name, valid] : {std::pair("a/b", "a_b"), std::pair("../..", ".._"), std::pair("a:?*b..c", "a_b..c"),
                               std::pair("save", "save"), std::pair("x/...", "x_")}) {
        EXPECT_EQ(MakeValidFileName(name), valid);
    }
}

TEST(Utility, MovesBytes) {
    std::string content(10000, 'x');
    std::istringstream from(content);
    std::ostringstream to;
    CopyTo(from, to);
    EXPECT_EQ(to.str(), content);
    Bytes array(100), missing;
    MemSet(array, 7);
    EXPECT_EQ(std::ranges::count(array, 7), 100);
    EXPECT_THROW(MemSet(missing, 7), ArgumentNull);
}

TEST(BitMask, ChangesFlags) {
    uint8_t flags = 0b0110;
    EXPECT_TRUE(BitMask::HasFlag(flags, 0b0110));
    EXPECT_FALSE(BitMask::HasFlag(flags, 0b0111));
    BitMask::ClearFlag(flags, 0b0010);
    BitMask::SetFlag(flags, 0b1001, true);
    EXPECT_EQ(flags, 0b1101);
}

TEST(Guid, TellsWhenItWasMade) {
    Guid timed = Guid::Parse("{13814000-1DD2-11B2-8080-808080808080}");  // 0x1B21DD213814000 ticks, the distance to 1970
    EXPECT_EQ(timed.ToText(), "13814000-1dd2-11b2-8080-808080808080");
    EXPECT_EQ(GetUtcDateTime(timed), DateTime(1970, 1, 1));
    EXPECT_EQ(GetUtcDateTime(timed).Kind, DateTimeKind::Utc);
    Guid random = Guid::NewGuid();
    EXPECT_EQ(GetUuidVersion(random), GuidVersion::Random);
    EXPECT_THROW(GetUtcDateTime(random), FormatError);
    DateTime none;
    EXPECT_FALSE(TryGetDateTime(random, none));
    for (auto text :
         {"", "13814000-1dd2-11b2-8080-80808080808", "13814000-1dd2-11b2-8080_808080808080", "13814000-1dd2-11b2-8080-80808080808g"}) {
        EXPECT_FALSE(Guid::TryParse(text, random)) << text;
    }
}

TEST(DateTimePrecise, FollowsTheSystemClock) {
    DateTimePrecise& clock = DateTimePrecise::Instance();
    DateTime first = clock.UtcNow();
    EXPECT_GE(clock.UtcNow(), first);
    EXPECT_LT((clock.UtcNow() - DateTime::UtcNow()).TotalSeconds(), 1.5);
    EXPECT_EQ(clock.NowOffset().UtcTime().Kind, DateTimeKind::Utc);
}

TEST(HighResolutionTimer, CallsUntilItIsStopped) {
    HighResolutionTimer timer(0.1f);
    static std::counting_semaphore<> calls(0);
    timer.Elapsed.Add([](double lateness) {
        EXPECT_GE(lateness, 0);
        calls.release();
    });
    timer.Start();
    for (int i = 0; i < 3; ++i) calls.acquire();
    timer.Stop(true);
    EXPECT_FALSE(timer.IsRunning());
    while (calls.try_acquire()) {
    }
    timer.Start();
    calls.acquire();
    EXPECT_THROW(timer.SetInterval(-1), ArgumentOutOfRange);
    EXPECT_THROW(timer.SetInterval(std::nanf("")), ArgumentOutOfRange);
}

}  // namespace
