/*
 * Checks the hero rules on small tables: experience and level caps, potentials, battle power,
 * pictures, and the bonuses that change what strengthening brings and costs. The Strengthening
 * fixture holds heroes whose bonuses are in force, over or absent, and its Calculator joins them
 * with an event and a campaign. The tests then compare each kind of hero with a result worked out
 * by hand. Parameterized cases cover the experience curve and the rounding of scales.
 */
#include "protocol/records/Activities.h"
#include "rules/battle/BattleUnit.h"
#include "rules/events/ActivityAdd.h"
#include "rules/heroes/HeroBookExtention.h"
#include "rules/heroes/HeroProcess.h"
#include "rules/heroes/HeroStrengthenAddCal.h"
#include "settings/Edition.h"
#include "settings/ParameterSetting.h"
#include "tests/battle/BattleWorld.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

// The level and experience before, what is added, and what must come out under a cap of level 10.
struct ExpCase {
    LevelExp Before;
    int64_t Added;
    LevelExp After;
};
class HeroExperience : public testing::TestWithParam<ExpCase> {};

// Each level takes 100, for EX heroes 200. The curve ends at level 12.
TEST_P(HeroExperience, RaisesTheLevelUpToTheCap) {
    GameSettingContext settings;
    Array<ExpSetting> curve;
    for (uint32_t level = 1; level <= 12; ++level) curve.Add({.Level = level, .HeroExp = 100, .HeroExExp = 200});
    Fill(settings.Exp, curve);
    const auto& [before, added, after] = GetParam();
    EXPECT_EQ(HeroProcess::HeroAddExp(false, settings, added, 10, before), after);
    // The EX column is twice as large, so doubled input must give the same level and a doubled
    // rest: 20 + 500 is two levels of 200 and 120 left, against 60 for a common hero.
    EXPECT_EQ(HeroProcess::HeroAddExp(true, settings, added * 2, 10, {before.Level, before.Exp * 2}),
              (LevelExp {after.Level, after.Exp * 2}));
    // The cap of 99 lies beyond the curve, so the hero stops at its last level and the rest is
    // dropped.
    EXPECT_EQ(HeroProcess::HeroAddExp(false, settings, 500, 99, {11, 10}), (LevelExp {12, 0}));
    // The curve has no experience for ranks, so nothing rises.
    EXPECT_EQ(HeroProcess::HeroAddRankExp(false, settings, 500, 10, {1, 10}), (LevelExp {1, 10}));
}

// {1, 10} plus 250 makes 260, which is two levels and 60 left. A surplus such as {1, 130} stays
// untouched when 0 is added and is turned into a level with the next point. On reaching the cap
// the added points are dropped but an old surplus is kept: {9, 130} plus 1 gives 130 - 100 = 30.
INSTANTIATE_TEST_SUITE_P(Heroes, HeroExperience,
                         testing::Values(ExpCase {{9, 10}, 500, {10, 0}}, ExpCase {{1, 0}, 99, {1, 99}}, ExpCase {{1, 10}, 90, {2, 0}},
                                         ExpCase {{1, 10}, 250, {3, 60}}, ExpCase {{10, 5}, 500, {10, 5}}, ExpCase {{1, 130}, 0, {1, 130}},
                                         ExpCase {{1, 130}, 1, {2, 31}}, ExpCase {{9, 130}, 1, {10, 30}}));

TEST(Heroes, RiseWithTheirBreakthroughsAndPotentials) {
    GameSettingContext settings;
    Fill(settings.HeroBreakthroughMaterial,
         {{.GroupId = 7, .BreakthrougLevel = 0, .LimitLevel = 20}, {.GroupId = 7, .BreakthrougLevel = 1, .LimitLevel = 40}});
    EXPECT_EQ(HeroProcess::HeroMaxLevel(settings, 7, 1), 40);
    // A breakthrough or a hero without a row gives level 1 as the cap.
    EXPECT_EQ(HeroProcess::HeroMaxLevel(settings, 7, 2), 1);
    EXPECT_EQ(HeroProcess::HeroMaxLevel(settings, 8, 0), 1);

    Fill(settings.Parameter, {{.Id = ParameterDefine::Item_StimulatePotential_AntiNegativeBuff_ItemId, .Value = 5010}});
    const auto types = HeroProcess::CalStimulatePotentialTypes();
    // Asserted, because the first and the last entry are used below.
    ASSERT_EQ(types.Count(), 10u);
    const HeroData hero {.Hp_PotentialLevel = 3, .AntiNegativeBuff_PotentialLevel = 4};
    EXPECT_EQ(HeroProcess::GetStimulatePotentialLevel(types.First(), hero), 3);
    EXPECT_EQ(HeroProcess::GetStimulatePotentialLevel(types.Last(), hero), 4);
    EXPECT_EQ(HeroProcess::GetStimulatePotentialItemId(types.Last(), settings), 5010u);
    // An unknown type gives -1, which cannot be mistaken for a potential still at level 0.
    EXPECT_EQ(HeroProcess::GetStimulatePotentialLevel(HeroStimulatePotentialType::None, hero), -1);
    EXPECT_EQ(HeroProcess::GetStimulatePotentialItemId(HeroStimulatePotentialType::None, settings), 0u);
}

TEST(Heroes, AddUpTheirPower) {
    const BattleWorld world;
    Array<Ref<HeroData>> heros;
    for (Row<HeroSetting> hero : world.Settings().Hero) heros.Add(New<HeroData>({.HeroId = hero->Id, .Level = 5}));
    // Two heroes are enough for a sum; the sample world has to offer at least that many.
    heros.Resize(2);
    const int64_t first = BattleUnit(world.Settings(), heros[0]).BattlePower, second = BattleUnit(world.Settings(), heros[1]).BattlePower;
    // Keeps the comparison below from passing as 0 = 0 + 0.
    EXPECT_GT(first, 0);
    EXPECT_EQ(HeroProcess::CalTotalBattlePower(world.Settings(), heros), first + second);
}

TEST(Heroes, HaveAPictureForEachEdition) {
    const HeroBookSetting book {.HeroPicId = 1203, .HaveHeroPic_n = true, .HaveFaceMask = true};
    EXPECT_EQ(HeroBookExtention::GetHeroPic(&book), "1203_2");
    EXPECT_EQ(HeroBookExtention::GetHeroPic(&book, true), "1203_N");
    EXPECT_EQ(HeroBookExtention::GetHeroSkeletonPic(&book), "1203");
    // A missing book gives an empty name.
    EXPECT_EQ(HeroBookExtention::GetHeroPic(nullptr), "");
    // The switch is shared by the whole process, so it is set back at the end. The check in
    // between only expects, as an assertion that failed would return before that.
    Edition::IsR18 = true;
    EXPECT_EQ(HeroBookExtention::GetHeroPic(&book), "1203");
    Edition::IsR18 = false;
}

constexpr uint32_t kPlain = 1, kGrowing = 2, kPicked = 3, kBoth = 4, kFree = 5;
// Also the end of the bonus of kPlain and kPicked, which tests that a bonus no longer counts at
// the very moment it ends.
const DateTime kNow(2024, 5, 15, 12);

class Strengthening : public testing::Test {
protected:
    GameSettingContext _settings;

    void SetUp() override {
        auto hero = [](uint32_t id, float expScale, float costScale, DateTime end = {}) {
            return HeroSetting {.Id = id,
                                .GrowSpExpItemAddScale = expScale,
                                .GrowSpBreakthroughDiscountScale = costScale,
                                .GrowSpSkillReinDiscountScale = costScale,
                                .GrowSpStimulatePotentialDiscountScale = costScale,
                                .GrowSpEndTime = end};
        };
        // The ended bonuses have extreme scales, 9 and 0.01, so that using them by mistake would
        // show at once. The others have no end time and are in force.
        Fill(_settings.Hero, {hero(kPlain, 9, 0.01f, kNow), hero(kGrowing, 0.2f, 0.7f), hero(kPicked, 9, 0.01f, kNow),
                              hero(kBoth, 0.2f, 0.7f), hero(kFree, 0, 0)});
        // Only the first row has scales: a tenth more experience and half the cost of
        // breakthroughs. The last row has no condition, and its 50 picks must not be counted.
        Fill(_settings.HeroSelectGrowSp,
             {{.Id = 6,
               .ConditionType = HeroSelectGrowSpConditionType::玩家等級,
               .ConditionTarget = 10,
               .SelectNum = 2,
               .GrowSpExpItemAddScale = 0.1f,
               .GrowSpBreakthroughDiscountScale = 0.5f},
              {.Id = 6, .ConditionType = HeroSelectGrowSpConditionType::玩家等級, .ConditionTarget = 20, .SelectNum = 1},
              {.Id = 6, .SelectNum = 50}});
    }

    // A scale of 1 stands for an event without effect. The campaign is group 6, with kPicked and
    // kBoth as the player's choice.
    HeroStrengthenAddCal Calculator(float expScale, float skillScale) {
        auto bonus = [](ActivityAddType type, float scale) {
            return New<ActivityAddData>({.AddType = type, .AddParameter1 = scale, .TargetType = ActivityAddTargetType::All});
        };
        ActivityAddStageAdd events({bonus(ActivityAddType::Hero_Strengthen_Exp_Scale, expScale),
                                    bonus(ActivityAddType::Hero_Strengthen_Skill_Discount_Scale, skillScale)});
        return HeroStrengthenAddCal(events, _settings, 6, {kPicked, kBoth});
    }
};

TEST_F(Strengthening, BringsMoreExperienceByEventHeroAndCampaign) {
    struct Case {
        uint32_t Hero;
        int64_t Plain, WithEvent;
    };
    // The bonuses multiply: for kBoth 1000 * 1.2 * 1.1 is 1320, and an event of 1.5 makes it 1980.
    // Hero 99 has no row and gets only the event.
    for (auto [hero, plain, withEvent] : {Case {kPlain, 1000, 1500}, Case {kGrowing, 1200, 1800}, Case {kPicked, 1100, 1650},
                                          Case {kBoth, 1320, 1980}, Case {99, 1000, 1500}}) {
        EXPECT_EQ(Calculator(1, 1).GetGrowSpValue(HeroGrowSpType::Lv, kNow, hero, 1000), plain) << hero;
        EXPECT_EQ(Calculator(1.5, 1).GetGrowSpValue(HeroGrowSpType::Lv, kNow, hero, 1000), withEvent) << hero;
        // Experience for ranks and skills is left alone by all three bonuses.
        EXPECT_EQ(Calculator(1.5, 1).GetGrowSpValue(HeroGrowSpType::Rank, kNow, hero, 1000), 1000) << hero;
        EXPECT_EQ(Calculator(1.5, 1).GetGrowSpValue(HeroGrowSpType::Skill, kNow, hero, 1000), 1000) << hero;
    }
}

TEST_F(Strengthening, CostsLessButNeverNothing) {
    struct Case {
        uint32_t Hero, Skill, Breakthrough, Potential;
    };
    // For kBoth a skill costs 5000 * 0.8 * 0.7 = 2800 and a breakthrough 5000 * 0.7 * 0.5 = 1750.
    // The event lowers only skills and the campaign only breakthroughs. Where the result would
    // fall below 1, as for kFree or a price of 1, it is 1.
    for (auto [hero, skill, breakthrough, potential] :
         {Case {kPlain, 4000, 5000, 1}, Case {kGrowing, 2800, 3500, 1}, Case {kPicked, 4000, 2500, 1}, Case {kBoth, 2800, 1750, 1},
          Case {kFree, 1, 1, 1}, Case {99, 4000, 5000, 1}}) {
        const HeroStrengthenAddCal calculator = Calculator(1, 0.8f);
        EXPECT_EQ(calculator.GetGrowSpSkillValue(kNow, hero, 5000), skill) << hero;
        EXPECT_EQ(calculator.GetGrowSpBreakthroughValue(kNow, hero, 5000), breakthrough) << hero;
        EXPECT_EQ(calculator.GetGrowSpStimulatePotentialValue(kNow, hero, 1), potential) << hero;
    }
}

TEST_F(Strengthening, KnowsWhichBonusesAreInForce) {
    // Scales of 1 do not count as a bonus, although the event rows are there.
    EXPECT_FALSE(Calculator(1, 1).HaveActivityGrowUp());
    const HeroStrengthenAddCal calculator = Calculator(1, 0.8f);
    EXPECT_TRUE(calculator.HaveActivityGrowUp());
    EXPECT_TRUE(calculator.HaveXmlGrowUp(kGrowing, kNow));
    // The bonus of kPlain has just ended, kFree adds no experience, and 99 has no row.
    for (uint32_t hero : {kPlain, kFree, 99u}) EXPECT_FALSE(calculator.HaveXmlGrowUp(hero, kNow)) << hero;
    EXPECT_TRUE(calculator.HaveSelectGrowUp(kPicked));
    EXPECT_FALSE(calculator.HaveSelectGrowUp(kGrowing));

    EXPECT_EQ(HeroProcess::GetSelectGrowSpMaxNum(_settings, 6, 9), 0);
    EXPECT_EQ(HeroProcess::GetSelectGrowSpMaxNum(_settings, 6, 10), 2);
    // The picks of all levels reached are added up, 2 from level 10 and 1 from level 20.
    EXPECT_EQ(HeroProcess::GetSelectGrowSpMaxNum(_settings, 6, 20), 3);
}

struct ScaleCase {
    float Scale;
    int64_t Of10000;
};
class Scales : public testing::TestWithParam<ScaleCase> {};

// Fractions of a percent are cut off, so 0.155 counts as 15 percent and gives 1500. Yet 8.03 must
// stay 803 percent, although a float cannot hold it exactly.
TEST_P(Scales, AreWholePercents) {
    auto [scale, expected] = GetParam();
    EXPECT_EQ(HeroStrengthenAddCal::FloatCalToLong(10000, scale), expected);
    EXPECT_EQ(HeroStrengthenAddCal::FloatCalToUint(10000, scale), expected);
}

INSTANTIATE_TEST_SUITE_P(Heroes, Scales,
                         testing::Values(ScaleCase {1.5f, 15000}, ScaleCase {0.8f, 8000}, ScaleCase {0.155f, 1500},
                                         ScaleCase {8.03f, 80300}, ScaleCase {0.251f, 2500}, ScaleCase {0, 0}));

}  // namespace
