/*
 * Checks the rules that open or refuse stages, stage areas and heroes, sell extra weekly plays,
 * limit the daily tower actions and add up temple stars. The tests build a few setting rows, hand
 * them to a static process function and compare its answer. The area, stage and hero tests pass
 * rows that skip the table load, so they call the load step by hand, on a copy. Stage times are
 * measured from a fixed Wednesday noon, with the reset at 5:00.
 */
#include "protocol/records/Battles.h"
#include "rules/heroes/HeroRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageProcess.h"
#include "rules/temples/TempleProcess.h"
#include "rules/towers/TowerProcess.h"
#include "tests/rules/Tables.h"
#include "tests/settings/GameTables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;
using enum CreateBattleResultType;

constexpr TimeSpan kReset = TimeSpan::Hours(5);
const DateTime kNow(2024, 5, 15, 12);  // a Wednesday

struct AreaCase {
    StageAreaSetting Area;
    // The allowances add up: 3 daily plays, 1 from Vip, 2 bought and 3 from Items make 9, so
    // another play passes at 8 used and is refused at 9.
    uint32_t Used, Vip, Bought, Items;  // numbers of plays
    CreateBattleResultType Result;
};
class StageAreas : public testing::TestWithParam<AreaCase> {};

TEST_P(StageAreas, RefuseWhatIsClosedOrUsedUp) {
    const auto& [area, used, vip, bought, items, result] = GetParam();
    StageAreaSetting loaded = area;
    loaded.OnLoadFinished();
    EXPECT_EQ(StageProcess::StageAreaCheck(loaded, kNow, used, 1, vip, bought, items, kReset), result);
}

// A hidden area reports StageArea_Close even at 9 of 3 plays, so closing ranks before the count.
// Day 3 is Wednesday, the day of kNow; days 2 and 4 leave the area closed.
INSTANTIATE_TEST_SUITE_P(Stages, StageAreas,
                         testing::Values(AreaCase {{}, 999, 0, 0, 0, Success}, AreaCase {{.DailyTimes = 3}, 2, 0, 0, 0, Success},
                                         AreaCase {{.DailyTimes = 3}, 3, 0, 0, 0, Over_StageArea_Times},
                                         AreaCase {{.DailyTimes = 3}, 8, 1, 2, 3, Success},
                                         AreaCase {{.DailyTimes = 3}, 9, 1, 2, 3, Over_StageArea_Times},
                                         AreaCase {{.DailyTimes = 3, .Hide = true}, 9, 0, 0, 0, StageArea_Close},
                                         AreaCase {{.OpenDaysOfWeekBytes = {3}}, 0, 0, 0, 0, Success},
                                         AreaCase {{.OpenDaysOfWeekBytes = {2, 4}}, 0, 0, 0, 0, StageArea_Close}));

struct StageCase {
    StageSetting Stage;
    uint32_t WinsBefore, Used;
    CreateBattleResultType Result;
};
class Stages : public testing::TestWithParam<StageCase> {};

TEST_P(Stages, RefuseInOrder) {
    StageSetting stage = GetParam().Stage;
    stage.TimeInitialize("+00");
    EXPECT_EQ(StageProcess::StageCheck(stage, kNow, GetParam().WinsBefore, GetParam().Used, 1), GetParam().Result);
}

// From the third case on, each adds a reason that ranks higher: 3 of 3 plays used, then no win in
// stage 7, then an end at 11:00, an hour before kNow.
INSTANTIATE_TEST_SUITE_P(Stages, Stages,
                         testing::Values(StageCase {{}, 0, 999, Success}, StageCase {{.BeforeStage = 7, .DailyTimes = 3}, 1, 2, Success},
                                         StageCase {{.BeforeStage = 7, .DailyTimes = 3}, 1, 3, Over_Stage_Times},
                                         StageCase {{.BeforeStage = 7, .DailyTimes = 3}, 0, 3, Before_Stage_Not_Pass},
                                         StageCase {
                                             {.BeforeStage = 7, .DailyTimes = 3, .EndPeriodString = "11:00:00"}, 0, 3, Stage_Close}));

TEST(StageHeroes, AreLimitedByKindAndName) {
    constexpr uint32_t kFireSword = 1, kFireWand = 2, kDarkSword = 3, kNoBook = 4;
    GameSettingContext settings;
    Fill(settings.Hero, {{.Id = kFireSword, .Rare = RareType::R, .Arms = ArmsType::Sword},
                         {.Id = kFireWand, .Rare = RareType::SSR, .Arms = ArmsType::Wand},
                         {.Id = kDarkSword, .Rare = RareType::SR, .Arms = ArmsType::Sword},
                         {.Id = kNoBook}});
    Fill(settings.HeroBook, {{.Id = kFireSword, .Element = ElementType::Fire},
                             {.Id = kFireWand, .Element = ElementType::Fire},
                             {.Id = kDarkSword, .Element = ElementType::Dark}});
    auto admitted = [&](StageSetting stage) {
        stage.Id = 1;
        stage.OnLoadFinished();
        Array<uint32_t> heroes = Empty;
        // A hero without a HeroBook row is refused even by a stage without limits, which is why
        // kNoBook appears in no result.
        for (uint32_t hero : {kFireSword, kFireWand, kDarkSword, kNoBook}) {
            if (StageProcess::HeroCanInStage(settings, stage, hero)) heroes.Add(hero);
        }
        return heroes;
    };
    EXPECT_EQ(admitted({}), (Array<uint32_t> {kFireSword, kFireWand, kDarkSword}));
    EXPECT_EQ(admitted({.NoNeedHeros = {kFireWand}}), (Array<uint32_t> {kFireSword, kDarkSword}));
    // 1 is Fire, 6 Dark, 11 Sword, 14 Wand, 31 R, 32 SR.
    EXPECT_EQ(admitted({.LimitInOriData = {1, 11, 31}}), (Array<uint32_t> {kFireSword}));
    // Sword admits heroes 1 and 3, then SR takes out 3. In the case above, element, arms and
    // rarity must all match; in the one below, a single listed kind is enough to refuse a hero.
    EXPECT_EQ(admitted({.LimitInOriData = {11}, .LimitOutOriData = {32}}), (Array<uint32_t> {kFireSword}));
    EXPECT_EQ(admitted({.LimitOutOriData = {6, 14}}), (Array<uint32_t> {kFireSword}));

    const StageSetting stage {.NeedHeros = {1, 2}};
    EXPECT_TRUE(StageProcess::CheckNeedHerosHave(stage, {3, 2, 1}));
    EXPECT_FALSE(StageProcess::CheckNeedHerosHave(stage, {3, 2}));
    EXPECT_TRUE(StageProcess::CheckNeedHerosHave({}, {}));
}

struct PlaysCase {
    uint32_t Bought;
    DateTime Time;
    uint32_t Plays, NextShop;
};
class WeeklyPlays : public testing::TestWithParam<PlaysCase> {};

TEST_P(WeeklyPlays, AreSoldByOneOfferAfterTheOther) {
    GameSettingContext settings;
    auto shop = [](uint32_t id, uint32_t limit, uint32_t plays, Solution sale = Solution::Yes,
                   ShopEffect effect = ShopEffect::StageWeekTimes) {
        return ShopSetting {.Id = id, .Sale = sale, .LimitAmount = limit, .Effect = effect, .Parameter1 = plays};
    };
    // Shop 3 sells 1 play twice, then shop 4 sells 2 plays three times; 1 is not on sale and 2 has
    // another effect. So 4 purchases give 2 x 1 + 2 x 2 = 6 plays, and 5 or more give 8 with no
    // next shop.
    Fill(settings.Shop, {shop(4, 3, 2), shop(1, 9, 9, Solution::No), shop(2, 9, 9, Solution::Yes, ShopEffect::AddAP), shop(3, 2, 1)});
    const auto& [bought, time, plays, nextShop] = GetParam();
    const StageAreaSetting week {.AreaType = StageAreaType::Week}, main {.AreaType = StageAreaType::Main};
    EXPECT_EQ(StageProcess::GetDailyBuyUseTimes(settings, week, kNow, kReset, bought, time), plays);
    EXPECT_EQ(StageProcess::GetDailyBuyUseTimes(settings, main, kNow, kReset, bought, time), 0u);
    Row<ShopSetting> next = StageProcess::GetDailyBuyUseShopXml(settings, week, kNow, kReset, bought, time);
    EXPECT_EQ(next ? next->Id : 0, nextShop);
    EXPECT_FALSE(StageProcess::GetDailyBuyUseShopXml(settings, main, kNow, kReset, bought, time));
}

// These lie one minute apart across the 5:00 reset: 5 purchases made at 4:59 no longer count, so
// shop 3 sells again.
const DateTime kToday(2024, 5, 15, 5), kYesterday(2024, 5, 15, 4, 59);
INSTANTIATE_TEST_SUITE_P(Stages, WeeklyPlays,
                         testing::Values(PlaysCase {0, kToday, 0, 3}, PlaysCase {1, kToday, 1, 3}, PlaysCase {2, kToday, 2, 4},
                                         PlaysCase {4, kToday, 6, 4}, PlaysCase {5, kToday, 8, 0}, PlaysCase {9, kToday, 8, 0},
                                         PlaysCase {5, kYesterday, 0, 3}));

TEST(Towers, HealAndRewardOnceADay) {
    // Both functions take the last time, the time now and the reset. A default last time is
    // allowed; 23.9 hours after 5:00 is still the same day, and 24 hours is the next.
    for (auto canDo : {TowerProcess::CanCure, TowerProcess::CanGetDailyAward}) {
        EXPECT_TRUE(canDo({}, kNow, kReset));
        EXPECT_TRUE(canDo(kYesterday, kToday, kReset));
        EXPECT_FALSE(canDo(kToday, kToday.AddHours(23.9), kReset));
        EXPECT_TRUE(canDo(kToday, kToday.AddHours(24), kReset));
    }
}

TEST(Temples, CountStarsByTheStageOfTheBattle) {
    auto stage = [](int id, int temple, int battle, const char* diffType = "一般難度") {
        return Format(
            "<temple_stage Id='{0}' TempleId='{1}' StageId='{2}' DiffType='{3}'><StarCondTypes>無</StarCondTypes>"
            "<StarCondTargets>0</StarCondTargets><StarCondNums>0</StarCondNums></temple_stage>",
            id, temple, battle, diffType);
    };
    auto settings = LoadTables(
        {{"temple_stage.xml", std::string(stage(1, 5, 101) + stage(2, 5, 102) + stage(3, 5, 103, "EX難度") + stage(4, 6, 104))}});
    auto record = [](uint32_t stage, uint8_t star, int day) {
        return New<TempleStageData>({.StageId = stage, .Star = star, .StarTime = DateTime(2024, 5, day)});
    };
    const TempleSetting temple {.Id = 5};
    // Stages 101 and 102 give 3 + 2 normal stars and the later of their dates, the 8th; the EX
    // stage 103 counts apart. Stage 104 lies in temple 6, and the record with 0 stars must not
    // move the date to the 21st.
    TempleStarInfo info = TempleProcess::GetStarInfo(
        *settings, temple, {record(101, 3, 8), nullptr, record(102, 2, 7), record(103, 1, 9), record(104, 3, 20), record(102, 0, 21)});
    EXPECT_EQ(info.normalStar, 5u);
    EXPECT_EQ(info.normalStarTime, DateTime(2024, 5, 8));
    EXPECT_EQ(info.exStar, 1u);
    EXPECT_EQ(info.exStarTime, DateTime(2024, 5, 9));
    EXPECT_EQ(TempleProcess::GetStarInfo(*settings, temple, nullptr).normalStar, 0u);
}

}  // namespace
