/*
 * Checks the guild rules against small tables filled by hand: the texts for guild settings, the
 * attacks earned with stamina, the choice of the war boss and the levels of a war skill. Each test
 * builds its own settings, so they do not depend on one another.
 */
#include "rules/guilds/GuildProcess.h"
#include "rules/guilds/GuildWarRows.h"
#include "settings/StringSetting.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

TEST(Guilds, ShowTheirSettings) {
    GameSettingContext settings;
    Fill(settings.String, {{{.id = 14001, .text = "open to all"}}, {{.id = 14002, .text = "from level {0}"}}});
    EXPECT_EQ(GuildProcess::GetGuildLevelLimitString(settings, GuildLevelLimitStepType::None), "open to all");
    EXPECT_EQ(GuildProcess::GetGuildLevelLimitString(settings, GuildLevelLimitStepType::Setp4), "from level 80");
    // A value outside the enumeration falls back to the text without a limit.
    EXPECT_EQ(GuildProcess::GetGuildLevelLimitString(settings, GuildLevelLimitStepType(5)), "open to all");
    EXPECT_EQ(GuildProcess::GetGuildJoinConditionStringId(GuildJoinConditionType::Free), 14011u);
    EXPECT_EQ(GuildProcess::GetGuildJoinConditionStringId(GuildJoinConditionType::Invite), 14012u);
    EXPECT_EQ(GuildProcess::GetGuildAtmosphereStringId(GuildAtmosphereType::Best), 14008u);
    EXPECT_EQ(GuildProcess::GetGuildAtmosphereStringId(GuildAtmosphereType(3)), 0u);
}

TEST(GuildWar, GrantsAttacksForStamina) {
    GameSettingContext settings;
    // Without parameters there are no attacks, and no division by a missing cost.
    EXPECT_EQ(GuildProcess::GetWarTimesMax(settings, 95), 0);
    Fill(settings.Parameter,
         {{.Id = ParameterDefine::GuildWarTimesMax, .Value = 5}, {.Id = ParameterDefine::GuildWarCostAPToTimes, .Value = 30}});
    // 95 / 30 gives 3 whole attacks, while 400 / 30 would be 13 and is capped at 5.
    EXPECT_EQ(GuildProcess::GetWarTimesMax(settings, 95), 3);
    EXPECT_EQ(GuildProcess::GetWarTimesMax(settings, 400), 5);
    // The quotient is 65536, which would turn into 0 in 16 bits, so the cap has to come before any
    // narrowing.
    EXPECT_EQ(GuildProcess::GetWarTimesMax(settings, 30 * 65536), 5);
}

TEST(GuildWar, RepeatsItsLastBossWithoutEnd) {
    GameSettingContext settings;
    const Array<uint32_t> slots(5);
    auto boss = [&](uint32_t serialNo) {
        return GuildWarBossSetting {
            .Id = 7, .SerialNo = serialNo, .NormalItemId = slots, .NormalItemNum = slots, .KillItemId = slots, .KillItemNum = slots};
    };
    // Out of order on purpose of the lookup: the last boss is the one with the highest number, 4,
    // and not the last row.
    Fill(settings.GuildWarBosses, {boss(1), boss(4), boss(2)});
    GuildWarBossGroup bosses;
    bosses.SetGroup(settings);
    EXPECT_EQ(bosses.GetBossIndex(7, 9), (GuildWarBossIndex {7, 4}));
    EXPECT_EQ(bosses.GetBossIndex(7, 2), (GuildWarBossIndex {7, 2}));
    // An unknown group gives the index back unchanged.
    EXPECT_EQ(bosses.GetBossIndex(8, 9), (GuildWarBossIndex {8, 9}));
}

TEST(GuildWar, RaisesASkillAsFarAsItsLevelsGo) {
    const GuildWarSkillSetting skill {.LvExps = {100, 200, 0, 300}};
    int64_t exp = 0;
    // Levels count up to the first 0, yet the lookup by level still finds the 300 behind it.
    EXPECT_EQ(skill.GetMaxLv(), 2u);
    EXPECT_FALSE(skill.TryGetNextExp(2, exp));
    EXPECT_TRUE(skill.TryGetNextExp(3, exp));
    EXPECT_EQ(exp, 300);
    EXPECT_FALSE(skill.TryGetNextExp(4, exp));
}

}  // namespace
