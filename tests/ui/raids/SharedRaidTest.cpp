#include "protocol/Battles.h"
#include "protocol/Guilds.h"
#include "protocol/Login.h"
#include "protocol/Raids.h"
#include "rules/raids/RaidRows.h"
#include "server/Publisher.h"
#include "server/people/Guilds.h"
#include "server/rules/RaidState.h"
#include "state/managers/RaidManager.h"
#include "tests/ui/battle/EndingClient.h"
#include "ui/battle/ends/BattleRaidInfo.h"
#include "ui/raids/RaidBossBattleReportWnd.h"
#include "ui/raids/RaidRescueWnd.h"

using namespace game;

// Raids as the server plays them: the others come, hit the boss, and bring it down.

namespace {

struct SharedRaid : EndingClient {
    static constexpr uint32_t kBoss = 5;
    Guid RaidId;

    SharedRaid() {
        Server.Change([](server::Player& player) {
            auto team = New<RaidTeamData>({.Team = player.Tables.RaidBoss.Find(kBoss)->ArriveId});
            for (uint8_t place = 1; place <= 5; ++place)
                team->Members.Add(New<RaidTeamMemberData>({.Wave = 1, .Position = place, .HeroId = player.Heroes()[place - 1]->UniqueId}));
            player.Get<M2C_LoadRaid>()->TeamDatas = {team};
        });
        Settle();
    }
    Ref<M2C_CreateRaid> StartRaid(bool callsAll = true, uint32_t boss = kBoss) {
        const auto reply = Server.Ask(New<C2M_CreateRaid>({.settingId = boss, .worldHelp = callsAll}));
        if (reply->raid) RaidId = reply->raid->Id;
        return reply;
    }
    void PassMinutes(int minutes) {
        Server.Advance(TimeSpan::Minutes(minutes));
        Settle();
    }
    void Fight(const Ref<M2C_CreateRaid>& found) { Begin({.Data = found->battleData, .BeginReply = found}); }
    /// The raid that was started last, while its reward can be claimed; else null.
    Ref<RaidClient> Unclaimed() {
        const auto list = Server.Ask(New<C2M_GetRaidList>({.RaidBossSettingIds = {kBoss}, .NotGetReward = true}));
        const auto found = std::ranges::find(list->raids, RaidId, [](const auto& raid) { return raid->Id; });
        return found == list->raids.end() ? nullptr : *found;
    }
};

}  // namespace

TEST_F(SharedRaid, TheScreenKeepsUpWithTheOthers) {
    const auto found = StartRaid();
    Fight(found);
    const int64_t start = Wnd->Model().GetBoss()->HP();
    EXPECT_TRUE(PassUntil([&] { return Wnd->Model().BossOtherDmg > 0; }, 120));
    EXPECT_EQ(Wnd->Model().GetBoss()->HP(), start - Wnd->Model().BossOtherDmg);
    EXPECT_NE(TextOf<BattleRaidInfo>("_playerNum"), "1");
}

TEST_F(SharedRaid, TheEndReachesWhoeverFights) {
    Fight(StartRaid());
    PassMinutes(50);
    ASSERT_TRUE(PassUntil([&] { return bool(Shown<RaidBossBattleReportWnd>()); }, 20));
    PressBack();
    EXPECT_TRUE(Sees("Finder"));
    EXPECT_FALSE(Unclaimed());
    EXPECT_TRUE(Service<RaidManager>().RaidBossIsPass(kBoss));
    Press("OK");
    EXPECT_TRUE(HasLeft());
}

TEST_F(SharedRaid, TheClientCanCloseWhileTheReportIsOpen) {
    Fight(StartRaid());
    PassMinutes(50);
    ASSERT_TRUE(PassUntil([&] { return bool(Shown<RaidBossBattleReportWnd>()); }, 20));
    World::Clear();
    EXPECT_EQ(Exits, 0);
}

TEST_F(SharedRaid, WhoeverReadsTheReportClaimsTheRewardLater) {
    PlayerPrefsManager::AutoBattle.Set(true);
    Fight(StartRaid());
    PlayToEnd(*this, Wnd);
    ASSERT_TRUE(PassUntil([&] { return bool(Shown<RaidBossBattleReportWnd>()); }, 20));
    ASSERT_TRUE(Sees("still stands"));
    EXPECT_FALSE(Unclaimed());
    PassMinutes(50);
    Pass(2);
    EXPECT_TRUE(Sees("still stands"));
    EXPECT_TRUE(Unclaimed());
    Press("OK");
    EXPECT_TRUE(HasLeft());
}

TEST_F(SharedRaid, WhoeverIsElsewhereClaimsTheRewardLater) {
    StartRaid();
    RaidRescueWnd::Create(RaidRescueWnd::TabType::NotGetReward);
    PassMinutes(50);
    Press("_refreshBtn");
    EXPECT_TRUE(Sees("Gray Rain Whale"));
    StartRaid();
    PassMinutes(24 * 60);  // away
    EXPECT_TRUE(Unclaimed());
    EXPECT_EQ(StartRaid(/*callsAll=*/true, kBoss + 1)->result, M2C_CreateRaid::ResultType::No_Pre)
        << "its reward says that a boss is beaten";
    EXPECT_EQ(Server.Ask(New<C2M_GetRaidReward>({.id = RaidId}))->result, M2C_GetRaidReward::ResultType::Success);
    EXPECT_EQ(Server.Ask(New<C2M_GetRaidReward>({.id = RaidId}))->result, M2C_GetRaidReward::ResultType::AlreadyGet);
    constexpr uint32_t kDefeatBosses = 1102;
    EXPECT_EQ(Server.Player().Quest(*Tables().Quest.Find(kDefeatBosses))->FinCount, 1);
    EXPECT_EQ(StartRaid(/*callsAll=*/true, kBoss + 1)->result, M2C_CreateRaid::ResultType::Success);
}

TEST_F(SharedRaid, ARewardFromLastWeekOutlivesTheNextRaid) {
    StartRaid();
    const Guid lastWeek = RaidId;
    PassMinutes(7 * 24 * 60);
    EXPECT_EQ(StartRaid()->result, M2C_CreateRaid::ResultType::Success);
    EXPECT_EQ(Server.Ask(New<C2M_GetRaidReward>({.id = lastWeek}))->result, M2C_GetRaidReward::ResultType::Success);
}

TEST_F(SharedRaid, WhoeverLeavesClaimsTheRewardEvenIfTheBossFallsAtOnce) {
    const auto exit = [](SharedRaid& test) { test.Server.Ask(New<C2M_ExitBattle>()); };
    const auto startAnew = [](SharedRaid& test) {
        const Text token = test.Server.Player().Kept<server::PublisherUser>().Token;
        test.Server.Ask(New<C2M_ClientLogin>({.ProtocolHash = server::GameServer::ProtocolHash(), .Token = token}));
    };
    for (void (*leave)(SharedRaid&) : {+exit, +startAnew}) {
        StartRaid();
        Server.Advance(TimeSpan::Minutes(1));
        Server.Change([&](server::Player& player) {
            server::OwnRaid& raid = *server::FindRaid(player.Kept<server::OwnRaids>().Raids, RaidId);
            RaidDmgData& attack = *raid.Attacks.Last();
            attack.LastDmgUpdateTime = player.Now;
            attack.Dmg = server::StateOf(player, raid)->Hp - 1;
        });
        leave(*this);
        for (int i = 0; i < 50; ++i) Server.Advance(TimeSpan::Seconds(1));
        EXPECT_TRUE(Unclaimed());
    }
}

TEST_F(SharedRaid, ABossThatTheGuildHasBeatenStaysBeaten) {
    auto enter = [&](const Guid& guild) {
        Server.Change([&](server::Player& player) { server::EnterGuild(player, guild, GuildMemberType::Leader); });
    };
    enter(server::GuildId(0));
    RaidId = Server.Ask(New<C2M_CreateRaid>({.settingId = kBoss, .guildHelp = true}))->raid->Id;
    PassMinutes(50);
    const Ref<RaidClient> beaten = Unclaimed();
    ASSERT_TRUE(beaten);
    for (const Ref<RaidDmgData>& helper : beaten->Dmgs) Server.Ask(New<C2M_KickGuild>({.AccountId = helper->AccountId}));
    EXPECT_TRUE(Unclaimed()) << "the helpers were sent away";
    enter({});
    EXPECT_TRUE(Unclaimed()) << "the player has left";
}

TEST_F(SharedRaid, NobodyComesWithoutACallAndOnlyThreeRaidsRunAtOnce) {
    for (int i = 0; i < 3; ++i) EXPECT_EQ(StartRaid(/*callsAll=*/false)->result, M2C_CreateRaid::ResultType::Success);
    EXPECT_EQ(StartRaid(/*callsAll=*/false)->result, M2C_CreateRaid::ResultType::Create_Limit);
    PassMinutes(30);
    const auto raids = Server.Ask(New<C2M_GetRaidList>({.RaidBossSettingIds = {kBoss}}))->raids;
    const auto own = std::ranges::find(raids, RaidId, [](const auto& raid) { return raid->Id; });
    ASSERT_TRUE(own != raids.end());
    EXPECT_EQ((*own)->Dmgs.Count(), 1u);
    PassMinutes(40);
    EXPECT_EQ(Server.Ask(New<C2M_JoinRaid>({.id = RaidId}))->result, M2C_JoinRaid::ResultType::No_Data);
}
