#include "core/GData.h"
#include "core/MissedNews.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Banners.h"
#include "protocol/Raids.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/raids/RaidRows.h"
#include "rules/stages/StageRows.h"
#include "server/GameServer.h"
#include "state/managers/BannerManager.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/RaidManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/raids/RaidSamples.h"
#include "ui/raids/CheckBpWnd.h"
#include "ui/raids/PermanentRaidRewardWnd.h"
#include "ui/raids/PermanentRaidWnd.h"
#include "ui/raids/RaidBossBattleReportWnd.h"
#include "ui/raids/RaidRescueFilterWnd.h"
#include "ui/raids/RaidRescuePlayerWnd.h"
#include "ui/raids/RaidRescueWnd.h"
#include "ui/raids/RaidWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/team/HPEditTeamWnd.h"

using namespace game;

namespace {

struct RaidScreens : HomeClient {
    void OpenRaid(uint32_t bossId) {
        const Row<RaidBossSetting> boss = Tables().RaidBoss.Find(bossId);
        RaidWnd::Create(Tables().Arrive.Find(boss->ArriveId), boss);
        Settle();
    }
    void Fight() {
        Press("Fight");
        Press("Suggest");
        Press("Save");
        Press("Fight");
    }
};

}  // namespace

TEST_F(RaidScreens, ABossIsLockedByTheFirstThingThatIsMissing) {
    Service<RaidManager>().UpdateData({New<RaidContributionData>({.SettingId = 11, .PassBossIds = {5}})});
    const struct {
        const char* Case;
        RaidBossSetting Boss;
        Text Expected;
    } cases[] {
        {"open", {}, ""},
        {"an earlier boss, before the power", {.PreId = 6, .PreBattlePower = INT64_MAX}, "Finish “Gray Rain Whale · Hard” first"},
        {"a boss that was beaten", {.PreId = 5}, ""},
        {"a stage", {.PreStageId = 30308}, FormatString(21085, Tables().Stage.Find(30308)->Name)},
        {"the power", {.PreBattlePower = INT64_MAX}, FormatString(21157, INT64_MAX)},
    };
    for (const auto& [name, boss, expected] : cases) EXPECT_EQ(RaidWnd::LockOf(boss), expected) << name;
}

TEST_F(RaidScreens, ABossIsChosenUnlessItIsLocked) {
    Service<RaidManager>().UpdateData({New<RaidContributionData>({.SettingId = 11, .PassBossIds = {5}})});
    OpenRaid(5);
    Press(CellOf<RaidWnd>("_difficultScroller", 2));
    EXPECT_EQ(PlayerPrefsManager::GetRaidWndBeforeSelectBoss(11), 5);
    EXPECT_TRUE(Sees("Finish “Gray Rain Whale · Hard” first"));
    PressBack();
    EXPECT_TRUE(Shown<PermanentRaidWnd>());
    PressBack();
    EXPECT_TRUE(Shown<StageAreaWnd>());
}

TEST_F(RaidScreens, WhoIsCalledIsRememberedAndSent) {
    Server.Reply<C2M_CreateRaid>({.result = M2C_CreateRaid::ResultType::No_Pre_Stage});
    OpenRaid(5);
    EXPECT_FALSE(Sees("Nobody will hear"));
    Press("_guildHelpBtn");
    Press("_worldHelpBtn");
    EXPECT_TRUE(Sees("Nobody will hear"));
    Press("_worldHelpBtn");
    Fight();
    const auto sent = Server.Last<C2M_CreateRaid>();
    EXPECT_EQ(std::tuple(sent->settingId, sent->friendHelp, sent->guildHelp, sent->worldHelp), std::tuple(5u, false, false, true));
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(21095));
}

TEST_F(RaidScreens, AClosedAreaNamesItsFirstTwoDays) {
    using enum ArriveOpenCycle;
    const std::pair<Array<ArriveOpenCycle>, Text> cases[] {
        {{}, GetString(21147)}, {{星期四}, "Opens Thursday"}, {{無限制, 星期一, 星期日, 星期三}, "Opens Monday and Sunday"}};
    for (const auto& [days, expected] : cases) EXPECT_EQ(PermanentRaidBtn::LockText(days), expected);
    PermanentRaidWnd::Create();
    EXPECT_TRUE(Sees("Opens Monday and Thursday"));
    Press("PermanentRaidWnd/_lockArea");  // it is Wednesday
    EXPECT_FALSE(Shown<RaidWnd>());
    PlayerPrefsManager::SetRaidWndBeforeSelectBoss(12, 10);
    Press("West Coast");
    EXPECT_EQ(PlayerPrefsManager::GetRaidWndBeforeSelectBoss(12), 10);
    EXPECT_TRUE(Shown<RaidWnd>());
}

TEST_F(RaidScreens, AreasShareTheRowOfAScore) {
    std::map<uint32_t, PermanentRewardData> rewards;
    Service<RaidManager>().UpdateData({New<RaidContributionData>({.SettingId = 12, .Contribution = 1000})});
    PermanentRewardData::SetArriveScoreReward(rewards, 1, 11);
    PermanentRewardData::SetArriveScoreReward(rewards, 2, 12);
    const PermanentRewardData& first = rewards.begin()->second;
    EXPECT_EQ(std::tuple(first.Score, first.Areas.at(1).IsClear, first.Areas.at(2).IsClear, first.Areas.count(3)),
              std::tuple(1000u, false, true, 0u));
}

TEST_F(RaidScreens, BPComesBackPointByPoint) {
    const DateTime now(2026, 6, 10, 4);
    const struct {
        int64_t MinutesToFull;
        int32_t Extra;
        BpFacts Expected;
    } cases[] {{300, 0, {3, 6, TimeSpan::Minutes(60)}}, {240, 0, {4, 6, TimeSpan()}}, {-5, 2, {8, 6, {}}}, {6000, 0, {0, 6, TimeSpan()}}};
    for (const auto& [minutes, extra, expected] : cases) {
        Service<FatigueManager>().UpdateData(
            New<FatigueData>({.BPFullTime = now.AddMinutes(static_cast<double>(minutes)), .ExtraBP = extra}));
        EXPECT_EQ(BpFacts::At(now), expected) << minutes;
    }
    Service<FatigueManager>().UpdateData(New<FatigueData>({.BPFullTime = GData::ServerTime().AddMinutes(3)}));
    CheckBpWnd::Create();
    EXPECT_TRUE(TextOf<CheckBpWnd>("_info").Contains("00:0"));
}

// The calls for help.

TEST_F(RaidScreens, EachListIsAskedForWhenItIsFirstLookedAt) {
    auto older = SampleRaid(*this, 3, false), newer = SampleRaid(*this, 5, false);
    older->SettingId = newer->SettingId = 5;
    older->StartTime = newer->StartTime - TimeSpan::Minutes(5);
    Server.Reply<C2M_GetRaidList>({.raids = {older, newer}, .NotGetRewardCount = 1});
    RaidRescueWnd::Create();
    Settle();
    EXPECT_EQ(Server.Last<C2M_GetRaidList>()->RaidBossSettingIds, RaidManager::GetPermanentRaidBossIds());
    EXPECT_EQ(TextOf(CellOf<RaidRescueWnd>("_helpScroller", 0), "_playerNum"), "5/30");
    Press("_sortBtn");
    EXPECT_EQ(TextOf(CellOf<RaidRescueWnd>("_helpScroller", 0), "_playerNum"), "3/30");

    Server.TakeRequests();
    Press("Rewards");
    EXPECT_TRUE(Server.Last<C2M_GetRaidList>()->NotGetReward);
    Press("Areas");
    Press("Rewards");
    EXPECT_EQ(Server.TakeRequests().Count(), 1u);
    Press("_refreshBtn");
    EXPECT_EQ(Server.TakeRequests().Count(), 1u);

    // After a look at the events, the rewards are those of the events' raids.
    Press("Events");
    Press("Rewards");
    EXPECT_TRUE(Server.Last<C2M_GetRaidList>()->NotGetReward);
    EXPECT_EQ(Server.Last<C2M_GetRaidList>()->RaidBossSettingIds, Service<BannerManager>().GetActivityRaidBossIds());
}

TEST_F(RaidScreens, AnEventWithoutRaidsListsNothing) {
    Server.Change([](server::Player& player) { player.Get<M2C_LoadBanner>()->ActivityListDatas.Clear(); });
    Settle();
    RaidRescueWnd::Create();
    Settle();
    Server.TakeRequests();
    Press("Events");
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
    EXPECT_TRUE(Sees("Nothing here"));
    Press("Rewards");
    EXPECT_FALSE(Sees("Nothing here")) << "the areas have left one";
}

TEST_F(RaidScreens, ARewardIsClaimedOnce) {
    RaidRescueWnd::Create(RaidRescueWnd::TabType::NotGetReward);
    auto past = [&] { return Widget<RaidRescueWnd>("_gotRewardScroller")->Get<ScrollList>()->CellCount(); };
    Press("History");
    const int before = past();
    Press("Rewards");
    Press(CellOf<RaidRescueWnd>("_notGetRewardScroller", 0));
    ASSERT_TRUE(Shown<RaidBossBattleReportWnd>());
    PressBack();
    Pass(3);
    PressBack();
    EXPECT_TRUE(Sees("Nothing here"));
    EXPECT_FALSE(CanPress("Filter") || CanPress("Newest"));  // they are for calls
    Press("History");
    EXPECT_EQ(past(), before + 1);
    Press(CellOf<RaidRescueWnd>("_gotRewardScroller", 0));
    EXPECT_TRUE(Shown<RaidRescuePlayerWnd>());
}

TEST_F(RaidScreens, ABossThatHasFallenMeanwhileLeavesTheList) {
    RaidRescueWnd::Create();
    Press(CellOf<RaidRescueWnd>("_helpScroller", 0));
    Press("Suggest");
    Press("Save");
    Server.Reply<C2M_JoinRaid>({.result = M2C_JoinRaid::ResultType::No_Hp});
    Server.Reply<C2M_GetRaidList>({});
    Press("Fight");
    EXPECT_TRUE(Sees(GetString(21102)));
    Press("OK");
    EXPECT_TRUE(Sees("Nothing here"));
}

TEST_F(RaidScreens, WithoutBPTheRefillOpens) {
    Server.Change([](server::Player& player) { player.SetBP(0); });
    Settle();
    RaidRescueWnd::Create();
    Press(CellOf<RaidRescueWnd>("_helpScroller", 0));
    Press("Suggest");
    Press("Save");
    Press("Fight");
    EXPECT_EQ(Server.Last<C2M_JoinRaid>()->id, Shown<RaidRescueWnd>()->Object().AllBelow<RaidRescueObj>().First()->Raid->Id);
    EXPECT_TRUE(Sees("Morale"));
}

// The filter.

TEST_F(RaidScreens, AFilterIsStoredByTheNumbersOfItsMembers) {
    const std::tuple<const char*, uint32_t> cases[] {{"", RaidRescueFilter::kAllDifficulties},
                                                     {"1/2", 0b110},
                                                     {"0/3", RaidRescueFilter::kAllDifficulties},
                                                     {"x/99//Hard", 0b100},
                                                     {"1/2/3/4", RaidRescueFilter::kAllDifficulties}};
    for (const auto& [stored, expected] : cases) {
        Pref<Text>(PrefOf::Device, "RaidRescueFilterDifficult").Set(stored);
        EXPECT_EQ(RaidRescueFilter::Load().Difficulties, expected) << stored;
    }
    RaidRescueFilter {.Difficulties = 0b1010}.Save();
    EXPECT_EQ(Pref<Text>(PrefOf::Device, "RaidRescueFilterDifficult").Get(), "1/3");
    EXPECT_EQ(Pref<Text>(PrefOf::Device, "RaidRescueFilterHelp").Get(), "0");
}

TEST_F(RaidScreens, AConfirmedFilterAsksAgain) {
    RaidRescueWnd::Create();
    Press("Filter");
    Press("Hard");
    Press("Nightmare");
    Press("Undo");
    Press("Hard");
    Press("OK");
    EXPECT_EQ(Server.Last<C2M_GetRaidList>()->FilterDifficults, Array {RaidFilterDifficultType::Hard});
    EXPECT_EQ(Server.Last<C2M_GetRaidList>()->FilterHelps, Array {RaidFilterHelpType::All});
}

TEST_F(RaidScreens, AFilterThatIsConfirmedWhileTheListRenewsItselfCounts) {
    RaidRescueWnd::Create();
    Settle();
    HoldReplies(2);
    MissedNews::Note();
    Window::Outdate();
    Pass(0.5);
    Press("Filter");
    Press("Hard");
    Press("OK");
    Pass(3);
    EXPECT_EQ(Server.Last<C2M_GetRaidList>()->FilterDifficults, Array {RaidFilterDifficultType::Hard});
}
