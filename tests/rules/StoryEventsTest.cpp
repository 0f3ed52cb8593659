/*
 * Checks when arrive events open and which shop tab they show, how voice drama items convert,
 * which dialog plays and which heroes meet an unlock. Rows are built in place and asked directly,
 * with times given as offsets from one Monday midnight.
 */
#include "protocol/records/Heroes.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/asmr/ASMRRows.h"
#include "rules/shops/ShopRows.h"
#include "settings/GameSettingContext.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

const DateTime kMonday(2024, 5, 13);

struct OpenCase {
    Array<ArriveOpenCycle> Days;
    double Hours;  // after midnight of Monday
    bool IsOpen;
};
class ArriveDays : public testing::TestWithParam<OpenCase> {};

TEST_P(ArriveDays, BeginAtTheReset) {
    ArriveSetting event {.Id = 1, .OpenCycle = GetParam().Days, .StartTime = kMonday, .EndTime = kMonday.AddDays(14)};
    EXPECT_EQ(event.IsOpen(kMonday.AddHours(GetParam().Hours), TimeSpan::Hours(5)), GetParam().IsOpen);
}

// An event day runs from reset to reset: Monday lasts from hour 5 to hour 29, so Tuesday 4:00
// still counts. A null list sets no limit on days, an empty one opens none, and the end time
// itself is already closed.
const Array<ArriveOpenCycle> kMondayAndFriday {ArriveOpenCycle::星期一, ArriveOpenCycle::星期五};
INSTANTIATE_TEST_SUITE_P(Events, ArriveDays,
                         testing::Values(OpenCase {nullptr, 0, true}, OpenCase {nullptr, -1, false}, OpenCase {nullptr, 14 * 24, false},
                                         OpenCase {Empty, 12, false}, OpenCase {kMondayAndFriday, 4, false},
                                         OpenCase {kMondayAndFriday, 5, true}, OpenCase {kMondayAndFriday, 28, true},
                                         OpenCase {kMondayAndFriday, 29, false}));

TEST(ArriveEvents, ChangeTheirShopInTheSecondHalf) {
    GameSettingContext settings;
    Fill(settings.ShopTab, {{.Id = 1}, {.Id = 2}});
    ArriveSetting event {.Id = 1, .ShopTabIdBefore = 1, .ShopTabIdAfter = 2, .AfterStartTime = kMonday};
    auto shop = [&](DateTime now) { return event.ShopTab(settings, event.Half(now))->Id; };
    EXPECT_EQ(shop(kMonday.AddSeconds(-1)), 1u);
    EXPECT_EQ(shop(kMonday), 2u);
    // No tab 3 exists, so the second half falls back to the tab of the first.
    event.ShopTabIdAfter = 3;
    EXPECT_EQ(shop(kMonday), 1u);
}

TEST(VoiceDramas, TurnFurtherItemsIntoOthers) {
    auto converted = [](float ratio, uint32_t amount) { return UnlockPar {.UnLockItemConversionRatio = ratio}.Converted(amount); };
    // 1.5 becomes 2 and 28.99 becomes 29: the product is rounded, not cut off.
    EXPECT_EQ(converted(0.5f, 3), 2u);
    EXPECT_EQ(converted(1, 3), 3u);
    EXPECT_EQ(converted(0.2899f, 100), 29u);
}

TEST(VoiceDramas, PlayASampleUntilTheyAreUnlocked) {
    ASMRItemDialogSetting dialog {.Id = 1, .DialogId = 10, .SampleDialogId = 11, .SampleDialogEndTime = kMonday};
    const DateTime before = kMonday.AddSeconds(-1);
    EXPECT_EQ(dialog.PlayedDialog(false, false, before), 11u);
    EXPECT_EQ(dialog.PlayedDialog(false, false, kMonday), 0u);
    EXPECT_EQ(dialog.PlayedDialog(true, false, kMonday), 10u);
    // With SpDialog set, the first flag alone gives nothing, even while the sample runs; the
    // second without the first still gives the sample.
    dialog.SpDialog = Solution::Yes;
    EXPECT_EQ(dialog.PlayedDialog(true, false, before), 0u);
    EXPECT_EQ(dialog.PlayedDialog(false, true, before), 11u);

    // Level and rank must both reach their limits, and a missing hero meets neither.
    UnlockPar unlock {.UnlockType = UnlockType::Item, .Unlock_LimitHeroLv = 20, .Unlock_LimitHeroRank = 2};
    EXPECT_TRUE(unlock.IsOpenTo(New<HeroData>({.Level = 20, .RankLevel = 2})));
    EXPECT_FALSE(unlock.IsOpenTo(New<HeroData>({.Level = 20, .RankLevel = 1})));
    EXPECT_FALSE(unlock.IsOpenTo(nullptr));
}

}  // namespace
