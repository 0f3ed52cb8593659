/*
 * Checks how much of an offer a player can still buy and which offer sells the next refresh of a
 * shop tab. Both depend on the count bought so far and the time of the last purchase, set against
 * a daily reset at 5:00.
 */
#include "rules/shops/ShopProcess.h"
#include "settings/GameSettingContext.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

constexpr TimeSpan kReset = TimeSpan::Hours(5);
const DateTime kNow(2024, 3, 1, 12), kYesterday(2024, 2, 29, 12);

TEST(Shop, SellsWhatTheLimitLeaves) {
    auto left = [](ShopLimitType type, uint32_t limit, uint32_t bought) {
        ShopSetting offer {.Id = 1, .LimitType = type, .LimitAmount = limit};
        // The 9 comes back where no limit applies; 7 bought of 5 gives 0 instead of wrapping below
        // zero.
        return ShopProcess::GetCanBuyAmount(&offer, bought, kNow, kNow, 9, kReset);
    };
    EXPECT_EQ(left(ShopLimitType::Day, 5, 2), 3u);
    EXPECT_EQ(left(ShopLimitType::Day, 5, 7), 0u);
    EXPECT_EQ(left(ShopLimitType::Limit, 0, 7), 9u);
    EXPECT_EQ(left(ShopLimitType::None, 5, 7), 9u);
}

struct RefreshCase {
    uint32_t Refreshes;
    DateTime LastTime;
    uint32_t Offer;  // 0 for none
};
class TabRefreshes : public testing::TestWithParam<RefreshCase> {};

TEST_P(TabRefreshes, AreSoldByOneOfferAfterTheOther) {
    GameSettingContext settings;
    auto offer = [](uint32_t id, uint32_t limit, uint32_t tab = 0, Solution sale = Solution::Yes) {
        return ShopSetting {.Id = id, .Sale = sale, .LimitAmount = limit, .Effect = ShopEffect::ShopTabRefresh, .Parameter1 = tab};
    };
    // Only 10 and 11 qualify: 8 names tab 4, 9 is not on sale and 7 has another effect. Offer 10
    // covers the first two refreshes and 11 the next three, so a count of 5 leaves none unless it
    // dates from yesterday.
    Fill(settings.Shop, {offer(11, 3), offer(10, 2), offer(8, 0, 4), offer(9, 0, 0, Solution::No), {.Id = 7, .Sale = Solution::Yes}});
    auto row = ShopProcess::GetShopTabDailyRefreshXml(settings, kNow, kReset, GetParam().Refreshes, GetParam().LastTime);
    EXPECT_EQ(row ? row->Id : 0, GetParam().Offer);
}

INSTANTIATE_TEST_SUITE_P(Shop, TabRefreshes,
                         testing::Values(RefreshCase {0, {}, 10}, RefreshCase {1, kNow, 10}, RefreshCase {2, kNow, 11},
                                         RefreshCase {4, kNow, 11}, RefreshCase {5, kNow, 0}, RefreshCase {5, kYesterday, 10}));

}  // namespace
