#include "core/GData.h"
#include "core/Widgets.h"
#include "protocol/records/Raids.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/raids/RaidRows.h"
#include "server/GameServer.h"
#include "state/managers/LoopBattleManager.h"
#include "state/managers/RaidManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/raids/RaidSamples.h"
#include "ui/damage/DamageInfoWnd.h"
#include "ui/raids/RaidBossBattleReportWnd.h"
#include "ui/raids/RaidRescuePlayerWnd.h"
#include "ui/raids/RaidRewardWnd.h"
#include "ui/shared/heroes/HeroPicker.h"

using namespace game;

namespace {

struct Raids : TestClient {
    Owner Caller;
    int Ends = 0, Waits = 0;

    void Report(bool isKilled, const Array<Ref<BattleUnit>>& heroes) {
        RaidBossBattleReportWnd::Create(SampleRaid(*this, 5, isKilled), {}, isKilled ? SampleRewards() : nullptr, heroes,
                                        {&Caller, [this] { ++Ends; }}, {&Caller, [this] { ++Waits; }});
        Settle();
    }
};

}  // namespace

TEST_F(Raids, ParticipantsAreRankedByDamageAndNamedAsTheyWrite) {
    RaidRescuePlayerWnd::Create(SampleRaid(*this, 5));
    EXPECT_EQ(TextOf(CellOf<RaidRescuePlayerWnd>("_scroller", 0), "_name"), "Old <b>Tom");
    // Nettle, Ann and Marigold have hit equally hard.
    for (auto [row, name] : {std::pair {2, "Nettle"}, {3, "Ann"}, {4, "Marigold"}})
        EXPECT_EQ(TextOf(CellOf<RaidRescuePlayerWnd>("_scroller", row), "_name"), name);
    EXPECT_TRUE(Sees("Rank 5"));
    EXPECT_EQ(RaidFacts::ContributionOf({.SettingId = 2}, 1000000), 1100);
    EXPECT_EQ(RaidFacts::ContributionOf({}, 1000000), 0);
}

TEST_F(Raids, BandsOfARankingSayWhereTheyEnd) {
    EXPECT_EQ(RewardBand::PlacesText(1, 2), "Rank 1");
    EXPECT_EQ(RewardBand::PlacesText(4, 9), "Ranks 4–8");
    EXPECT_EQ(RewardBand::PlacesText(9, 0), FormatString(17155, 9));
}

TEST_F(Raids, ABossListsWhomItRewards) {
    RaidRewardWnd::Create(Tables().RaidBoss.Find(1));
    EXPECT_EQ(TextOf(CellOf<RaidRewardWnd>("_scroller", 0), "_what"), "For finding the boss");
    EXPECT_EQ(TextOf(CellOf<RaidRewardWnd>("_scroller", 8), "_what"), "For taking part");

    const RaidBossSetting odd {.GoldId = 5, .HelpGoldNum = 1, .HelpCopperNum = 2};
    EXPECT_TRUE(odd.HasReward(RaidRewardBand::Help) && !odd.HasReward(RaidRewardBand::Kill));
    EXPECT_EQ(odd.RewardOf(RaidRewardBand::Help).Count(), 1u);
}

TEST_F(Raids, ScoresThatWereReachedAreTicked) {
    const uint32_t event = 3;
    Service<RaidManager>().UpdateData({New<RaidContributionData>({.SettingId = event, .Contribution = 5000})});
    RaidScoreWnd::Create(Tables().Arrive.Find(event));
    EXPECT_EQ(TextOf<RaidScoreWnd>("_score"), "5000");
    for (auto [row, isReached] : {std::pair {0, true}, {1, true}, {2, false}})
        EXPECT_EQ(Widget(CellOf<RaidScoreWnd>("_scroller", row), "_reachedMark")->IsShown(), isReached) << row;
}

TEST_F(Raids, ClosingTheReportFirstTurnsToTheRewards) {
    Report(true, OwnedHeroUnits());
    EXPECT_EQ(TextOf<RaidBossBattleReportWnd>("_duration"), "47 min");
    Press("By Hero");
    EXPECT_TRUE(Shown<DamageInfoWnd>());
    PressBack();
    PressBack();
    EXPECT_TRUE(Sees("Took Part"));
    EXPECT_EQ(Waits, 1);
    EXPECT_EQ(Ends, 0);
    const auto rewards = Shown<RaidBossBattleReportWnd>()->Object().AllBelow<RaidRewardObj>();
    ASSERT_EQ(rewards.Count(), 5u);
    Array<Text> labels;
    for (const auto& reward : rewards) labels.Add(TextOf(reward, "_label"));
    EXPECT_EQ(labels, (Array<Text> {"Finder", "Finder", "Last Hit", "2nd", "Took Part"}));
    // The third chest opens after 0.9 seconds, and shows what it holds 0.3 later.
    EXPECT_FALSE(Widget(rewards[2], "_icon")->IsShown());
    Pass(1.3);
    EXPECT_TRUE(Widget(rewards[2], "_icon")->IsShown());
    Press("OK");
    EXPECT_EQ(Ends, 1);
}

TEST_F(Raids, WhileBattlesRepeatThePageTurnsOnceByItself) {
    Service<LoopBattleManager>().Start(5);
    Report(true, OwnedHeroUnits());
    PressBack();
    EXPECT_EQ(Waits, 0);
    Pass(2.2);
    EXPECT_EQ(Waits, 1);
    PressBack();
    EXPECT_TRUE(Shown<RaidBossBattleReportWnd>());
    Service<LoopBattleManager>().End();
    PressBack();
    EXPECT_EQ(Ends, 1);

    Service<LoopBattleManager>().Start(5);
    Service<LoopBattleManager>().ChangePause();
    Report(true, {});
    PressBack();
    Pass(3);
    EXPECT_EQ(Waits, 2);
    Service<LoopBattleManager>().End();
}

TEST_F(Raids, TheReportOfABossThatStillStandsHasOnePage) {
    Report(false, {});
    EXPECT_TRUE(Sees("still stands"));
    EXPECT_FALSE(CanPress("By Hero"));
    Press("OK");
    EXPECT_EQ(Ends, 1);
    EXPECT_EQ(Waits, 0);
}
