#include "libs/utilities/Json.h"
#include "rules/account/CharacterProcess.h"
#include "rules/account/CoinProcess.h"
#include "rules/account/FatigueProcess.h"
#include "rules/account/GiftBoxProcess.h"
#include "rules/account/LoginGiftProcess.h"
#include "rules/purchases/VIPProcess.h"
#include "settings/ParameterSetting.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;
using enum M2C_GetDailyAP::ResultType;

constexpr TimeSpan kReset = TimeSpan::Hours(5);
const DateTime kDay(2024, 5, 15);

/// In a game that is nine hours ahead of UTC and begins its days at 5:00.
class Account : public testing::Test {
protected:
    void SetUp() override { GameSettingContext::TimeZone = 9; }

    /// The UTC time at which the game is `gameHours` past midnight of `kDay`.
    static DateTime At(double gameHours) { return kDay.AddHours(gameHours - 9); }
};

TEST_F(Account, TakesEachStaminaGiftOnceADay) {
    struct Case {
        int32_t GiftTime;       // 1230 is 12:30
        double Now, LastTaken;  // hours of game time
        int32_t Taken;          // a bit for each gift; the second is asked for
        M2C_GetDailyAP::ResultType Result;
    };
    for (auto [giftTime, now, lastTaken, taken, result] :
         {Case {1230, 12.49, 1, 0, TimeNotGet}, Case {1230, 12.5, 1, 0, Success}, Case {1230, 13, 12.5, 0b10, AlreadyGet},
          Case {1230, 13, 12.5, 0b01, Success}, Case {1230, 28.9, 12.5, 0b10, AlreadyGet}, Case {1230, 29, 12.5, 0b10, TimeNotGet},
          Case {1230, 36.5, 12.5, 0b10, Success}, Case {300, 5, 4, 0b10, Success}, Case {300, 28, 6, 0b10, AlreadyGet}}) {
        EXPECT_EQ(CharacterProcess::CanGetAp(taken, At(lastTaken), At(now), kReset, {.GetAp = 50, .GetTime = giftTime}, 2), result)
            << giftTime << " at " << now;
    }
}

TEST_F(Account, TakesTheFirstOpenSpanOfStaminaGifts) {
    const auto gifts = FromJson<PlayerGetAPCollection>(R"({"datas": [null,
        {"sort": 3, "showTag": 3},
        {"sort": 2, "showTag": 2, "startTime": "2024-05-15T00:00:00", "endTime": "2024-05-16T00:00:00",
         "getApDatas": [{"GetAp": 50, "GetTime": 1230}]},
        {"sort": 2, "showTag": 4}, {"sort": 1, "showTag": 1, "endTime": "2024-05-14T00:00:00"}]})");
    EXPECT_EQ(gifts.GetPlayerGetAP(At(-1))->showTag, 4);
    EXPECT_EQ(gifts.GetPlayerGetAP(At(0))->showTag, 2);
    EXPECT_EQ(gifts.GetPlayerGetAP(At(0))->getApDatas[0].GetTime, 1230);
    EXPECT_EQ(gifts.GetPlayerGetAP(At(24))->showTag, 4);
    EXPECT_EQ(gifts.GetPlayerGetAP(At(-48))->showTag, 1);
    EXPECT_FALSE(PlayerGetAPCollection().GetPlayerGetAP(At(0)));
}

TEST_F(Account, CountsTheDaysFromResetToReset) {
    EXPECT_EQ(CharacterProcess::GetCreateRoleDays(At(28.9), kReset, At(23)), 1);
    EXPECT_EQ(CharacterProcess::GetCreateRoleDays(At(30), kReset, At(23)), 2);
    EXPECT_EQ(CharacterProcess::GetCreateRoleDays(At(5), kReset, At(4.9)), 2);
    EXPECT_EQ(LoginGiftProcess::GetNexUpdateTime(At(4.9), kReset), At(5));
    EXPECT_EQ(LoginGiftProcess::GetNexUpdateTime(At(5), kReset), At(29));
}

TEST(Flags, CountFromOneAndNeverShowTheLastBit) {
    EXPECT_TRUE(CharacterProcess::CheckIsGetAP(0b100, 3));
    EXPECT_FALSE(CharacterProcess::CheckIsGetAP(0b100, 2));
    EXPECT_TRUE(CharacterProcess::CheckIsGetAP(1, 33));
    EXPECT_FALSE(CharacterProcess::CheckIsGetAP(-1, 32));
    EXPECT_TRUE(CharacterProcess::CheckSetAwardFlagHave(0b100, 3));
    EXPECT_TRUE(CharacterProcess::CheckSetAwardFlagHave(int64_t {1} << 40, 32));
    EXPECT_FALSE(CharacterProcess::CheckSetAwardFlagHave(int64_t {1} << 40, 41));
}

TEST(Stamina, ComesBackPointByPoint) {
    GameSettingContext settings;
    auto stamina = [&](double minutesToFull, int32_t extra) {
        return FatigueProcess::GetNowAP(settings, kDay, kDay.AddMinutes(minutesToFull), extra, 100);
    };
    EXPECT_EQ(stamina(61, 0), 0);  // nothing comes back without its time in the tables
    Fill(settings.Parameter, {{.Id = ParameterDefine::Need_Time_Per_Recover_One_AP, .Value = 6},
                              {.Id = ParameterDefine::Need_Time_Per_Recover_One_BP, .Value = 30},
                              {.Id = ParameterDefine::Max_BP, .Value = 5}});
    EXPECT_EQ(stamina(61, 0), 89);
    EXPECT_EQ(stamina(60, 7), 97);
    EXPECT_EQ(stamina(0, 7), 107);
    EXPECT_EQ(stamina(10000, 0), 0);
    EXPECT_EQ(FatigueProcess::GetNowBP(settings, kDay, kDay.AddMinutes(31), 0, FatigueProcess::GetMaxBP(settings, 1)), 3);

    Fill(settings.Exp, {{.Level = 8, .AP = 90}});
    const VIPPeriodAdd benefits {.AP上限擴充數量 = 20};
    EXPECT_EQ(FatigueProcess::GetMaxAP(settings, 8, benefits), 110);
    EXPECT_EQ(FatigueProcess::GetMaxAP(settings, 9, benefits), 60);
}

struct EntriesCase {
    uint32_t Times;
    int32_t MinutesForOne;
    double MinutesSince;
    uint32_t TimesNow;
    double ClockMovedBy;  // minutes
};
class Entries : public testing::TestWithParam<EntriesCase> {};

TEST_P(Entries, ComeBackUpToFive) {
    auto [times, minutesForOne, since, timesNow, movedBy] = GetParam();
    auto now = FatigueProcess::GetPVPTimes(kDay.AddMinutes(since), times, kDay, minutesForOne, 5);
    EXPECT_EQ(now.Times, timesNow);
    EXPECT_EQ(now.UpdateTime, kDay.AddMinutes(movedBy));
    EXPECT_EQ(now.Changed, timesNow != times);
}

INSTANTIATE_TEST_SUITE_P(PVP, Entries,
                         testing::Values(EntriesCase {3, 60, 150, 5, 150}, EntriesCase {1, 60, 150, 3, 120}, EntriesCase {1, 60, 59, 1, 0},
                                         EntriesCase {5, 60, 150, 5, 0}, EntriesCase {7, 60, 150, 7, 0}, EntriesCase {1, 60, -90, 1, 0},
                                         EntriesCase {3, 0, 1, 5, 1}, EntriesCase {3, -60, 150, 3, 0}));

TEST(Coins, FreeOnesAreSpentFirst) {
    EXPECT_EQ(CoinProcess::CheckCostTotalPoint(50, 100, 30), (PointPayment {true, 80, 0}));
    EXPECT_EQ(CoinProcess::CheckCostTotalPoint(30, 100, 50), (PointPayment {true, 100, 20}));
    EXPECT_EQ(CoinProcess::CheckCostTotalPoint(50, 10, 30), (PointPayment {false, 10, 30}));
    EXPECT_TRUE(CoinProcess::PointIsEnough(20, 30, 50));
    EXPECT_FALSE(CoinProcess::ChargePointIsEnough(20, 50));
    EXPECT_TRUE(CoinProcess::MoneyIsEnough(50, 50));
}

TEST(GiftBox, KeepsMailsUntilTheyExpire) {
    const DateTime before = kDay.AddDays(-1), after = kDay.AddDays(1);
    EXPECT_FALSE(GiftBoxProcess::OutExpireTime(kDay, {}));
    EXPECT_TRUE(GiftBoxProcess::OutExpireTime(kDay, kDay));
    EXPECT_TRUE(GiftBoxProcess::OutExpireTime(kDay, after, {}));
    EXPECT_FALSE(GiftBoxProcess::OutExpireTime(kDay, kDay, after));
    EXPECT_TRUE(GiftBoxProcess::CanDelete(kDay, before, kDay));
    EXPECT_FALSE(GiftBoxProcess::CanDelete(kDay, {}, before));
    EXPECT_FALSE(GiftBoxProcess::CanDelete(kDay, before, {}));
}

}  // namespace
