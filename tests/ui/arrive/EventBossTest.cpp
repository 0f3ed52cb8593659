/*
 * Tests the event boss window with its skips, exchange item and ranking against the sample server.
 * A test opens a boss by id, presses widgets and compares the texts with the tables, or looks at
 * the last request the server got. A reply set with Server.Reply must be in place before the press
 * that asks for it. The player decides what is beaten: "mid" may not skip the whale yet, "late"
 * may.
 */
#include "core/Widgets.h"
#include "protocol/Arrives.h"
#include "protocol/Raids.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/items/ItemRows.h"
#include "server/GameServer.h"
#include "settings/ParameterSetting.h"
#include "state/managers/ArriveBossManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/Alerts.h"
#include "ui/arrive/ArriveBossSkipWnd.h"
#include "ui/arrive/ArriveBossWnd.h"
#include "ui/arrive/ArriveRankingWnd.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

using namespace game;

namespace {

constexpr uint32_t kFestival = 1, kGiants = 3, kWhale = 1;

struct EventBosses : HomeClient {
    explicit EventBosses(const Text& player = "mid") : HomeClient(player) {}

    void Open(uint32_t bossId) { ArriveBossWnd::Create(Tables().Arrive.Find(kFestival), Tables().ArriveBoss.Find(bossId)); }
    Text HpText() { return TextOf(Widget<ArriveBossWnd>("_boss")->Get<BossView>(), "_hp"); }
};

struct LateEventBosses : EventBosses {
    LateEventBosses() : EventBosses("late") {}
};

}  // namespace

TEST_F(EventBosses, ABossKeepsItsWoundsAndComesAgainAfterItsFall) {
    // The manager keeps this very record, so the test can change its HP below and read the new
    // cycle back from it.
    auto record = New<ArriveBossData>({.SettingId = kWhale, .Cycle = 1, .BossHP = 7, .Pass = true});
    Service<ArriveBossManager>().UpdateData({record});
    Open(kWhale);
    EXPECT_TRUE(HpText().StartsWith("HP 7/"));
    PressBack();

    // A boss without HP begins its next cycle when the window opens: 1 becomes 2, and the HP is
    // full again.
    record->BossHP = 0;
    Open(kWhale);
    EXPECT_EQ(record->Cycle, 2u);
    EXPECT_GT(record->BossHP, 7);
    EXPECT_EQ(HpText(), Format("HP {0}/{0}", record->BossHP));
}

TEST_F(EventBosses, OnlyABeatenBossCanBeSkippedAndOpensTheNextOne) {
    Open(kWhale);
    EXPECT_TRUE(Sees(FormatString(21021, Tables().ArriveBoss.Find(kWhale)->Name)));
    Click<ArriveBossWnd>("_skipBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(21028));
}

TEST_F(EventBosses, TheExchangeItemIsThatOfTheShownBoss) {
    constexpr uint32_t kSecondHalfBoss = 4;
    auto exchangeTakes = [&](uint32_t itemId) {
        Press("_exchangeItem/_iconBtn");
        const bool isIt = Sees(Tables().Item.Find(itemId)->Name);
        PressBack();
        return isIt;
    };
    Open(kSecondHalfBoss);
    EXPECT_TRUE(exchangeTakes(613));
    // Another difficulty shows another boss, so the exchange item must change from 613 to 601
    // while the window stays open.
    Press(CellOf<ArriveBossWnd>("_difficultScroller", 0));
    EXPECT_TRUE(exchangeTakes(601));
}

TEST_F(LateEventBosses, ASkipTakesTicketsAndBoots) {
    Open(kWhale);
    Click<ArriveBossWnd>("_skipBtn");
    Press("OK");
    EXPECT_EQ(Server.Last<C2M_SkipArriveBoss>()->times, 1u);
    EXPECT_TRUE(Shown<MutiShowInfoWnd>());

    using enum M2C_SkipArriveBoss::ResultType;
    PressBack();
    // Answers the next skip with a refusal, which must end in an alert.
    Server.Reply<C2M_SkipArriveBoss>({.result = No_SkipItem});
    Click<ArriveBossWnd>("_skipBtn");
    Press("OK");
    EXPECT_EQ(TakeAlert(*this), GetString(21110));
}

TEST_F(EventBosses, RankedPlayersComeInPagesAndEmptyBandsAreLeftOut) {
    const auto first = Server.Ask(New<C2M_LoadRaidRanking>({.arriveId = kGiants}));
    ASSERT_EQ(first->rankings.Count(), 10u);
    ArriveRankingWnd::Create(Tables().Arrive.Find(kGiants), first);
    EXPECT_EQ(TextOf(CellOf<ArriveRankingWnd>("_rankingScroller", 0), "_name"), first->rankings[0]->DisplayName);
    Drag(Widget<ArriveRankingWnd>("_rankingScroller"), {0, 900});
    EXPECT_EQ(Server.Last<C2M_GetRaidRanking>()->arriveId, kGiants);

    // The sample's last band has no prize.
    const auto bands = ArriveRankingWnd::RewardsOf(kGiants);
    ASSERT_EQ(bands.Count(), 2u);
    EXPECT_EQ(bands[0].Ranking, 1);
    // The second band keeps its Next of 101, though the band after it is left out.
    EXPECT_EQ(bands[1].Next, 101);
}
