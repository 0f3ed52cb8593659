#include "core/MissedNews.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Guides.h"
#include "protocol/PVP.h"
#include "protocol/Shops.h"
#include "rules/pvp/PVPRows.h"
#include "server/GameServer.h"
#include "state/managers/Character.h"
#include "state/managers/ItemManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/Alerts.h"
#include "tests/ui/LateReply.h"
#include "tests/ui/pvp/PVPSamples.h"
#include "ui/home/MainWnd.h"
#include "ui/pvp/PVPRewardWnds.h"
#include "ui/pvp/PVPSelectWnd.h"
#include "ui/pvp/PVPWnd.h"
#include "ui/pvp/reports/PVPSkipWnds.h"
#include "ui/pvp/reports/PVPVsListWnd.h"
#include "ui/pvp/rivals/PVPRival3v3TeamWnd.h"
#include "ui/ranking/RankingWnd.h"
#include "ui/shared/battle/StartBattle.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/team/HPEditTeamWnd.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/rewards/RewardName.h"

using namespace game;

namespace {

constexpr uint32_t kChallengeLetter = 247;
const Array<Text> kReload {TypeOf<C2M_OpenWndLoadPVP>().Name};

struct ArenaWindow : HomeClient {
    ArenaWindow() : HomeClient("late") {}

    void Open(uint32_t setId = kDuelSet) {
        PVPWnd::Create(nullptr, setId, {});
        Settle();
    }
    void PressRival(uint32_t number) { Click(Shown<PVPWnd>()->Object().AllBelow<PVPRivalObj>()[number], "_btn"); }
    /// Sends the suggested team against a rival, from 0 to 2.
    void Fight(uint32_t rival) {
        PressRival(rival);
        Press("Suggest");
        Press("_goBattleBtn");
    }
    void ChangeRecord(const std::function<void(server::Player&, PVPPlayerData&)>& change) {
        Server.Change([&](server::Player& player) { change(player, *player.Get<M2C_LoadPVP>()->PlayerDatas.First()); });
        Settle();
    }
};

}  // namespace

TEST_F(ArenaWindow, AsksForADefenseFirst) {
    PVPWnd::Create(PVPBattleType::_3v3, {});
    Settle();
    ASSERT_TRUE(Shown<HPEditTeamWnd>());
    EXPECT_TRUE(Sees("First choose who defends"));
    PressBack();
    EXPECT_TRUE(Shown<StageAreaWnd>());

    DefendRelay(*this);
    Open(kRelaySet);
    EXPECT_FALSE(Shown<HPEditTeamWnd>());
    PressRival(0);
    Click<PVPRival3v3TeamWnd>("_sureBtn");
    EXPECT_TRUE(Shown<HPEditTeamWnd>());
}

TEST_F(ArenaWindow, AsksForADefenseAfterTheHelpOfAFirstVisit) {
    Server.Change([](server::Player& player) { player.Get<M2C_LoadGuide>()->GuideData->DispersionGuideFlag = {}; });
    Settle();
    Open(kRelaySet);
    ASSERT_TRUE(Shown<HelpWnd>());
    Pass(3);  // longer than the words stay
    PressBack();
    ASSERT_TRUE(Shown<HPEditTeamWnd>());
    EXPECT_TRUE(Sees("First choose who defends"));
}

TEST_F(ArenaWindow, WithSeveralArenasThePlayerChooses) {
    PVPWnd::Create({});
    Settle();
    EXPECT_TRUE(Sees("Garden Cup"));
    Press("Linden Square Arena");
    ASSERT_TRUE(Shown<PVPWnd>());
    Press("_rankingBtn");
    Click<RankingWnd>("_closeBtn");
    ASSERT_TRUE(Shown<PVPWnd>());
    PressBack();
    EXPECT_TRUE(Shown<PVPSelectWnd>());
}

TEST_F(ArenaWindow, TellsWhyItIsClosed) {
    Server.Reply<C2M_OpenWndLoadPVP>({.LoadPlayerResult = LoadPVPPlayerResult::PVP_Enter_NoOpen});
    Text told;
    Owner caller;
    PVPWnd::Create(nullptr, kDuelSet, {&caller, [&](Text text) { told = text; }});
    Settle();
    EXPECT_FALSE(Shown<PVPWnd>());
    Click<AlertWnd>("_sureBtn");
    EXPECT_EQ(told, GetString(16502));
}

TEST_F(ArenaWindow, WhenItHasClosedMeanwhileItsRankingLeadsHome) {
    DefendRelay(*this);
    Open(kRelaySet);
    Press("_rankingBtn");
    Server.Reply<C2M_OpenWndLoadPVP>({.LoadPlayerResult = LoadPVPPlayerResult::PVP_Enter_NoOpen});
    PressBack();
    Click<AlertWnd>("_sureBtn");
    EXPECT_TRUE(Shown<MainWnd>());
}

TEST_F(ArenaWindow, NewRivalsCostMoneyUntilTheWaitIsOver) {
    Open();
    Press("New Rivals");
    Click<AlertCostWnd>("_sureBtn");
    EXPECT_TRUE(Server.Last<C2M_BuyShopProduct>());
    EXPECT_TRUE(Sees(GetString(16313)));
    Server.TakeRequests();
    Pass(301);
    Press("New Rivals");
    EXPECT_EQ(Server.TakeRequests(), kReload);
}

TEST_F(ArenaWindow, WhatALateReplyHasSoldIsNotSoldAgain) {
    Open();
    Press("New Rivals");
    AnswerLate(*this, [&] { Click<AlertCostWnd>("_sureBtn"); });
    Server.TakeRequests();
    Press("New Rivals");
    EXPECT_FALSE(Shown<AlertCostWnd>());
    EXPECT_EQ(Server.TakeRequests(), kReload);
}

TEST_F(ArenaWindow, APressIsAnsweredWhileTheWindowRenewsItself) {
    Open();
    Pass(301);
    HoldReplies(1);
    MissedNews::Note();
    Window::Outdate();
    Pass(0.5);
    Press("New Rivals");
    Pass(1);
    EXPECT_TRUE(Sees(GetString(16313)));
}

TEST_F(ArenaWindow, TheNextSeasonBringsItsDates) {
    Open();
    Server.Change([](server::Player& player) {
        for (const Ref<PVPOpenData>& season : player.Get<M2C_LoadPVP>()->OpenDatas) season->EndTime = DateTime(2031, 5, 6);
    });
    MissedNews::Note();
    Settle();
    EXPECT_TRUE(TextOf<PVPWnd>("_period").Contains("2031/05/06"));
}

TEST_F(ArenaWindow, ASeasonThatTheTablesLackIsToldOf) {
    Server.Reply<C2M_OpenWndLoadPVP>({.OpenData = New<PVPOpenData>({.Id = 99})});
    int left = 0;
    Owner caller;
    PVPWnd::Create(nullptr, 99, {&caller, [&](Text) { ++left; }});
    Settle();
    EXPECT_EQ(TakeErrors(), Array<Text> {"PVPSetXml Null:99"});
    EXPECT_EQ(TakeAlert(*this), GetString(231));
    EXPECT_EQ(left, 1);
}

TEST_F(ArenaWindow, ShowsWhenTheNextTryComesBack) {
    ChangeRecord([](server::Player& player, PVPPlayerData& record) {
        record.PVPTimes = 1;
        record.PVPTimesUpdateTime = player.Now;
    });
    Open();
    EXPECT_TRUE(TextOf<PVPWnd>("_timesNote").StartsWith("Recovery 0"));
}

TEST_F(ArenaWindow, AFightIsPlayedOrSkipped) {
    Open();
    PlayerPrefsManager::IsPVPSkip.Set(true);
    Fight(2);
    ASSERT_TRUE(Shown<PVPSkipReport>());
    Server.TakeRequests();
    PressBack();  // the same as its button
    EXPECT_TRUE(Shown<PVPWnd>());
    EXPECT_EQ(Server.TakeRequests(), kReload);

    PlayerPrefsManager::IsPVPSkip.Set(false);
    Fight(2);
    EXPECT_TRUE(IsBattleOpen());
}

TEST_F(ArenaWindow, SkipsThatStopEarlyStillShowWhatWasFought) {
    Open();
    ChangeRecord([](server::Player& player, PVPPlayerData& record) {  // which the open window does not know
        record.PVPTimes = 1;
        player.PayItem(kChallengeLetter, player.AmountOf(kChallengeLetter), CreateBattleResultType::PVP_TimesNotEnough);
    });
    Press("Quick Battles");
    Click<PVPSkipWnd>("_sureBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(233));
    ASSERT_TRUE(Shown<PVPSkipResultWnd>());
    EXPECT_EQ(Shown<PVPSkipResultWnd>()->Object().AllBelow<PVPVsListObj>().Count(), 1u);
}

TEST_F(ArenaWindow, WhoGoesBackEndsTheQuickBattlesAfterTheOneUnderWay) {
    ChangeRecord([](server::Player& player, PVPPlayerData& record) {
        record.PVPTimes = 5;
        player.PayItem(kChallengeLetter, player.AmountOf(kChallengeLetter), CreateBattleResultType::PVP_TimesNotEnough);
    });
    Open();
    const Vector2 backButton = Engine.PlaceOf(Widget<PVPWnd>("_closeBtn")), home = Engine.PlaceOf(World::FindNamed("_mainWndSelectBtn"));
    const std::function<void()> ways[] {[&] { Engine.PressBack(); }, [&] { Engine.Press(backButton); }, [&] { Engine.Press(home); }};
    for (const auto& goBack : ways) {
        Press("Quick Battles");
        HoldReplies(0.5);
        Engine.Click(Widget<PVPSkipWnd>("_sureBtn"));
        Engine.Step();
        goBack();
        Engine.Release();
        Pass(1);
        ASSERT_TRUE(Shown<PVPSkipResultWnd>());
        EXPECT_EQ(Shown<PVPSkipResultWnd>()->Object().AllBelow<PVPVsListObj>().Count(), 1u);
        PressBack();
        EXPECT_TRUE(Shown<PVPWnd>());
    }
}

TEST_F(ArenaWindow, QuickBattlesListWhatABonusHasBrought) {
    ChangeRecord([](server::Player& player, PVPPlayerData& record) {
        record.PVPTimes = 1;
        record.PVPTimesUpdateTime = player.Now;
        player.PayItem(kChallengeLetter, player.AmountOf(kChallengeLetter), CreateBattleResultType::PVP_TimesNotEnough);
    });
    Open();
    auto medals = [](uint32_t amount) { return Array {New<ShowGetResult>({.ShowId = 101, .ShowAmount = amount})}; };
    Server.Reply<C2M_BattleEnd>({.Result = M2C_BattleEnd::ResultType::Win,
                                 .ShowGetResults = medals(321),
                                 .PVPInfo = New<BattleEndPVPInfo>({.Report = New<PVPReportData>({.SetId = kDuelSet})}),
                                 .PVPOverweightGetResults = medals(123)});
    Press("Quick Battles");
    Click<PVPSkipWnd>("_sureBtn");
    for (const char* amount : {"321", "123"}) EXPECT_TRUE(Sees(amount));
}

TEST_F(ArenaWindow, LettersAreOnlySpentAfterAQuestion) {
    Open();
    Press("Quick Battles");
    Server.TakeRequests();
    Click<PVPSkipWnd>("_sureBtn");
    EXPECT_TRUE(TextOf<AlertYesNoWnd>("_commentText").Contains("Challenge Letter ×"));
    PressBack();
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
    EXPECT_TRUE(Shown<PVPSkipWnd>());
}

TEST_F(ArenaWindow, TriesThatCameBackMeanwhileSaveLetters) {
    ChangeRecord([](server::Player& player, PVPPlayerData& record) {
        record.PVPTimes = 1;
        record.PVPTimesUpdateTime = player.Now;
    });
    Open();
    Press("Quick Battles");
    const int64_t letters = Service<ItemManager>().GetItemAmount(ArenaSet(kDuelSet)->BattleItemId);
    Engine.Advance(0, ArenaSet(kDuelSet)->RecoveryTimesRecoverOneMinutes * 60);
    Click<PVPSkipWnd>("_sureBtn");
    EXPECT_EQ(TextOf<AlertYesNoWnd>("_commentText"), FormatString(TextId("Arena.SpendTickets"), letters - 1, ItemName(kChallengeLetter)));
}

TEST_F(ArenaWindow, TheLogReplaysABattle) {
    SkipSomeBattles(*this, kDuelSet);
    Open();
    Press("Battle Log");
    Click(CellOf<PVPVsListWnd>("_scroller", 0), "_replayBtn");
    EXPECT_TRUE(IsBattleOpen());
}

TEST_F(ArenaWindow, AnUnreadableReplayIsToldOf) {
    auto report = New<PVPReportData>({.SetId = kDuelSet, .BattleData = {1, 2, 3}});
    PVPVsListWnd::Create(ArenaSet(kDuelSet), {report}, Empty, {});
    Settle();
    Click(CellOf<PVPVsListWnd>("_scroller", 0), "_replayBtn");
    EXPECT_TRUE(TextOf<AlertWnd>("_commentText").Contains("BattleData"));
}

TEST_F(ArenaWindow, ALossThatCostsNothingHasNoMinus) {
    auto report = New<PVPReportData>({.SetId = kDuelSet, .AtkerId = Service<Character>().AccountId()});
    PVPVsListWnd::Create(ArenaSet(kDuelSet), {report}, Empty, {});
    Settle();
    EXPECT_EQ(TextOf(CellOf<PVPVsListWnd>("_scroller", 0), "_addScore"), "+0");
}

TEST_F(ArenaWindow, TheLogTellsHowLongAgoABattleIsNow) {
    auto report = New<PVPReportData>({.SetId = kDuelSet, .UpdateTime = GData::ServerTime().AddSeconds(-10)});
    PVPVsListWnd::Create(ArenaSet(kDuelSet), {report}, Empty, {});
    Settle();
    Pass(60);
    EXPECT_EQ(TextOf(CellOf<PVPVsListWnd>("_scroller", 0), "_time"), "1 min ago");
}

TEST_F(ArenaWindow, ANewTierIsToldOfBeforeTheBonus) {
    ChangeRecord([](server::Player& player, PVPPlayerData& record) {
        record.OverweightWinCount = 3;
        record.OverweightUpdateTime = player.Now;
    });
    auto info = New<BattleEndPVPInfo>({.SetId = kDuelSet, .ScoreUpInfo = New<PVPScoreUpInfo>({.Score = 1500})});
    PVPWnd::Create(info, kDuelSet, {});
    Settle();
    EXPECT_EQ(TextOf<PVPScoreUpAwardWnd>("_oldRankName"), "Silver");
    EXPECT_EQ(TextOf<PVPScoreUpAwardWnd>("_newRankName"), "Gold");
    PressBack();
    EXPECT_TRUE(Sees("On a Roll"));
}
