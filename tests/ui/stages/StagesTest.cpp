#include "core/Tables.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "network/NetworkExtension.h"
#include "protocol/Banners.h"
#include "protocol/Battles.h"
#include "protocol/Guilds.h"
#include "protocol/PVP.h"
#include "protocol/Shops.h"
#include "protocol/Temples.h"
#include "rules/shops/ShopRows.h"
#include "server/GameServer.h"
#include "settings/Experience.h"
#include "state/managers/AutoNextBattleManager.h"
#include "state/managers/BannerManager.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/LoopBattleManager.h"
#include "state/managers/StageManager.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/Alerts.h"
#include "tests/ui/Days.h"
#include "tests/ui/home/HomeSamples.h"
#include "tests/ui/stages/HubSamples.h"
#include "ui/battle/BattleWnd.h"
#include "ui/shared/banners/LogoMenuWnd.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/stages/AdventureModes.h"
#include "ui/stages/FastPass.h"
#include "ui/stages/LoopBattleWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/stages/StageChallengeWnd.h"
#include "ui/stages/StageInfoWnd.h"
#include "ui/stages/StageMapWnd.h"
#include "ui/widgets/costs/AlertCostPointWnd.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/progress/PlayerLevelUp.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

using namespace game;

namespace {

using enum StageDegreeType;
constexpr uint32_t kBoots = 231, kSpring = 103;

StageMapOpenSelect& Selection() {
    return Service<StageManager>().StageMapOpen;
}

struct Stages : HomeClient {
    explicit Stages(const Text& player = "mid") : HomeClient(player) {}

    void Change(const std::function<void(server::Player&)>& change) {
        Server.Change(change);
        Settle();
    }
    void Win(std::initializer_list<uint32_t> stageIds) {
        Change([&](server::Player& player) {
            for (uint32_t id : stageIds) player.FindOrAdd(player.Get<M2C_LoadStage>()->Datas, &StageData::StageId, id)->WinTimes = 1;
        });
    }
};

/// Hard is open, and two of its stages are won.
struct HardStages : Stages {
    HardStages() { Win({10308, 20101, 20102}); }
};

struct LateStages : Stages {
    LateStages() : Stages("late") {}
};

struct FirstStages : Stages {
    FirstStages() : Stages("new") {}
};

}  // namespace

TEST_F(HardStages, TheMapFallsBackToAStageThatCanBeReached) {
    const struct {
        StageMapOpenSelect Remembered;
        uint32_t Shown;
    } cases[] {
        {{0, 0, Normal}, 10205},     {{1, 10103, Normal}, 10103}, {{1, 0, Normal}, 10108},
        {{2, 10208, Normal}, 10205}, {{3, 0, Normal}, 10205},     {{0, 20102, Normal}, 20102},
        {{2, 0, Hard}, 20103},       {{1, 0, Very_Hard}, 10205},  {{103, 40301, Normal}, 10205},
    };
    for (const auto& [remembered, shown] : cases) {
        Selection() = remembered;
        StageMapShowDataCollection data;
        data.SetShowMainStage();
        EXPECT_EQ(data.SelectStageXml->Id, shown);
        EXPECT_TRUE(data.StageXmls.Contains(data.SelectStageXml)) << shown;
    }
}

TEST_F(Stages, TheMapIsDraggedOnlyAsFarAsItsStagesReach) {
    MapDragMoveLimit limit;
    limit.SetData(StagePlay::StagesOf(1, Normal));
    EXPECT_EQ(limit.GetStageDragPos(Stage(10101)), Vector2(120, -75));
    limit.SetData({Stage(10101), Stage(10102)});
    EXPECT_EQ(limit.GetStageDragPos(Stage(10101)), limit.Center);

    StageMapWnd::Create();
    Pass(1);
    Drag("2-4", {-400, 50});
    EXPECT_EQ(Widget<StageMapWnd>("_movePos")->Position().X, -120);
    EXPECT_FALSE(Shown<StageInfoWnd>());
    Press("2-4");
    EXPECT_TRUE(Shown<StageInfoWnd>());
}

TEST_F(HardStages, TheMapExplainsItsLocksAndChangesChapterAndDifficulty) {
    StageMapWnd::Create();
    Pass(1);
    Press("2-6");
    EXPECT_EQ(TakeAlert(*this), GetString(208));
    Press("Hard");
    EXPECT_TRUE(Sees(FormatString(7104, "1-8 H")));
    EXPECT_FALSE(Widget<StageMapWnd>("_rightBtn")->IsShown());

    Click<StageMapWnd>("_leftBtn");
    Pass(1);
    Press("Hard");
    EXPECT_EQ(Selection().SelectStageId, 20103u);
    Click<StageMapWnd>("_stageMapChangeBtn");
    EXPECT_FALSE(Sees("Chapter 3"));
    Press("Chapter 2");
    EXPECT_EQ(Selection().SelectStageId, 10205u);
    PressBack();
    EXPECT_TRUE(Shown<StageAreaWnd>());
}

TEST_F(Stages, OffersWaitOnTheMapUntilTheRewardsAreSeen) {
    Change(TurnEverythingOn);
    const auto offers = Service<IAPShopManager>().GetShowOpenTimeDatas(GData::ServerTime());
    const Array<Ref<ShowGetResult>> rewards {New<ShowGetResult>({.ShowId = 101, .ShowAmount = 5})};
    StageMapWnd::Create(OpenStageMapInfo {.IsFirstPass = true, .ShowResult = rewards, .UpdateIAPOpenTimes = offers});
    Pass(2);
    EXPECT_TRUE(Shown<MutiShowInfoWnd>());
    EXPECT_FALSE(Shown<IAPBuyConfirmWnd>());
    PressBack();
    EXPECT_TRUE(Shown<IAPBuyConfirmWnd>());
}

TEST_F(Stages, ARefusedStoryIsToldOnTheMap) {
    Win({10205, 10206, 10207, 10208});
    Server.Reply<C2M_StageStoryRead>({.Result = M2C_StageStoryRead::ResultType::StageIsRead});
    StageMapWnd::Create();
    Pass(1);
    Press("3-1");
    EXPECT_EQ(TakeAlert(*this), GetString(7106));
    EXPECT_EQ(Server.Last<C2M_StageStoryRead>()->StageId, 10301u);
}

TEST_F(Stages, RunsAreBoundedByStaminaItemsAndDailyLimits) {
    using enum StageRuns::Bar;
    Change([](server::Player& player) { player.SetAP(40); });
    const Row<StageSetting> weekly = StagePlay::StagesOf(kSpring).First();
    EXPECT_EQ(StageRuns::ForFastPass(Stage(10205), 6), StageRuns {Stars});
    EXPECT_EQ(StageRuns::ForFastPass(Stage(10101), 41), StageRuns {Stamina});
    EXPECT_EQ(StageRuns::ForFastPass(Stage(10101), 6), (StageRuns {None, 6, false}));
    EXPECT_EQ(StageRuns::ForFastPass(Stage(10101), 0), (StageRuns {None, 10, false}));
    EXPECT_EQ(StageRuns::ForRepeat(Stage(10101), 0), (StageRuns {None, 999, false}));
    EXPECT_EQ(StageRuns::ForFastPass(weekly, 1), (StageRuns {None, 5, true}));
    EXPECT_EQ(StageRuns::ForRepeat(weekly, 1), (StageRuns {None, 3, true}));
}

TEST_F(Stages, ABattleIsCheckedBeforeItIsHandedToTheOpener) {
    Owner opener;
    Array<uint32_t> teams;
    StageInfoWnd::Create(Stage(10101), {&opener, [&](Row<StageSetting>, uint32_t team) { teams.Add(team); }}, {});
    Click<StageInfoWnd>("_teamRightBtn");
    EXPECT_EQ(TextOf<StageInfoWnd>("_teamName"), "Team 2");
    Click<StageInfoWnd>("_goBattleBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(213));

    Click<StageInfoWnd>("_teamLeftBtn");
    Click<StageInfoWnd>("_loopBattleBtn");
    Press("_addBtn");
    EXPECT_EQ(TextOf<LoopBattleWnd>("_newAmount"), Format("{0}", Service<FatigueManager>().NowAP() - 12));
    Click<LoopBattleWnd>("_sureBtn");
    EXPECT_EQ(teams, Array {1u});
    EXPECT_EQ(Service<LoopBattleManager>().Times(), 2);
    EXPECT_FALSE(Shown<StageInfoWnd>());
}

TEST_F(Stages, RepeatsAndRunsEndWithABattleThatDoesNotBegin) {
    auto ask = [&] {
        Service<LoopBattleManager>().Start(3);
        Service<AutoNextBattleManager>().Start();
        StagePlay::SendCreateBattle(Stage(10103), 1, nullptr);
        Pass(RequestOptions::DefaultTimeoutsSeconds + 1);
        TakeAlert(*this);
        return Service<LoopBattleManager>().Looping() || Service<AutoNextBattleManager>().Auto();
    };
    Server.Reply<C2M_CreateBattle>({.Result = CreateBattleResultType::Stage_Close});
    EXPECT_FALSE(ask());
    Server.Ignore<C2M_CreateBattle>();
    EXPECT_FALSE(ask());
}

TEST_F(Stages, TheChallengesTellOfARefusalEvenWhileABattleOpens) {
    Server.Reply<C2M_CreateBattle>({.Result = CreateBattleResultType::AP_Not_Enough});
    const Busy::Hold battle = BattleWnd::IsBattleOpen.Take();
    StageMapWnd::Create();
    Pass(1);
    Press("2-4");
    Press("_goBattleBtn");
    EXPECT_FALSE(AlertWnd::Instance);
    StageChallengeWnd::Create();
    Press(CellOf<StageChallengeWnd>("_scroller", 0));
    Press("_goBattleBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(212));
}

TEST_F(LateStages, AFastPassUsesUpTheDaysPlaysOfAStage) {
    const int32_t ap = Service<FatigueManager>().NowAP();
    StageInfoWnd::Create(Stage(20108), {}, {});
    Click<StageInfoWnd>("_skipBattleBtn");
    Click<StageSkipWnd>("_sureBtn");
    PressBack();
    EXPECT_TRUE(Shown<StageSkipShow>());
    Pass(2);
    EXPECT_EQ(TextOf<StageSkipResultWnd>("_getPlayerExp"), "330");
    EXPECT_EQ(Service<FatigueManager>().NowAP(), ap - 33);
    EXPECT_EQ(Service<ItemManager>().GetItemAmount(kBoots), 197u);
    PressBack();
    Click<StageInfoWnd>("_skipBattleBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(209));
}

TEST_F(LateStages, TriesThatAreGoneMeanwhileAreNotShown) {
    constexpr uint32_t kLimited = 20108;
    Selection().SetSelect(Stage(kLimited));
    StageMapWnd::Create();
    Pass(1);
    StageInfoWnd::Create(Stage(kLimited), {}, {});
    Change([](server::Player& player) {
        StageData& record = *player.Stage(kLimited);
        record.DailyTimes = Stage(kLimited)->DailyTimes;
        record.DailyUpdateTime = player.Now;
    });
    EXPECT_EQ(TextOf<StageInfoWnd>("_dailyTimes"), FormatString(TextId("Stages.TriesOf"), 0, Stage(kLimited)->DailyTimes));
    PressBack();
    const auto points = Shown<StageMapWnd>()->Object().AllBelow<StageMapPoint>();
    const auto point = std::ranges::find(points, Stage(kLimited), [](const auto& each) { return each->StageXml; });
    EXPECT_TRUE(TextOf(*point, "_limitCountText").StartsWith("0"));
}

TEST_F(Stages, AStageAlsoOpensByItsStars) {
    Selection().SetSelect(Stage(10102));
    StageMapWnd::Create();
    Pass(1);
    const auto points = Shown<StageMapWnd>()->Object().AllBelow<StageMapPoint>();
    const auto point = std::ranges::find(points, Stage(10102), [](const auto& each) { return each->StageXml; });
    Engine.Click((*point)->Object().Find("_starGrid"));
    Pass(1);
    EXPECT_TRUE(Shown<StageInfoWnd>());
}

TEST_F(Stages, ALevelGainedByAFastPassComesBeforeItsRewards) {
    Change([](server::Player& player) {
        player.Account()->Level = 19;
        player.Account()->Exp = GetNextExp(player.Tables, &ExpSetting::PlayerExp, 19) - 1;
    });
    StageInfoWnd::Create(Stage(10101), {}, {});
    Click<StageInfoWnd>("_skipBattleBtn");
    Click<StageSkipWnd>("_sureBtn");
    Pass(5);
    EXPECT_EQ(TextOf<PlayerLevelUp>("_newLevel"), "20");
    Click<PlayerLevelUp>("_enterBtn");
    Pass(2);
    EXPECT_TRUE(Shown<UnlockSystemWnd>());
    EXPECT_TRUE(Sees("Damage Trial"));
    PressBack();  // doesn't close the rewards below
    Press("OK");
    Pass(1);
    Click<StageSkipResultWnd>("_closeBtn");
    EXPECT_TRUE(CanPress("_goBattleBtn"));
}

TEST_F(Stages, AFastPassThatIsRefusedOrUnansweredCanBeTriedAgain) {
    StageSkipWnd::Create(Stage(10204), 6, 2, true, {});
    Click<StageSkipWnd>("_sureBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(7331));
    Server.Ignore<C2M_FastPass>();
    Click<StageSkipWnd>("_sureBtn");
    Pass(11);
    EXPECT_EQ(TakeAlert(*this), GetString(1006));
    PressBack();
    EXPECT_FALSE(Shown<StageSkipWnd>());
}

TEST_F(Stages, TheHubExplainsLocksAndRefusals) {
    Server.Reply<C2M_LoadTempleWnd>({.Result = M2C_LoadTempleWnd::ResultType::NoTempleOpen});
    StageAreaWnd::Create();
    Press("Temple");
    EXPECT_TRUE(TakeAlert(*this).View().find("2-8") != std::string_view::npos);
    EXPECT_TRUE(Sees("2-5"));
    Win({10208});
    Press("Temple");
    EXPECT_TRUE(Sees(GetString(37023)));
}

TEST_F(FirstStages, TheHubCallsOnlyToWhatIsUnlocked) {
    constexpr uint32_t kOpensWeekly = 10106;
    for (bool isUnlocked : {false, true}) {
        if (isUnlocked) Win({kOpensWeekly});
        StageAreaWnd::Create();
        EXPECT_EQ(Widget(Widget<StageAreaWnd>("_challengeStageBtn")->Get<StageAreaEntry>(), "_tip")->IsShown(), isUnlocked);
    }
}

TEST_F(LateStages, AnArenaThatDidNotOpenIsAskedAgainTheNextDay) {
    PVPManager& arena = Service<PVPManager>();
    arena.UpdateOpenDataWithClear({arena.GetPVPOpenData(PVPOpenData::PVPDefaultSetId)});  // else the player chooses first
    Server.Reply<C2M_OpenWndLoadPVP>({.Result = M2C_OpenWndLoadPVP::ResultType::Load_Db_Fail});
    StageAreaWnd::Create();
    for (int day = 0; day < 2; ++day) {
        Server.TakeRequests();
        for (int press = 0; press < 2; ++press) {
            Press("Arena");
            TakeAlert(*this);
        }
        EXPECT_EQ(Server.TakeRequests().Count(), 1u) << day;
        Engine.Advance(0, 86400);
    }
}

TEST_F(LateStages, TheHubFollowsTheRelayAndTheGuildWar) {
    Service<PVPManager>().UpdateOpenDataWithClear(Empty);
    EXPECT_FALSE(AdventureMode::Pvp3v3().IsShown || AdventureMode::DamageBattle().IsLocked);
    const DateTime now = GData::ServerTime();
    const std::pair<DateTime, Text> entryEnds[] {
        {DateTime(), ""}, {now.AddHours(-1), GetString(7038)}, {now.AddHours(60), Text("2d left")}};
    for (const auto& [end, note] : entryEnds) {
        OpenRelay(end);
        EXPECT_EQ(AdventureMode::Pvp3v3().Note, note);
    }
    JoinGuild(0);
    EXPECT_FALSE(AdventureMode::GuildBoss().HasTip);
    JoinGuild(GuildManager::GuildWarCostAPToTimes());
    EXPECT_TRUE(AdventureMode::GuildBoss().HasTip);

    Server.Ignore<C2M_OpenWndLoadGuild>();
    StageAreaWnd::Create();
    Press("_guildBossBtn");
    EXPECT_TRUE(Server.Last<C2M_OpenWndLoadGuild>());
}

TEST_F(LateStages, TheHubsEventsAreNewUntilTheyAreOpened) {
    auto isNew = [this] {
        StageAreaWnd::Create();
        Settle();
        return Widget(Widget<StageAreaWnd>("_arriveBtn")->Get<StageAreaEntry>(), "_tip")->IsVisible();
    };
    auto mark = [this](int32_t banner, bool asNew) {
        Server.Change([=](server::Player& player) {
            server::Find(player.Get<M2C_LoadBanner>()->ActivityListDatas, &BannerActivityListData::UniqueId, banner)->ShowNew = asNew;
        });
    };
    constexpr int32_t kFestival = 3, kFirstStall = 201;
    mark(kFirstStall, false);
    ASSERT_TRUE(Service<BannerManager>().ActivityListTip({BannerManager::ActivityListShowType::活動}));
    EXPECT_FALSE(isNew()) << "Only a survey is new, which the hub does not list.";
    mark(kFestival, true);
    EXPECT_TRUE(isNew());
    Press("_arriveBtn");
    EXPECT_TRUE(Widget(CellOf<LogoMenuWnd>("_scroller", 0), "_hit")->IsVisible());
    EXPECT_FALSE(Widget(CellOf<LogoMenuWnd>("_scroller", 1), "_hit")->IsVisible());
    Press(CellOf<LogoMenuWnd>("_scroller", 0));
    EXPECT_FALSE(isNew());
}

TEST_F(Stages, PlaysMayCostMoneyOrAnItem) {
    Server.Reply<C2M_BuyShopProduct>({});
    StageChallengeWnd::Create();
    Click<StageChallengeWnd>("_addTimesBtn");
    ShopSetting offer = *Tables().Shop.Find(6101);
    offer.Price = 7;
    offer.CoinParameter = kBoots;
    for (auto [coin, words] : {std::pair {CoinType::Money, "Leaf Coin ×7"}, {CoinType::Item, "Swift Boots"}}) {
        offer.CoinType = coin;
        game::Fill(Service<GameSettingContext>().Shop, {offer});
        Click<StageChallengeTimesWnd>("_sureBtn");
        EXPECT_TRUE(Sees(words));
        Click<AlertCostWnd>("_sureBtn");
        EXPECT_EQ(TakeAlert(*this), GetString(7408));
        EXPECT_EQ(Server.Last<C2M_BuyShopProduct>()->Parameter, kSpring);
    }
}

TEST_F(Stages, PlaysAreBoughtAlongTheLadderUntilItEnds) {
    StageChallengeWnd::Create();
    EXPECT_EQ(TextOf<StageChallengeWnd>("_timesText"), "Tries left 5 (3 a day + Day Tickets)");
    Click<StageChallengeWnd>("_addTimesBtn");
    EXPECT_EQ(TextOf<StageChallengeTimesWnd>("_timesText"), "Tries left 3 (3 a day)");
    for (uint32_t offer : {6101, 6101, 6102, 6102, 6102}) {
        Click<StageChallengeTimesWnd>("_sureBtn");
        Click<AlertCostPointWnd>("_sureBtn");
        EXPECT_EQ(TakeAlert(*this), GetString(7408));
        EXPECT_EQ(Server.Last<C2M_BuyShopProduct>()->ShopId, offer);
    }
    Click<StageChallengeTimesWnd>("_sureBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(8133));
    PressBack();
    EXPECT_EQ(TextOf<StageChallengeWnd>("_timesText"), "Tries left 10 (3 a day + Day Tickets)");
}

TEST_F(Stages, ANewDayTakesBackAQuestionThatFollowsAPurchase) {
    StageChallengeWnd::Create();
    Click<StageChallengeWnd>("_addTimesBtn");
    Click<StageChallengeTimesWnd>("_sureBtn");
    LetDaysPass(*this, 1);
    Click<AlertCostPointWnd>("_sureBtn");
    TakeAlert(*this);
    Click<StageChallengeTimesWnd>("_sureBtn");
    LetDaysPass(*this, 1);
    EXPECT_FALSE(Shown<AlertCostPointWnd>());
}

TEST_F(LateStages, TheWeeklySkipSweepsWhatIsOpenToday) {
    const int32_t ap = Service<FatigueManager>().NowAP();
    StageChallengeWnd::Create();
    Click<StageChallengeWnd>("_skipBtn");
    constexpr uint32_t kBoots = 231;
    const uint32_t boots = Service<ItemManager>().GetItemAmount(kBoots);
    EXPECT_EQ(TextOf<AlertYesNoWnd>("_commentText"), "Quick Battle ×8 in today's areas for 80 Stamina, Swift Boots ×8 and Day Ticket ×2?");
    Click<AlertYesNoWnd>("_sureBtn");  // since tickets go too
    EXPECT_EQ(Service<ItemManager>().GetItemAmount(kBoots), boots - 8);
    EXPECT_TRUE(Shown<MutiShowInfoWnd>());
    PressBack();
    EXPECT_EQ(TextOf<StageChallengeWnd>("_timesText"), "Tries left 0 (3 a day + Day Tickets)");
    EXPECT_EQ(Service<FatigueManager>().NowAP(), ap - 80);  // two areas, and two tickets
    EXPECT_EQ(StagePlay::TicketsHeld(), 0u);
}

TEST_F(LateStages, AFirstWinTakesTheLockOffTheNextChallenge) {
    for (int won : {0, 3}) {  // the fifth begins below the edge of the list
        StageChallengeWnd::Create(OpenStageMapInfo {true, StagePlay::StagesOf(105)[won]->Id});
        EXPECT_EQ(TextOf<StageChallengeWnd>("_areaTitle"), "Forest Picnic");
        const Handle<Component> next = CellOf<StageChallengeWnd>("_scroller", won + 1);
        EXPECT_TRUE(PassUntil([&] { return Widget(next, "_unlockAni")->IsShown(); }, 1)) << won;
        Pass(1.1);
        EXPECT_FALSE(Widget(next, "_unlockAni")->IsShown() || Widget(next, "_lockCover")->IsShown());
    }
}
