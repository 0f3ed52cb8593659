#include "engine/platform/Platform.h"
#include "protocol/Account.h"
#include "protocol/Gifts.h"
#include "protocol/GuildWars.h"
#include "protocol/Guilds.h"
#include "protocol/Teams.h"
#include "rules/battle/BattleModel.h"
#include "rules/guilds/GuildWarRows.h"
#include "server/Wording.h"
#include "server/people/Guilds.h"
#include "server/people/Habits.h"
#include "server/rules/Battle.h"
#include "server/rules/Guild.h"
#include "server/rules/Login.h"
#include "server/rules/WarHits.h"
#include "settings/SettingLoader.h"
#include "tests/rules/Tables.h"
#include "tests/server/Asking.h"

#include <gtest/gtest.h>

namespace server {
namespace {

constexpr int64_t kForOneBoss = 2;  // gifts

struct WarRules : testing::Test, Asking<Sample::Late> {
    Ref<GuildWarClient> Load() { return Ask(C2M_LoadGuildWar())->Data->Wars.First(); }
    Array<Guid> Heroes(int32_t count) {
        Array<Guid> ids;
        for (int32_t i = 0; i < count; ++i) ids.Add(Server.Player().Heroes()[i]->UniqueId);
        return ids;
    }
    /// A hit of the player on the boss that stands now.
    void Hit(int64_t damage) {
        const Ref<GuildWarClient> war = Load();
        Server.Change([&](Player& player) {
            player.Kept<OwnWar>().Hits.Add(New<GuildWarBossDmgData>({.GuildId = war->SelfScore->GuildId,
                                                                     .SerialNo = war->Bosses.Last()->SerialNo,
                                                                     .AccountId = player.Id(),
                                                                     .Dmg = damage,
                                                                     .DmgTime = player.Now}));
        });
    }
    int64_t GiftsFor(std::string_view caption) {
        return std::ranges::count(Server.Player().Get<M2C_LoadGiftBoxs>()->Datas, CaptionToken(caption), &GiftBoxData::Comment);
    }
};

int64_t GiftsForTheGuildsRank(Player& player, std::optional<GiftBoxType> type = {}) {
    return std::ranges::count_if(player.Get<M2C_LoadGiftBoxs>()->Datas, [&](const Ref<GiftBoxData>& gift) {
        return gift->Comment.Contains("GuildWarRankingReward") && gift->BoxType == type.value_or(gift->BoxType);
    });
}

TEST_F(WarRules, AHitBringsItsDamageTimesTheScaleOfTheBoss) {
    Server.Advance(TimeSpan::Days(2));  // to the last boss, with the scale 1.8
    Hit(1000);
    EXPECT_EQ(Find(Load()->PlayerScores, &GuildWarPlayerScoreClient::AccountId, Server.Player().Id())->Score, 1800);
}

/// What burns loses a share of its HP, which was many times more than all hits together.
TEST_F(WarRules, TheSameTeamDoesAboutAsMuchDamageEachTime) {
    Player& player = Server.Player();
    const auto team = MakeHeroWave(player, player.Get<M2C_LoadTeam>()->Teams.First()->Members);
    for (Row<GuildWarBossSetting> boss : player.Tables.GuildWarBosses) {
        std::vector<int64_t> damages;
        for (int32_t seed = 1; seed <= 10; ++seed) {
            auto battle = New<CreateBattleData>({.Seed = seed, .Parameter1 = boss->StageId, .HeroWaves = {team}});
            battle->MonsterWaves = MonsterWave::GenerateMonsterWave(player.Tables, player.Tables.Stage.Find(boss->StageId)->MonsterGroup);
            BattleModel model(player.Tables, battle);
            model.SimulateBattle();
            damages.push_back(DamageToBoss(model));
        }
        const auto [least, most] = std::ranges::minmax(damages);
        EXPECT_LT(most, 2 * least) << boss->Name;
    }
}

TEST_F(WarRules, WhatTheLastWarStillOwesComesByMail) {
    const Ref<GuildWarClient> war = Load();
    C2M_GuildWarExploreStart start;
    start.WarId = war->Id;
    start.SerialNo = start.ExploreId = start.ReservationsAmount = 1;
    start.HeroIds = Heroes(2);
    ASSERT_EQ(Ask(start)->Result, ExploreProtocolResultType::Success);
    Hit(1);
    Server.Advance(TimeSpan::Days(7));
    EXPECT_TRUE(Load()->SelfExplores.IsEmpty());
    EXPECT_GT(GiftsFor("War.GiftFound"), 0);
    EXPECT_GT(GiftsFor("War.GiftPart"), 0);  // the boss fell when the player was away
    constexpr uint32_t kDefeatBosses = 1102;
    EXPECT_EQ(Server.Player().Quest(*SampleTables().Quest.Find(kDefeatBosses))->FinCount, 1);
    const int64_t found = GiftsFor("War.GiftFound");
    Server.Advance(TimeSpan::Days(7));
    Load();
    EXPECT_EQ(GiftsFor("War.GiftFound"), found);
}

TEST_F(WarRules, WhatAMemberDidStaysWhenTheyAreSentAway) {
    Server.Advance(TimeSpan::Days(2));
    const Ref<GuildWarClient> before = Load();
    const Guid who = PersonId(5);
    ASSERT_GT(Find(before->PlayerScores, &GuildWarPlayerScoreClient::AccountId, who)->Dmg, 0);
    auto expectSame = [&](std::string_view when) {
        const Ref<GuildWarClient> war = Load();
        ASSERT_EQ(war->Bosses.Count(), before->Bosses.Count()) << when;
        EXPECT_EQ(war->Bosses.Last()->Hp, before->Bosses.Last()->Hp) << when;
        EXPECT_EQ(war->Bosses.First()->Res, before->Bosses.First()->Res) << when;
        EXPECT_EQ(war->SelfScore->Score, before->SelfScore->Score) << when;
        EXPECT_FALSE(Find(war->PlayerScores, &GuildWarPlayerScoreClient::AccountId, who)) << when;
    };
    ASSERT_EQ(Ask(C2M_KickGuild {.AccountId = who})->Result, M2C_KickGuild::ResultType::Success);
    expectSame("sent away");
    ASSERT_EQ(Ask(C2M_InviteGuild {.AccountId = who})->Result, M2C_InviteGuild::ResultType::Success);
    ASSERT_EQ(Ask(C2M_InviteCancelGuild {.AccountId = who})->Result, M2C_InviteCancelGuild::ResultType::Success);
    expectSame("invited in vain");
}

TEST_F(WarRules, WhoeverLeavesIsPaidForTheBossesOfTheGuild) {
    Hit(1);
    Server.Advance(TimeSpan::Days(1));  // the boss falls
    ASSERT_EQ(Ask(C2M_LeaveGuild())->Result, M2C_LeaveGuild::ResultType::Success);
    Server.Advance(TimeSpan::Days(7));
    Ask(C2M_ClientLogin {.ProtocolHash = GameServer::ProtocolHash()});
    EXPECT_EQ(GiftsFor("War.GiftPart"), kForOneBoss);
}

TEST_F(WarRules, WhoeverComesBackFromAnotherGuildHasTheirHitsAndIsNotPaidTwice) {
    Hit(1);
    Server.Advance(TimeSpan::Days(1));
    for (const uint32_t guild : {1, 0}) {
        Server.Change([&](Player& player) { EnterGuild(player, GuildId(guild)); });
        const Ref<GuildWarClient> war = Load();
        EXPECT_EQ(Find(war->PlayerScores, &GuildWarPlayerScoreClient::AccountId, Server.Player().Id())->Dmg, guild == 0 ? 1 : 0);
        EXPECT_EQ(GiftsFor("War.GiftPart"), kForOneBoss);
    }
}

TEST_F(WarRules, TheGuildsRankAndThePlayersTitlesArePaidAtTheEnd) {
    constexpr uint32_t kQuartermaster = 3;
    const int32_t rank = Ask(C2M_OpenWndLoadGuild())->Data->ThisRank;
    ASSERT_GT(rank, 0);
    Server.Change([](Player& player) { player.Kept<OwnWar>().Score->TotalGetRes = 1'000'000; });
    for (const int64_t prizes : {0, 2, 2}) {
        EXPECT_EQ(GiftsFor("War.GiftTitle"), prizes);
        EXPECT_EQ(bool(Find(Server.Player().Get<M2C_LoadDesignation>()->Datas, &DesignationData::SettingId, kQuartermaster)), prizes > 0);
        Server.Advance(TimeSpan::Days(7));
        Load();
    }
    EXPECT_GT(GiftsForTheGuildsRank(Server.Player()), 1);
    EXPECT_EQ(GiftsForTheGuildsRank(Server.Player(), GiftBoxType::Quest), 1) << "the first waits in the mail";
}

TEST(War, ANewMemberWhoNeverOpensItIsPaidForTheGuildsRank) {
    Asking<Sample::Mid> member;
    member.Server.Change([](Player& player) { EnterGuild(player, GuildId(0)); });
    for (int64_t days : {1, 7}) {
        EXPECT_EQ(GiftsForTheGuildsRank(member.Server.Player()), 0);
        member.Server.Advance(TimeSpan::Days(days));
        member.Ask(C2M_ClientLogin {.ProtocolHash = GameServer::ProtocolHash()});
    }
    EXPECT_GT(GiftsForTheGuildsRank(member.Server.Player()), 0);
}

TEST(War, TheGuildsRankIsPaidOnlyWhenItWasHeld) {
    GameSettingContext tables;
    SettingLoader::LoadGameSetting(tables, engine::Platform::ProgramData() + "/Resources/setting/tw", {});
    Player player(MakeSample(Sample::Late, kSampleTime), tables, kSampleTime);
    const DateTime start = PeriodStart(player, Period::Weekly);
    const std::pair<Array<GuildWarSetting>, bool> cases[] {
        {{}, false},
        {{{.Id = 1, .Open = false}}, false},
        {{{.Id = 1, .Open = true, .EndTime = start}}, false},
        {{{.Id = 1, .Open = true, .StartTime = start.AddDays(1)}}, true},
    };
    for (const auto& [wars, isPaid] : cases) {
        Fill(tables.GuildWars, wars);
        Player member(MakeSample(Sample::Late, kSampleTime), tables, kSampleTime.AddDays(8));
        Arrive(member);
        EXPECT_EQ(GiftsForTheGuildsRank(member) > 0, isPaid);
        EXPECT_TRUE(LoadGuild(member)->HaveGuild);
    }
    Fill(tables.GuildWars, {{.Id = 1, .Open = false}});
    Player fighter(MakeSample(Sample::Late, kSampleTime), tables, kSampleTime.AddDays(8));
    fighter.Kept<OwnWar>().Hits.Add(New<GuildWarBossDmgData>({.SerialNo = 1, .DmgTime = kSampleTime}));
    Arrive(fighter);
    EXPECT_GT(GiftsForTheGuildsRank(fighter), 0) << "closed only after the war";
}

TEST_F(WarRules, SkillsTakeWhatTwoVisitsADayFind) {
    constexpr uint32_t kLastBoss = 5;  // always stands, so nobody explores there
    uint32_t found = 0;
    for (Row<GuildWarExploreSetting> explore : SampleTables().GuildWarExplores) {
        if (explore->Group != kLastBoss) found += explore->GetRes;
    }
    EXPECT_LE(2 * found, Server.Player().Parameter(ParameterDefine::GuildWarMaxUseResOneDay));
}

}  // namespace
}  // namespace server
