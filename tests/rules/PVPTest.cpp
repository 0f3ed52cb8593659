/*
 * Checks the PVP rules that PVPProcess applies to table rows: the score for a fight, the rank for
 * a score, the heroes of a bot and the compensation for a run of wins or losses. The tests build
 * their rows by hand, except the streak test, which loads them from XML. Scores and streaks are
 * tested on both sides of their limits, since a value equal to the limit already counts as having
 * reached it.
 */
#include "protocol/records/Heroes.h"
#include "rules/heroes/HeroRows.h"
#include "rules/pvp/PVPProcess.h"
#include "tests/rules/Tables.h"
#include "tests/settings/GameTables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

struct FightCase {
    bool IsWin;
    uint32_t Score, Streak;
    PVPProcess::ScoreAdd Add;
};
class Fights : public testing::TestWithParam<FightCase> {};

TEST_P(Fights, ChangeTheScore) {
    const PVPSetSetting set {.WinDistinguish = 1000,
                             .WinScoreAdd_1 = 30,
                             .WinScoreAdd_2 = 20,
                             .LoseDistinguish = 1000,
                             .LoseScoreAdd_1 = -20,
                             .LoseScoreAdd_2 = -5,
                             .WinningStreakDistinguish = 3,
                             .WinningStreakScoreAdd = 5};
    EXPECT_EQ(PVPProcess::GetAddScore(&set, GetParam().IsWin, GetParam().Score, GetParam().Streak), GetParam().Add);
}

// At 1000 a win is worth 20, and a streak of 3 adds 5 and sets the flag, which makes 25. At 999
// the win is worth 30. Losses go the other way round, with 20 taken at 1000 and only 5 below it,
// and a streak of 3 changes nothing for a loss.
INSTANTIATE_TEST_SUITE_P(PVP, Fights,
                         testing::Values(FightCase {true, 999, 2, {30, false}}, FightCase {true, 1000, 3, {25, true}},
                                         FightCase {false, 999, 3, {-5, false}}, FightCase {false, 1000, 0, {-20, false}}));

TEST(Ladder, HasARankForEveryScore) {
    GameSettingContext settings;
    // The rows are out of order, and the row of set 2 has the lowest score, so a lookup that
    // forgot to sort or to filter by set would fail.
    Fill(settings.PVPScores,
         {{.SetId = 1, .Score = 500}, {.SetId = 1, .Score = 100}, {.SetId = 1, .Score = 1000}, {.SetId = 2, .Score = 7}});
    // The result is used without a null check, so each score asked for must have a rank, even one
    // below the lowest row.
    auto rank = [&](uint32_t score) { return PVPProcess::GetNowScoreSetting(settings, 1, score)->Score; };
    // 50 is below every rank of the set and still gets the lowest one.
    EXPECT_EQ(rank(50), 100u);
    EXPECT_EQ(rank(499), 100u);
    EXPECT_EQ(rank(700), 500u);
    EXPECT_EQ(rank(1000), 1000u);
    EXPECT_EQ(PVPProcess::PVPMinTagScore(1, settings), 100u);
    EXPECT_EQ(PVPProcess::PVPMaxTagScore(1, settings), 1000u);
    EXPECT_EQ(PVPProcess::PVPMaxTagScore(3, settings), 0u);
}

TEST(Bots, FieldFiveHeroesAWave) {
    GameSettingContext settings;
    Fill(settings.Hero, {{.Id = 7, .NormalAtk = 70, .AceSkill = 71}});
    // Wave 2 starts at hero 6, so Hero_8 has index 2 in it. Its id 99 is not in the hero table.
    const PVPBotSetting bot {.Id = 1, .Hero_6_Id = 7, .Hero_6_Lv = 30, .Hero_6_RankLv = 4, .Hero_6_FavorabilityLv = 5, .Hero_8_Id = 99};
    auto heros = PVPProcess::CreateBotRivalHeros(settings, &bot, 2);
    ASSERT_EQ(heros.Count(), 5u);
    // The unknown hero leaves a null in its place, so the heroes after it keep their positions and
    // callers have to check each entry.
    EXPECT_FALSE(heros[2]);
    EXPECT_EQ(heros[0]->HeroId, 7u);
    EXPECT_EQ(heros[0]->Level, 30);
    EXPECT_EQ(heros[0]->RankLevel, 4);
    EXPECT_EQ(heros[0]->FavorabilityLevel, 5);
    // Only the two skills that the hero row names are made, and the columns left at 0 add none.
    ASSERT_EQ(heros[0]->Skills.Count(), 2u);
    EXPECT_EQ(heros[0]->Skills[1]->SkillId, 71u);
    // The skill points to the unique id of this hero and not to its table id 7.
    EXPECT_EQ(heros[0]->Skills[1]->HeroId, heros[0]->UniqueId);
    EXPECT_TRUE(PVPProcess::CreateBotRivalHeros(settings, &bot, 4).IsEmpty());
}

struct StreakCase {
    uint32_t Wins;
    // How many of the win steps have been passed already, in the order of Sort.
    int32_t WinIndex;
    uint32_t Losses;
    int32_t LoseIndex;
    uint32_t DueAt;  // 0 for none
};
class Streaks : public testing::TestWithParam<StreakCase> {};

TEST_P(Streaks, AreCompensatedInTheirOrder) {
    // The second win step stands before the first in the file, so the order has to come from Sort.
    auto settings = LoadTables({{"pvp_overweight.xml",
                                 "<pvp_overweight TypeId='當日勝場數' SetId='1' Sort='2' TypeNum='5'/>"
                                 "<pvp_overweight TypeId='當日勝場數' SetId='1' Sort='1' TypeNum='3'/>"
                                 "<pvp_overweight TypeId='當日敗場數' SetId='1' Sort='1' TypeNum='2'/>"}});
    const DateTime today(2024, 3, 1, 12), tomorrow(2024, 3, 2, 12);
    const PVPPlayerData player {.SetId = 1,
                                .OverweightWinCount = GetParam().Wins,
                                .OverweightWinCountIndex = GetParam().WinIndex,
                                .OverweightLoseCount = GetParam().Losses,
                                .OverweightLoseCountIndex = GetParam().LoseIndex,
                                .OverweightUpdateTime = today};
    auto due = [&](DateTime now) {
        Row<PVPOverweightSetting> row = PVPProcess::GetOverweightXml(*settings, now, TimeSpan::Hours(4), player);
        return row ? row->TypeNum : 0;
    };
    EXPECT_EQ(due(today), GetParam().DueAt);
    // The counts belong to the day of their last update, so by noon of the next day, after the
    // 4:00 reset, nothing is due.
    EXPECT_EQ(due(tomorrow), 0u);
}

// With 3 wins and 2 losses both kinds are due, and the wins go first. With 4 wins and index 1 the
// next step is 5, so nothing is due. Once both win steps are passed the losses get their turn, and
// a negative index gives nothing at all.
INSTANTIATE_TEST_SUITE_P(PVP, Streaks,
                         testing::Values(StreakCase {3, 0, 2, 0, 3}, StreakCase {4, 1, 0, 0, 0}, StreakCase {5, 1, 0, 0, 5},
                                         StreakCase {9, 2, 2, 0, 2}, StreakCase {9, 2, 9, 1, 0}, StreakCase {9, -1, 9, -1, 0}));

}  // namespace
