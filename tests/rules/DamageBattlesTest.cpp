/*
 * Pins down three calculations on damage battle tables: points that grow with the days, the price
 * of a talent level and the reward row for a ranking. The first works on a single row built in
 * place. The other two fill a settings context first, with gaps or out of order, to show how the
 * lookups cope.
 */
#include "rules/damage/DamageBattleRows.h"
#include "settings/GameSettingContext.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

struct TalentPointCase {
    DateTime Start, Now;
    uint32_t Points;
};
class TalentPoints : public testing::TestWithParam<TalentPointCase> {};

TEST_P(TalentPoints, ComeWithEachGameDay) {
    const DamageBattleSetting battle {.BaseTP = 3, .DailyTP = 2, .MaxTP = 10};
    EXPECT_EQ(battle.GetTotalTp(GetParam().Start, GetParam().Now, TimeSpan::Hours(5)), GetParam().Points);
}

const DateTime kNoon(2024, 3, 1, 12), kNight(2024, 3, 1, 3);
// From noon, each 5:00 adds 2 to the base of 3: still 3 at 4:59 the next day, 5 a minute later,
// and by the 9th 3 + 7 × 2 = 17 is cut to 10. A start at 3:00 lies before that day's reset, so
// nothing is granted until 5:00. A default start yields the maximum.
INSTANTIATE_TEST_SUITE_P(DamageBattles, TalentPoints,
                         testing::Values(TalentPointCase {kNoon, kNoon, 3}, TalentPointCase {kNoon, DateTime(2024, 3, 2, 4, 59), 3},
                                         TalentPointCase {kNoon, DateTime(2024, 3, 2, 5), 5},
                                         TalentPointCase {kNoon, DateTime(2024, 3, 9), 10},
                                         TalentPointCase {kNight, DateTime(2024, 3, 1, 4, 59), 0},
                                         TalentPointCase {kNight, DateTime(2024, 3, 1, 5), 3}, TalentPointCase {{}, kNoon, 10}));

TEST(Talents, CostTheSumOfTheirLevels) {
    GameSettingContext settings;
    Fill(settings.DamageBattleTalent, {{.Id = 1, .Lv = 1, .CostTP = 5},
                                       {.Id = 1, .Lv = 2, .CostTP = 10},
                                       {.Id = 1, .Lv = 3, .CostTP = 20},
                                       {.Id = 2, .Lv = 1, .CostTP = 5},
                                       {.Id = 2, .Lv = 3, .CostTP = 20}});
    EXPECT_EQ(DamageBattleTalentGroup::GetTalentTotalCostTp(settings, {1, 3}), 35u);
    // Talent 2 has no row for level 2, so the sum stops at the gap and the 5 of level 1 is not
    // added.
    EXPECT_EQ(DamageBattleTalentGroup::GetTalentTotalCostTp(settings, {2, 3}), 20u);
    // A missing top level gives 0, not the 35 of the levels below it.
    EXPECT_EQ(DamageBattleTalentGroup::GetTalentTotalCostTp(settings, {1, 4}), 0u);
}

TEST(Rankings, EachBandRewardsThePlacesUpToTheNext) {
    GameSettingContext settings;
    Fill(settings.DamageBattleMDRKReward, {{{1, 3}}, {{1, 1}}, {{1, 51}}, {{1, 2}}, {{1, 11}}});
    DamageBattleMDRKRewardGroup rewards;
    rewards.SetGroup(settings);
    for (auto [place, band] :
         std::initializer_list<std::pair<int, int>> {{0, 0}, {1, 1}, {2, 2}, {10, 3}, {11, 11}, {50, 11}, {51, 51}, {500, 51}}) {
        // The row with the highest Ranking not above the place wins: 10 falls into band 3, since
        // the next band starts at 11. Place 0 has no row, hence the null check.
        auto row = rewards.GetReward(1, place);
        EXPECT_EQ(row ? row->Ranking : 0, band) << place;
    }
    std::string bands;
    for (const auto& band : rewards.GetReward(1)) bands += Format("{0}-{1} ", band.Ranking, band.Next);
    // The list runs from the last band to the first, and Next is the place where the following
    // band starts, or 0 if none follows.
    EXPECT_EQ(bands, "51-0 11-51 3-11 2-3 1-2 ");
}

}  // namespace
