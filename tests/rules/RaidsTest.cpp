/*
 * Checks what an attack on a raid costs a player and whether a raid passes a player's filter. Both
 * tests share a fixture with one hard boss and the parameters for free attacks. Times are counted
 * back from a fixed moment, so the results don't depend on the clock.
 */
#include "rules/raids/RaidProcess.h"
#include "rules/raids/RaidRows.h"
#include "settings/GameSettingContext.h"
#include "settings/ParameterSetting.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace game {
namespace {

struct Raids : testing::Test {
    GameSettingContext Tables;
    const Guid Finder = Guid::NewGuid(), Helper = Guid::NewGuid();
    const DateTime Now {2026, 6, 10, 12};

    Raids() {
        Fill(Tables.RaidBoss, {{.Id = 1, .ArriveId = 11, .Difficulty = RaidBossDifficulty::hard, .CostBP = 2}});
        // The boss has the arrive id of the first parameter, which ties it to the free attacks and
        // to the first area of the filter. There is no row for a second area.
        Fill(Tables.Parameter, {{.Id = ParameterDefine::PermanentRaidFreeBPSwitch, .Value = 1},
                                {.Id = ParameterDefine::PermanentRaidFreeBPWaitSec, .Value = 600},
                                {.Id = ParameterDefine::PermanentRaidArriveId_1, .Value = 11}});
    }
};

}  // namespace

TEST_F(Raids, TheFinderAttacksForFreeAtFirstAndAfterARest) {
    const struct {
        const char* Case;
        Guid Player;
        int32_t Attacks;
        int64_t SecondsAgo;
        // The cost in BP, followed by the time until the next free attack, which is zero when left
        // out.
        RaidCost Expected;
    } cases[] {
        {"a helper", Helper, 1, 5, {2}},
        {"the second attack", Finder, 1, 5, {0}},
        {"a later one", Finder, 2, 400, {2, TimeSpan::Seconds(200)}},
        {"after a rest", Finder, 2, 601, {0}},
        {"without an entry", Finder, 0, 0, {2}},
    };
    for (const auto& [name, player, attacks, ago, expected] : cases) {
        RaidClient raid;
        raid.AccountId = Finder;
        raid.SettingId = 1;
        raid.Dmgs = Empty;
        // With 0 attacks the list stays empty, which is how a finder without an entry is made.
        if (attacks > 0)
            raid.Dmgs.Add(New<RaidDmgData>({.AccountId = player, .AtkCount = attacks, .LastDmgUpdateTime = Now - TimeSpan::Seconds(ago)}));
        EXPECT_EQ(RaidProcess::CostOf(Tables, raid, player, Now), expected) << name;
    }
}

TEST_F(Raids, ARaidHasToFitEachGroupOfTheFilter) {
    using Help = RaidFilterHelpType;
    using Area = RaidFilterParameterType;
    using Difficulty = RaidFilterDifficultType;
    const RaidData listed {.SettingId = 1, .GuildHelp = true}, unknown {.SettingId = 9, .GuildHelp = true};
    auto fits = [&](const RaidData& raid, Array<Help> helps, Array<Area> areas, Array<Difficulty> difficulties) {
        return RaidProcess::IsWanted(Tables, raid, helps, areas, difficulties);
    };
    // One match is enough within a group, but all three groups have to match. World with Guild
    // therefore fits a raid that asked its guild, while World alone does not.
    EXPECT_TRUE(fits(listed, {Help::All}, {Area::All}, {Difficulty::All}));
    EXPECT_TRUE(fits(listed, {Help::World, Help::Guild}, {Area::ParameterId1}, {Difficulty::Hard}));
    EXPECT_FALSE(fits(listed, {Help::World}, {Area::All}, {Difficulty::All}));
    EXPECT_FALSE(fits(listed, {Help::All}, {Area::ParameterId2}, {Difficulty::All}));
    EXPECT_FALSE(fits(listed, {Help::All}, {Area::All}, {Difficulty::Normal, Difficulty::Nightmare}));
    // Boss 9 is not in the table, so its area and difficulty are unknown. It passes when the
    // filter asks for all and fails as soon as a certain difficulty is wanted.
    EXPECT_TRUE(fits(unknown, {Help::All}, {Area::All}, {Difficulty::All}));
    EXPECT_FALSE(fits(unknown, {Help::All}, {Area::All}, {Difficulty::Hard}));
}

}  // namespace game
