/*
 * Checks how many of a product a player may still buy, which row belongs to a platform, how long a
 * timed product lasts and what its benefits add up to. The purchase limits are all tested against
 * one fixed moment, with days, weeks and months that begin at the reset hour and not at midnight.
 * The timed products take their grace period from the parameter table.
 */
#include "protocol/records/Login.h"
#include "rules/purchases/IAPProcess.h"
#include "rules/purchases/VIPProcess.h"
#include "settings/ParameterSetting.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

constexpr TimeSpan kReset = TimeSpan::Hours(5);
const DateTime kNow(2024, 5, 15, 12);  // a Wednesday

struct LimitCase {
    IAPLimitType Type;
    uint32_t Limit;
    DateTime Bought;
    // Amount is what still counts as bought in the current period, and CanBuy is what is left to
    // buy.
    uint32_t Amount, CanBuy;
};
class ProductLimits : public testing::TestWithParam<LimitCase> {};

TEST_P(ProductLimits, CountUntilTheReset) {
    const LimitCase& each = GetParam();
    IAPSetting product {.Id = 1, .LimitType = each.Type, .LimitAmount = each.Limit};
    EXPECT_EQ(IAPProcess::GetBuyAmount(&product, 3, each.Bought, kNow, kReset), each.Amount);
    // The 7 is the answer for a product without a limit, as the case of type None shows.
    EXPECT_EQ(IAPProcess::GetCanBuyAmount(&product, 3, each.Bought, kNow, 7, kReset), each.CanBuy);
    // The tests always pass 3 as bought, so a count of 0 can only mean that the period has been
    // reset.
    EXPECT_EQ(IAPProcess::CheckRefresh(&product, each.Bought, kNow, kReset), each.Amount == 0);
}

const DateTime kBeforeReset(2024, 5, 15, 4), kAtReset(2024, 5, 15, 5);
// A purchase at exactly 5:00 belongs to the new period, and one at 4:00 to the old. Weeks begin on
// Monday, May 13, and months on the 1st. With 3 bought and a limit of 2 the rest is 0, as an
// unsigned difference must not wrap. A product of type Limit never resets, so a purchase from 2020
// still counts.
INSTANTIATE_TEST_SUITE_P(Periods, ProductLimits,
                         testing::Values(LimitCase {IAPLimitType::Day, 5, kBeforeReset, 0, 5},
                                         LimitCase {IAPLimitType::Day, 5, kAtReset, 3, 2}, LimitCase {IAPLimitType::Day, 2, kAtReset, 3, 0},
                                         LimitCase {IAPLimitType::Day, 5, {}, 0, 5},
                                         LimitCase {IAPLimitType::Week, 5, DateTime(2024, 5, 13, 4), 0, 5},
                                         LimitCase {IAPLimitType::Week, 5, DateTime(2024, 5, 13, 5), 3, 2},
                                         LimitCase {IAPLimitType::Month, 5, DateTime(2024, 5, 1, 4), 0, 5},
                                         LimitCase {IAPLimitType::Month, 5, DateTime(2024, 5, 1, 5), 3, 2},
                                         LimitCase {IAPLimitType::Limit, 5, DateTime(2020, 1, 1), 3, 2},
                                         LimitCase {IAPLimitType::Limit, 0, DateTime(2020, 1, 1), 3, 0},
                                         LimitCase {IAPLimitType::None, 0, DateTime(2020, 1, 1), 3, 7}));

TEST(Products, HaveARowForEachPlatform) {
    GameSettingContext settings;
    Fill(settings.IAP, {{.Id = 1, .Platform = PayPlatform::QTM, .ProductId = "web"},
                        {.Id = 1, .Platform = PayPlatform::Apple, .ProductId = "apple"},
                        {.Id = 2, .Platform = PayPlatform::None, .ProductId = "none"}});
    auto product = [&](uint32_t id, ClientLoginPlatform platform) {
        Row<IAPSetting> row = IAPProcess::GetIAPSetting(settings, id, platform);
        // A missing row turns into an empty text, so the empty results below mean that no row was
        // found.
        return row ? row->ProductId : Text();
    };
    EXPECT_EQ(product(1, ClientLoginPlatform::Marivel_Web), "web");
    EXPECT_EQ(product(1, ClientLoginPlatform::Apple), "apple");
    // Id 1 has rows, but none for this platform, and no other row is taken in its place.
    EXPECT_EQ(product(1, ClientLoginPlatform::Test_R18), "");
    EXPECT_EQ(product(2, ClientLoginPlatform::Unknow), "none");
    EXPECT_EQ(product(3, ClientLoginPlatform::Apple), "");
    EXPECT_EQ(IAPProcess::GetCanBuyAmount(nullptr, 0, {}, kNow, 7, kReset), 0u);
}

TEST(TimedProducts, LastLongerWhenTheyAreProtected) {
    GameSettingContext settings;
    Fill(settings.Parameter, {{.Id = ParameterDefine::PassProtectionTime, .Value = 24}});
    // The length is 30 days and then 2 times 30 more, which ends on day 90.
    const DateTime start(2024, 1, 1), day90 = start.AddDays(90);
    auto isActive = [&](DateTime now, bool isProtected) { return VIPProcess::CalcHaveFunc(settings, now, start, 30, 2, isProtected); };
    EXPECT_TRUE(isActive(day90.AddMinutes(-1), false));
    EXPECT_FALSE(isActive(day90, false));
    // Protection adds the 24 hours of the parameter, so the product is active just after day 90
    // but no longer on day 91. Both ends are excluded.
    EXPECT_TRUE(isActive(day90.AddMinutes(1), true));
    EXPECT_FALSE(isActive(day90.AddDays(1), true));
}

TEST(TimedProducts, AddTheirLastingBenefits) {
    VIPPeriodAdd sum;
    for (VIPArticleType type : {VIPArticleType::主線關卡掉落物增加倍數, VIPArticleType::主線關卡掉落物增加倍數, VIPArticleType::道具,
                                VIPArticleType::AP上限擴充}) {
        sum += VIPSetting {.ArticleType = type, ._article_amount = 1.5};
    }
    // The multiplier starts at 1 and the amounts are added to it, so 1 + 1.5 + 1.5 gives 4, where
    // multiplying would give 2.25.
    EXPECT_EQ(sum.主線關卡掉落物增加倍數, 4);
    EXPECT_EQ(sum.主線關卡玩家EXP增加倍數, 1);
    // This benefit is a whole number, so 1.5 adds only 1.
    EXPECT_EQ(sum.AP上限擴充數量, 1u);
    EXPECT_EQ(sum.每日關卡次數增加, 0u);
}

}  // namespace
