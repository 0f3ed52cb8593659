#include "app/Doors.h"
#include "core/GameDefine.h"
#include "core/LoadMask.h"
#include "core/SolidColorMask.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/audio/AudioManager.h"
#include "core/platform/PlatformNative.h"
#include "protocol/Arrives.h"
#include "protocol/DamageBattles.h"
#include "protocol/GuildWars.h"
#include "protocol/Raids.h"
#include "protocol/Stages.h"
#include "rules/purchases/IAPRows.h"
#include "rules/towers/TowerRows.h"
#include "state/OpenStageMapInfo.h"
#include "state/managers/AutoNextBattleManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/LoopBattleManager.h"
#include "state/managers/StageManager.h"
#include "tests/driver/Glimpses.h"
#include "tests/rules/Tables.h"
#include "tests/ui/battle/EndingClient.h"
#include "ui/battle/ends/AutoNextBattleScreen.h"
#include "ui/battle/ends/BattleLoseShow.h"
#include "ui/battle/ends/BattleMenu.h"
#include "ui/battle/ends/BattleReport.h"
#include "ui/battle/ends/BossResults.h"
#include "ui/battle/ends/LoopBattleArea.h"
#include "ui/battle/loading/BattleLoadScreen.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/home/MainWnd.h"
#include "ui/shared/battle/StartBattle.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/widgets/progress/PlayerLevelUp.h"

using namespace game;

namespace {

using EndResult = M2C_BattleEnd::ResultType;

struct Endings : EndingClient {
    using EndingClient::EndingClient;

    void Dismiss() { Click<AlertWnd>("_sureBtn"); }
    void Answer(bool yes) { Click<AlertYesNoWnd>(yes ? "_sureBtn" : "_cancelBtn"); }
    void SkipOpening() { Click<BattleReport>("_jumpMask"); }
    Text Question() { return TextOf<AlertYesNoWnd>("_commentText"); }

    void ForgetStagesFrom(uint32_t stageId) {
        Server.Change([&](server::Player& player) {
            player.Get<M2C_LoadStage>()->Datas.RemoveIf([&](const Ref<StageData>& stage) { return stage->StageId >= stageId; });
        });
        Settle();
    }

    void OpenMenuInASkill() {
        PlayerPrefsManager::SkillShowSkip.Set(false);
        PlayerPrefsManager::AutoBattle.Set(true);
        Begin(StageBattle(*this, 10108));
        PassUntil([&] { return Wnd->Model().BattleOrders.Last()->Order == BattleOrder::OrderType::Unit_Use_Skill; }, 10);
        Press("_menuBtn");
    }
};

/// The late player, for whom no battle brings a level or opens a feature.
struct LateEndings : Endings {
    LateEndings() : Endings({.Player = "late"}) {}
};

struct SharedBoss : Endings {
    Guid RaidId;

    SharedBoss() {
        Server.Ignore<C2M_UpdateRaid>();
        Server.Ignore<C2M_UpdateGuildWarRaid>();
    }

    void BeginRaid() {
        const BattleEntry entry = SampleBattle(*this, BattleKind::Raid);
        RaidId = entry.BeginReply.As<M2C_CreateRaid>()->raid->Id;
        Begin(entry);
        Settle();
    }

    void Tell(const Guid& raidId, int64_t own, int64_t others, bool isOver = false) {
        auto raid = New<RaidClient>();
        raid->Id = raidId;
        raid->Dmgs = {New<RaidDmgData>({.AccountId = Server.Player().Id(), .Dmg = own}), New<RaidDmgData>({.Dmg = others})};
        Server.Send(New<M2C_UpdateRaid>({.result = M2C_UpdateRaid::ResultType::Success, .raid = raid, .battleEnd = isOver}));
        Settle();
    }
};

}  // namespace

TEST_F(Endings, AFirstWinPlaysItsStoryAndReportsWhatTheServerGranted) {
    ForgetStagesFrom(10104);
    Server.Change([](server::Player& player) { player.Account()->Level = 1; });
    Service<LoopBattleManager>().Start(3);
    PlayByItself(StageBattle(*this, 10104));
    EXPECT_EQ(Stories, Array<uint32_t> {60104});
    EXPECT_TRUE(Service<StageManager>().StageIsPass(10104));
    EXPECT_EQ(TextOf<BattleReport>("_addExp"), Format("+{0}", Tables().Stage.Find(10104)->PlayerExp));

    SkipOpening();
    Glimpses seen;
    seen.Look();
    EXPECT_EQ(seen.Lacks({"Head", "_stars"}), Array<Text>());
    Pass(3);
    EXPECT_EQ(Alert(), GetString(TextId("BattleEnd.RunEnds")));
    Dismiss();
    EXPECT_EQ(World::FindAll<PlayerLevelUp>().Count(), 1u);
    Click<PlayerLevelUp>("_enterBtn");
    for (Pass(2); CanPress("UnlockSystemWnd/_btn"); Pass(2)) Press("UnlockSystemWnd/_btn");
    PressBack();
    EXPECT_TRUE(HasLeft());
    EXPECT_EQ(Outcome.StageMap->StageId, 10104u);
    EXPECT_TRUE(Outcome.StageMap->IsFirstPass);
}

TEST_F(Endings, ATowerFloorHasItsEndStoryOnlyWithANewRecord) {
    TowerStageSetting floor = *Tables().TowerStage.Find(SampleBattle(*this, BattleKind::Tower).Data->Parameter1);
    floor.EndDialog = 77;
    game::Fill(Service<GameSettingContext>().TowerStage, {floor});
    M2C_BattleEnd reply {.Result = EndResult::Win, .Kind = BattleKind::Tower, .OldLevel = 999};
    for (uint32_t records : {0, 1}) {
        if (records) reply.UpdateActivityDialogRecord = {New<ActivityDialogRecordData>()};
        Server.Reply<C2M_BattleEnd>(reply);
        PlayByItself(ShortBattle(*this, BattleKind::Tower));
        EXPECT_EQ(std::ranges::count(Stories, floor.EndDialog), records);
        EXPECT_TRUE(Shown<BattleReport>());
    }
}

TEST_F(LateEndings, ANewOfferStopsAnAutomaticRunAndIsPresented) {
    auto update = New<CreateItemUpdateData>();
    for (Row<IAPSetting> product : Tables().IAP) {
        update->UpdateIAPOpenTimes.Add(New<IAPShopTimeOpenData>({.IAPId = product->Id, .CastNum = 9999, .StartTime = GData::ServerTime()}));
    }
    update->UpdateIAPOpenTimes = Service<IAPShopManager>().GetShowOpenTimeDatas(GData::ServerTime(), update->UpdateIAPOpenTimes);
    ASSERT_FALSE(update->UpdateIAPOpenTimes.IsEmpty());
    Server.Reply<C2M_BattleEnd>({.Result = EndResult::Win, .Parameter1 = kEasyStage, .OldLevel = 999, .CreateItemUpdateData = update});
    Service<AutoNextBattleManager>().Start();
    PlayByItself(StageBattle(*this, kEasyStage));
    EXPECT_FALSE(Service<AutoNextBattleManager>().Auto());
    SkipOpening();
    EXPECT_TRUE(Shown<IAPBuyConfirmWnd>());
    for (; Shown<IAPBuyConfirmWnd>(); Pass(1)) Press("IAPBuyConfirmWnd/_closeBtn");
    EXPECT_EQ(Alert(), GetString(TextId("BattleEnd.RunEnds")));
}

TEST_F(LateEndings, FromTheHomeSceneIntoABattleAndBack) {
    ConnectDoors();
    PlayerPrefsManager::AutoBattle.Set(true);
    auto isHome = [] {
        return World::FindFirst<MainWnd>() && !World::FindFirst<SolidColorMask>() && !GData::PermanentControl->IsWndOpening;
    };
    GData::PermanentControl->OpenMainScene();
    ASSERT_TRUE(PassUntil(isHome, 10));
    for (int visit = 0; visit < 2; ++visit) {
        ASSERT_TRUE(StartBattle(StageBattle(*this, kEasyStage)));
        PlayNext();
        EXPECT_FALSE(World::FindFirst<MainWnd>());
        SkipOpening();
        Click<BattleReport>("_backBtn");
        ASSERT_TRUE(PassUntil(isHome, 10));
        EXPECT_TRUE(Shown<MainWnd>());
        for (const Text& path : HeldAssets()) EXPECT_FALSE(path.Contains("GUI/Battle/") || path.Contains("BattleMap")) << path;
    }
}

TEST_F(Endings, RewardsAreSummedWithoutTouchingTheReply) {
    auto reward = [](uint32_t id, uint32_t amount, bool sold = false) {
        return New<ShowGetResult>({.ShowId = id, .ShowAmount = amount, .AutoSell = sold});
    };
    auto reply = New<M2C_BattleEnd>({.ShowGetResults = {reward(1, 2), nullptr, reward(1, 1, true), reward(2, 7), reward(1, 3)},
                                     .GuildWarInfo = New<BattleEndGuildWarInfo>({.GetGuildWarRes = 9})});
    Array<uint32_t> amounts;
    for (const Ref<ShowGetResult>& shown : BattleReportInfo(reply).ShowGetResults) amounts.Add(shown->ShowAmount);
    EXPECT_EQ(amounts, (Array<uint32_t> {5, 1, 7, 9}));
    EXPECT_EQ(reply->ShowGetResults[0]->ShowAmount, 2u);
}

TEST_F(Endings, ATamperedListOfStepsIsRefusedAndThePlayerGetsOut) {
    PlayerPrefsManager::AutoBattle.Set(true);
    Begin(StageBattle(*this, kEasyStage));
    // Repeats the heroes' commands within one round.
    auto& steps = const_cast<BattleModel&>(Wnd->Model()).BattleOrders;
    auto commands = [&] {
        return std::ranges::find(steps, BattleOrder::OrderType::Set_Unit_Use_Skill, [](auto& step) { return step->Order; });
    };
    PassUntil([&] { return commands() != steps.end(); }, 30);
    steps.Insert(commands() - steps.begin(), *commands());
    const auto money = Server.Player().Coins().Money;
    PlayToEnd(*this, Wnd);

    EXPECT_EQ(Alert(), GetString(197));
    EXPECT_EQ(Server.Player().Coins().Money, money);
    Dismiss();
    EXPECT_TRUE(HasLeft());
}

TEST_F(Endings, ARefusalWithoutATextLeadsOutAlsoWhenAnotherAlertTakesItsPlace) {
    Server.Reply<C2M_BattleEnd>({.Result = EndResult::Tower_Stage_XmlNull});
    PlayByItself(ShortBattle(*this, BattleKind::Tower));
    EXPECT_EQ(Alert(), FormatString(1009, "Tower_Stage_XmlNull"));
    PermanentControl::OpenTimeOutAlert();
    PressBack();
    EXPECT_TRUE(HasLeft());
}

TEST_F(Endings, ABattleThatBreaksOffLeadsOut) {
    PlayerPrefsManager::AutoBattle.Set(true);
    Begin(ShortBattle(*this, BattleKind::Normal));
    Wnd->Object().Find("_roundShow")->Destroy();
    PassUntil([&] { return !Wnd; }, 30);
    EXPECT_TRUE(HasLeft());
    EXPECT_EQ(TakeErrors(), Array<Text> {"BattleWnd.Routine: Object reference is null."});
}

TEST_F(Endings, ABattleThatBreaksOffWhileItLoadsLeadsBack) {
    BattleEntry entry = StageBattle(*this, kEasyStage);
    entry.Back = ReturnTo(+[](const BattleOutcome& outcome) { Outcome = outcome; });
    Wnd = OpenBattle(*this, entry);
    ASSERT_TRUE(PassUntil([] { return bool(World::FindFirst<BattleLoadScreen>()); }, 3));
    World::FindFirst<BattleLoadScreen>()->Close();
    EXPECT_TRUE(HasLeft());
    EXPECT_TRUE(Outcome.Battle);
    EXPECT_EQ(TakeErrors(), Array<Text> {"BattleWnd.Routine: The battle's load screen has failed."});
}

TEST_F(Endings, AVerdictThatCannotBeShownLeadsOut) {
    PlayerPrefsManager::AutoBattle.Set(true);
    Begin(StageBattle(*this, kEasyStage));
    Wnd->Object().Find("_raidInfo")->Destroy();  // the report has to hide it
    PlayToEnd(*this, Wnd);
    EXPECT_TRUE(HasLeft());
    EXPECT_EQ(TakeErrors(), Array<Text> {"BattleEnding.Routine: Object reference is null."});
}

TEST_F(Endings, AFailedVerificationLeadsOut) {
    Server.Reply<C2M_VerifyArriveBossBattle>({.result = M2C_VerifyArriveBossBattle::ResultType::Verify_Failed});
    PlayByItself(ShortBattle(*this, BattleKind::ArriveBoss));
    EXPECT_EQ(Alert(), FormatString(1009, "Verify_Failed"));
    Dismiss();
    EXPECT_TRUE(HasLeft());
}

TEST_F(Endings, AResultIsSentAgainOrGivenUp) {
    Server.Ignore<C2M_BattleEnd>();
    PlayByItself(StageBattle(*this, kEasyStage));
    const Ref<C2M_BattleEnd> first = Server.Last<C2M_BattleEnd>();
    Pass(11);
    EXPECT_EQ(Question(), GetString(129));
    Answer(true);
    EXPECT_NE(Server.Last<C2M_BattleEnd>(), first);
    EXPECT_EQ(Server.Last<C2M_BattleEnd>()->Orders.Count(), first->Orders.Count());
    Pass(11);
    Answer(false);
    EXPECT_TRUE(HasLeft());
}

TEST_F(Endings, TheResultOutlastsALostConnectionAndASilentServer) {
    PlayerPrefsManager::AutoBattle.Set(true);
    Begin(StageBattle(*this, kEasyStage));
    Server.CutConnections();
    Server.IsSilent = true;
    PlayToEnd(*this, Wnd);
    ASSERT_TRUE(PassUntil([] { return bool(AlertWnd::Instance); }, 40));
    Server.IsSilent = false;
    Dismiss();
    ASSERT_TRUE(PassUntil([] { return bool(World::FindFirst<BattleReport>()); }, 10));
    SkipOpening();
    Click<BattleReport>("_backBtn");
    EXPECT_TRUE(HasLeft());
}

TEST_F(Endings, TheResultIsSentFromBehindTheAlertOfATimeOut) {
    PlayerPrefsManager::AutoBattle.Set(true);
    Begin(StageBattle(*this, kEasyStage));
    PermanentControl::OpenTimeOutAlert();
    PlayToEnd(*this, Wnd);
    EXPECT_TRUE(PassUntil([] { return bool(World::FindFirst<BattleReport>()); }, 10));
    EXPECT_FALSE(World::FindFirst<AlertYesNoWnd>());
    EXPECT_EQ(AlertWnd::Instance->CommentText()->text, GetString(1006));
}

TEST_F(Endings, TheResultIsSentAlsoAfterATimeOutAlertHasGoneWithoutItsOk) {
    PlayerPrefsManager::AutoBattle.Set(true);
    Begin(StageBattle(*this, kEasyStage));
    PermanentControl::OpenTimeOutAlert();
    AlertWnd::Instance->Delete();
    PlayToEnd(*this, Wnd);
    EXPECT_TRUE(PassUntil([] { return bool(World::FindFirst<BattleReport>()); }, 10));
    EXPECT_FALSE(AlertWnd::Instance || World::FindFirst<AlertYesNoWnd>());
}

TEST_F(Endings, AServerThatStaysSilentAfterALostConnectionDoesNotHoldThePlayer) {
    PlayerPrefsManager::AutoBattle.Set(true);
    for (bool comesBack : {true, false}) {
        Begin(StageBattle(*this, kEasyStage));
        Server.CutConnections();
        Server.IsSilent = true;
        PlayToEnd(*this, Wnd);
        ASSERT_TRUE(PassUntil([] { return bool(AlertWnd::Instance); }, 15));
        Dismiss();
        ASSERT_TRUE(PassUntil([] { return bool(World::FindFirst<AlertYesNoWnd>()); }, 20));
        EXPECT_EQ(Question(), GetString(129));
        EXPECT_FALSE(AlertWnd::Instance);
        Server.IsSilent = !comesBack;
        Answer(comesBack);
        if (comesBack) ASSERT_TRUE(PassUntil([] { return bool(World::FindFirst<BattleReport>()); }, 10));
    }
    EXPECT_TRUE(HasLeft());
    Pass(30);
    EXPECT_FALSE(AlertWnd::Instance);
}

TEST_F(Endings, AServerOutOfReachAsksOneQuestionAtATime) {
    PlayerPrefsManager::AutoBattle.Set(true);
    Begin(StageBattle(*this, kEasyStage));
    const auto connect = std::exchange(PlatformNative::ConnectInstead, [] { return nullptr; });
    Server.CutConnections();
    PlayToEnd(*this, Wnd);
    ASSERT_TRUE(PassUntil([] { return bool(World::FindFirst<AlertYesNoWnd>()); }, 5));
    EXPECT_EQ(Question(), GetString(1006));
    Pass(26);
    EXPECT_EQ(World::FindAll<AlertYesNoWnd>().Count(), 1u);
    EXPECT_EQ(Question(), GetString(129));
    PlatformNative::ConnectInstead = connect;
    Answer(true);
    EXPECT_TRUE(PassUntil([] { return bool(World::FindFirst<BattleReport>()); }, 10));
}

TEST_F(Endings, ARefusedResumeLeadsToTheTitleAlone) {
    PlayerPrefsManager::AutoBattle.Set(true);
    Begin(StageBattle(*this, kEasyStage));
    Server.CutConnections();
    Server.Change([](server::Player& player) { player.Account()->LoginCheckKey = Guid::NewGuid(); });
    PlayToEnd(*this, Wnd);
    ASSERT_TRUE(PassUntil([] { return bool(AlertWnd::Instance); }, 5));
    Pass(30);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(4028));
    EXPECT_FALSE(World::FindFirst<AlertYesNoWnd>());
}

TEST_F(Endings, TheLosePanelOutlastsARefusedStart) {
    Server.Reply<C2M_BattleEnd>({.Result = EndResult::Lose});
    PlayByItself(StageBattle(*this, kEasyStage));
    for (auto result : {CreateBattleResultType::Success /* but no battle */, CreateBattleResultType::Stage_Close}) {
        Server.Reply<C2M_CreateBattle>({.Result = result});
        Click<BattleLoseShow>("_battleAgainBtn");
        Dismiss();
    }
    Click<BattleLoseShow>("_heroBtn");
    EXPECT_TRUE(PassUntil([&] { return !Wnd; }, 3));
    EXPECT_FALSE(Outcome.Battle);  // the battle's own way back was not taken
}

struct LostTutorial : Endings, testing::WithParamInterface<std::pair<EndResult, const char*>> {};
INSTANTIATE_TEST_SUITE_P(Buttons, LostTutorial,
                         testing::Values(std::pair(EndResult::Lose, "BattleLoseShow/_heroBtn"),
                                         std::pair(EndResult::Lose, "BattleLoseShow/_backBtn"),
                                         std::pair(EndResult::Lose, "BattleLoseShow/_battleAgainBtn"),
                                         std::pair(EndResult::Tower_Stage_XmlNull, "AlertWnd/_sureBtn")));

TEST_P(LostTutorial, IsLeftOnlyAfterAFreshLogin) {
    const auto& [result, button] = GetParam();
    Server.Reply<C2M_BattleEnd>({.Result = result});
    PlayByItself(StageBattle(*this, kEasyStage));
    StartTutorial();
    GuideWnd::Instance->Battl2_Round1_Start(Wnd);
    Press(button);
    EXPECT_TRUE(HasLeft());
    EXPECT_TRUE(Server.Last<C2M_ClientReconnect>());
    EXPECT_FALSE(GuideWnd::Instance);
}

TEST_F(Endings, AReplayIsJudgedForItsViewerWithoutTheServer) {
    BattleEntry entry = ShortBattle(*this, BattleKind::PVP);
    entry.IsReplay = true;
    PlayByItself(entry);
    ASSERT_EQ(Wnd->Model().Result, RulingResult::Left_Win);
    EXPECT_FALSE(Server.Last<C2M_BattleEnd>());
    EXPECT_FALSE(CanPress("_heroBtn"));
    PressBack();
    EXPECT_TRUE(HasLeft());
}

TEST_F(Endings, BeatenAttackersDontCheerInTheDefendersReplay) {
    BattleEntry entry = SampleBattle(*this, BattleKind::PVP);
    entry.IsReplay = true;
    for (const Ref<CreateBattleHero>& attacker : entry.Data->HeroWaves[0]->Heros) attacker->StartHP = 1;
    PlayByItself(entry);
    ASSERT_EQ(Wnd->Model().Result, RulingResult::Right_Win);
    ASSERT_TRUE(Shown<BattleReport>());
    const Asset<AudioClip> said = Service<AudioManager>().VoicePlayer()->RecordInfo().Clip;
    EXPECT_TRUE(!said || said->Name != "BattleWin");
}

TEST_F(Endings, ADamageReportShowsEachTierBeforeItLeaves) {
    Server.Ignore<C2M_VerifyDamageBattle>();
    PlayByItself(ShortBattle(*this, BattleKind::DamageBattle));
    Pass(11);
    Server.Reply<C2M_VerifyDamageBattle>({.result = M2C_VerifyDamageBattle::ResultType::Success,
                                          .settingId = 1,
                                          .selfRanking = New<DamageBattlePlayerAllRanking>(),
                                          .tdlvRewardDmgs = {100000, 7, 10000}});
    Answer(true);  // it is sent again
    for (const char* tier : {"10000", "100000"}) {
        PressBack();
        EXPECT_EQ(TextOf<DamageBattleTDLVRewardPerform>("_dmgText"), tier);
        PressBack();
    }
    PressBack();
    EXPECT_TRUE(HasLeft());
    EXPECT_TRUE(Outcome.SelfRanking);
}

// The menu.

TEST_F(Endings, TheMenuHoldsASkillAndLetsItGoOn) {
    OpenMenuInASkill();
    const uint32_t steps = Wnd->Model().BattleOrders.Count();
    Pass(5);
    EXPECT_EQ(Wnd->Model().BattleOrders.Count(), steps);
    Click<BattleMenu>("_exitBattleBtn");
    Answer(false);
    PressBack();
    EXPECT_EQ(Clock::Scale(), 3);
    PlayToEnd(*this, Wnd, 0.2);
    EXPECT_EQ(RecordFaults(*this, *Wnd), "");
}

TEST_F(Endings, TheMenuLeavesInTheMidstOfASkillAlsoAfterATimeOut) {
    OpenMenuInASkill();
    Server.Ignore<C2M_ExitBattle>();
    Click<BattleMenu>("_exitBattleBtn");
    Answer(true);
    Pass(11);
    EXPECT_EQ(Alert(), GetString(106));
    Dismiss();

    Server.Reply<C2M_ExitBattle>({.IsAlertGuildWarPt = true});
    Click<BattleMenu>("_exitBattleBtn");
    Answer(true);
    EXPECT_EQ(Question(), GetString(1302));
    Answer(false);
    EXPECT_TRUE(HasLeft());
}

TEST_F(Endings, LeavingEndsTheRepeatsWithoutAQuestionAboutTheGuildWar) {
    Service<LoopBattleManager>().Start(3);
    Server.Reply<C2M_ExitBattle>({.IsAlertGuildWarPt = true});
    OpenMenuInASkill();
    Click<BattleMenu>("_exitBattleBtn");
    Answer(true);
    EXPECT_TRUE(HasLeft());
    EXPECT_FALSE(Service<LoopBattleManager>().Looping());
}

TEST_F(Endings, LeavingAMatchGivesItUp) {
    Begin(SampleBattle(*this, BattleKind::PVP));
    while (!Shown<BattleMenu>()) Press("_menuBtn");
    Click<BattleMenu>("_exitBattleBtn");
    EXPECT_EQ(Question(), GetString(255));
    Answer(true);
    EXPECT_TRUE(Server.Last<C2M_BattleEnd>()->PVPExit);
    EXPECT_TRUE(HasLeft());
}

// From battle to battle.

TEST_F(LateEndings, ThreeRepeatsAreThreeBattles) {
    Service<LoopBattleManager>().Start(3);
    Begin(StageBattle(*this, kEasyStage));
    PlayToEnd(*this, Wnd);
    Pass(3);
    EXPECT_TRUE(Sees("Next run"));
    Click<LoopBattleArea>("_changeStateBtn");
    Pass(8);
    EXPECT_EQ(Service<LoopBattleManager>().Times(), 3);
    EXPECT_FALSE(Sees("Next run"));
    Click<LoopBattleArea>("_changeStateBtn");
    PlayNext();
    PlayNext();
    Pass(8);
    EXPECT_EQ(Alert(), GetString(174));
    EXPECT_EQ(std::ranges::count_if(Server.TakeRequests(), [](const Text& name) { return name.Contains("C2M_BattleEnd"); }), 3);
    Dismiss();
    Click<BattleReport>("_backBtn");
    EXPECT_TRUE(HasLeft());
}

TEST_F(LateEndings, RepeatsEndWhenTheNextOneIsRefused) {
    Service<LoopBattleManager>().Start(3);
    PlayByItself(StageBattle(*this, kEasyStage));
    Server.Change([](server::Player& player) { player.SetAP(0); });
    Pass(9);
    Dismiss();
    EXPECT_FALSE(Service<LoopBattleManager>().Looping());
    EXPECT_FALSE(Sees(GetString(172)));  // "Starting soon"
}

TEST_F(LateEndings, RepeatsEndWhenTheNextOneGetsNoReply) {
    Service<LoopBattleManager>().Start(3);
    PlayByItself(StageBattle(*this, kEasyStage));
    Server.Ignore<C2M_CreateBattle>();
    Pass(20);
    EXPECT_EQ(Alert(), GetString(1006));
    Dismiss();
    EXPECT_FALSE(Service<LoopBattleManager>().Looping());
    EXPECT_FALSE(Sees(GetString(172)));
}

TEST_F(LateEndings, TheNextBattleWaitsForWhatLiesOverTheReport) {
    Service<LoopBattleManager>().Start(2);
    PlayByItself(StageBattle(*this, kEasyStage));
    SkipOpening();
    Press(CellOf<BattleReport>("_scroller", 0));
    Pass(8);
    EXPECT_TRUE(Wnd);
    PressBack();
    PlayNext();
    EXPECT_FALSE(Service<LoopBattleManager>().Pausing());
}

TEST_F(LateEndings, TapsThatGoOnAfterSkippingTheReportsOpeningPayForNoBattle) {
    PlayByItself(StageBattle(*this, kEasyStage));
    SkipOpening();
    Settle();
    const Vector2 again = Engine.PlaceOf(Widget<BattleReport>("_battleAgainBtn"));
    Click<BattleReport>("_battleAgainBtn");
    PlayNext();
    ASSERT_TRUE(PassUntil([] { return bool(World::FindFirst<BattleReport>()); }, 5));
    const Ref<C2M_CreateBattle> before = Server.Last<C2M_CreateBattle>();
    const auto click = [&] {
        Engine.Press(again);
        Engine.Release();
        Pass(0.2);
        return Server.Last<C2M_CreateBattle>() != before;
    };
    EXPECT_FALSE(click() || click());
    Pass(0.4);
    EXPECT_FALSE(click());
    Pass(1);
    EXPECT_TRUE(click());
}

TEST_F(LateEndings, ABattleWhoseMapIsMissingDoesNotOpenOnThePreviousMap) {
    PlayByItself(StageBattle(*this, kEasyStage));
    StageSetting stage = *Tables().Stage.Find(kEasyStage);
    stage.BattleMap = "Nowhere";
    game::Fill(Service<GameSettingContext>().Stage, {stage});
    SkipOpening();
    Click<BattleReport>("_battleAgainBtn");
    ASSERT_TRUE(PassUntil([] { return bool(World::FindFirst<AlertYesNoWnd>()); }, 3));
    Answer(false);
    EXPECT_EQ(Exits, 1);
    EXPECT_EQ(World::FindAll<BattleWnd>().Count(), 1u);
    EXPECT_TRUE(TakeErrors().Contains("The battle cannot open: no map " + GameDefine::BattleMapPath("Nowhere")));
}

TEST_F(LateEndings, TheNextStageMayBeAStoryWhichLeadsBackToTheMap) {
    ForgetStagesFrom(10201);
    PlayByItself(StageBattle(*this, 10107));
    SkipOpening();
    Click<BattleReport>("_nextStageBtn");
    PressBack();  // too late: the screen goes dark
    PlayNext();
    SkipOpening();
    Server.Reply<C2M_StageStoryRead>({.Result = M2C_StageStoryRead::ResultType::StageIsRead});
    Click<BattleReport>("_nextStageBtn");
    EXPECT_EQ(Alert(), GetString(7106));
    Dismiss();
    Server.Restore<C2M_StageStoryRead>();
    Click<BattleReport>("_nextStageBtn");
    EXPECT_TRUE(HasLeft());
    EXPECT_EQ(Stories, Array<uint32_t> {10201});
    EXPECT_EQ(Outcome.Battle->Parameter1, 10108u);
    EXPECT_EQ(Outcome.StageMap->StageId, 10201u);
    EXPECT_FALSE(Outcome.StageMap->ShowResult.IsEmpty());
}

TEST_F(LateEndings, AnAutomaticRunSkipsStoriesAndStopsWithoutStamina) {
    ForgetStagesFrom(10201);
    StageMapOpenSelect& map = Service<StageManager>().StageMapOpen;
    map.SetSelect(Tables().Stage.Find(10108));
    Service<AutoNextBattleManager>().Start();
    Begin(StageBattle(*this, 10108));
    Click<AutoNextBattleScreen>("_stopBtn");
    PlayToEnd(*this, Wnd);
    Pass(8);
    EXPECT_TRUE(Wnd);  // waits for the answer
    Answer(false);
    PlayNext();
    EXPECT_EQ(Wnd->Model().Parameter1(), 10202u);
    EXPECT_EQ(map.SelectStageId, 10202u);
    EXPECT_TRUE(Service<StageManager>().StageIsPass(10201));
    EXPECT_TRUE(Stories.IsEmpty());

    Server.Change([](server::Player& player) { player.SetAP(0); });
    Pass(4);
    EXPECT_TRUE(Shown<AlertWnd>());
    EXPECT_FALSE(Service<AutoNextBattleManager>().Auto());
    EXPECT_FALSE(Shown<AutoNextBattleScreen>());
}

TEST_F(Endings, AnAutomaticRunEndsWhenItsSceneIsTakenAway) {
    Service<AutoNextBattleManager>().Start();
    Begin(StageBattle(*this, kEasyStage));
    Wnd->Object().Destroy();
    Settle();
    EXPECT_FALSE(Service<AutoNextBattleManager>().Auto());
    EXPECT_FALSE(World::FindFirst<AutoNextBattleScreen>());
}

TEST_F(Endings, ABattleThatIsCutOffWhileItOpensBlocksNoOther) {
    Service<LoopBattleManager>().Start(3);
    EXPECT_TRUE(StartBattle({.Data = StageBattle(*this, kEasyStage).Data}));
    EXPECT_TRUE(BattleWnd::IsBattleOpen);
    GData::PermanentControl->Object().Destroy();  // as by the title, to which a lost session leads
    Engine.Step();
    EXPECT_FALSE(BattleWnd::IsBattleOpen);
    EXPECT_FALSE(Service<LoopBattleManager>().Looping());
}

TEST_F(Endings, OnlyOneStartReplyOpensABattle) {
    auto refusal = New<M2C_CreateBattle>({.Result = CreateBattleResultType::AP_Not_Enough});
    auto granted = New<M2C_CreateBattle>({.Result = CreateBattleResultType::Success});
    for (const auto& reply : {refusal, granted}) {
        EXPECT_FALSE(StartBattle(reply, {}));
        EXPECT_FALSE(BattleWnd::IsBattleOpen);
        Dismiss();
    }
    granted->Data = StageBattle(*this, kEasyStage).Data;
    EXPECT_TRUE(StartBattle(granted, {}));
    EXPECT_FALSE(StartBattle(granted, {}));
    StartBattle(refusal, {});
    EXPECT_FALSE(AlertWnd::Instance);
    StartBattle(refusal, {}, LateRefusal::Shown);
    EXPECT_TRUE(AlertWnd::Instance);
    EXPECT_TRUE(PassUntil([] { return bool(World::FindFirst<BattleWnd>()); }, 3));
}

TEST_F(Endings, TheMapOfABattleLoadsUnderTheWaitingSign) {
    const auto isLoading = [] { return World::FindFirst<LoadMask>()->IsLoading(); };
    EXPECT_TRUE(StartBattle({.Data = StageBattle(*this, kEasyStage).Data}));
    EXPECT_TRUE(PassUntil(isLoading, 3));
    EXPECT_FALSE(World::FindFirst<BattleWnd>());
    EXPECT_TRUE(PassUntil([] { return bool(World::FindFirst<BattleWnd>()); }, 3));
    EXPECT_FALSE(isLoading());
}

// Shared bosses.

TEST_F(SharedBoss, OnlyNewDamageByOthersBecomesAStep) {
    BeginRaid();
    Tell(RaidId, 500, 100);
    Tell(RaidId, 900, 100);
    Tell(Server.Player().NewId(), 0, 5000);
    Tell(RaidId, 900, 130);
    EXPECT_EQ(Wnd->Model().BossOtherDmg, 130);
    Server.TakeRequests();
    Pass(10.2);
    EXPECT_EQ(Server.TakeRequests().Count(), 2u);
    EXPECT_EQ(Server.Last<C2M_UpdateRaid>()->Orders.Last()->LongValue, 30);
    EXPECT_EQ(Server.Last<C2M_UpdateRaid>()->selfDmg, 0);
}

TEST_F(SharedBoss, AnEndWithoutItsNoticeTimesOut) {
    BeginRaid();
    Tell(RaidId, 0, 1, /*isOver=*/true);
    Server.TakeRequests();
    Pass(10.2);
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
    EXPECT_EQ(Alert(), GetString(1006));
    Dismiss();
    EXPECT_TRUE(HasLeft());
}

TEST_F(SharedBoss, TheWaitForTheNoticeShowsTheSignOfARequest) {
    PlayByItself(ShortBattle(*this, BattleKind::GuildWar));
    const auto isConnecting = [] { return World::FindFirst<LoadMask>()->IsConnecting(); };
    EXPECT_TRUE(isConnecting());
    Server.Send(New<M2C_EndGuildWarRaid>({.bossHP = 1}));
    Pass(1);
    EXPECT_FALSE(isConnecting());
}

TEST_F(SharedBoss, ALateNoticeTakesThePlaceOfTheTimeOut) {
    PlayByItself(ShortBattle(*this, BattleKind::GuildWar));
    Pass(11);
    EXPECT_EQ(Alert(), GetString(1006));
    Server.Send(New<M2C_EndGuildWarRaid>({.bossHP = 1}));
    Pass(1);
    EXPECT_FALSE(AlertWnd::Instance);
    EXPECT_TRUE(Shown<GuildBossDamageResultWnd>());
}

TEST_F(SharedBoss, ARefusedFinalUpdateLeadsOut) {
    PlayByItself(ShortBattle(*this, BattleKind::GuildWar));
    EXPECT_TRUE(Server.Last<C2M_UpdateGuildWarRaid>()->ClientEnd);
    Server.Send(New<M2C_UpdateGuildWarRaid>({.Result = M2C_UpdateGuildWarRaid::ResultType::VerifyFailed, .ClientEnd = true}));
    Pass(11);
    EXPECT_EQ(Alert(), FormatString(198, 2));
    Dismiss();
    EXPECT_TRUE(HasLeft());
}

TEST_F(SharedBoss, AnEndNoticeClosesTheMenusQuestionAndMayNameNoBoss) {
    Begin(SampleBattle(*this, BattleKind::GuildWar));
    Press("_menuBtn");
    Click<BattleMenu>("_exitBattleBtn");
    Server.Send(New<M2C_EndGuildWarRaid>({.bossDmg = 5, .bossHP = 0}));
    Pass(2);
    EXPECT_FALSE(Shown<AlertYesNoWnd>());
    EXPECT_EQ(TextOf<GuildBossDamageResultWnd>("_damageShare"), FormatString(182, 0));
    PressBack();
    Click<BattleReport>("_backBtn");
    EXPECT_TRUE(HasLeft());
}

TEST_F(SharedBoss, TheReportReplacesPopupsOfTheRaidInfo) {
    for (const char* button : {"_playerBtn", "_helpBtn"}) {
        BeginRaid();
        Press(button);
        EXPECT_FALSE(CanPress("_menuBtn"));
        Server.Send(New<M2C_EndRaid>());
        Pass(2);
        Press("RaidBossBattleReportWnd/_closeBtn");
        EXPECT_TRUE(HasLeft());
        Exits = 0;
    }
}

TEST_F(SharedBoss, TheEndScreenBreaksOffTheSkillBehindIt) {
    PlayerPrefsManager::AutoBattle.Set(true);
    PlayerPrefsManager::SkillShowSkip.Set(false);
    Begin(SampleBattle(*this, BattleKind::GuildWar));
    auto isInASkill = [&] { return Wnd->Model().BattleOrders.Last()->Order == BattleOrder::OrderType::Unit_Use_Skill; };
    auto isAway = [](const Handle<UnitControl>& view) { return view->IsLeft() && view->Object().Position() != view->InitialPosition; };
    auto isAnybodyAway = [&] { return std::ranges::any_of(World::FindAll<UnitControl>(), isAway); };
    ASSERT_TRUE(PassUntil([&] { return isInASkill() && isAnybodyAway(); }, 20));
    Server.Send(New<M2C_EndGuildWarRaid>({.bossHP = 1}));
    Pass(8);
    EXPECT_TRUE(isInASkill());
    EXPECT_FALSE(isAnybodyAway());
    EXPECT_EQ(Clock::Scale(), 1);
}

TEST_F(SharedBoss, TheSlowMotionBehindAnEndScreenDoesNotChangeItsSpeed) {
    PlayerPrefsManager::AutoBattle.Set(true);
    PlayerPrefsManager::SkillShowSkip.Set(false);
    BattleEntry entry = SampleBattle(*this, BattleKind::GuildWar);
    BeginWithAce(entry);
    Begin(entry);
    ASSERT_TRUE(PassUntil([] { return Clock::Scale() > 1 && Clock::Scale() < 3; }, 20));
    Server.Send(New<M2C_EndGuildWarRaid>({.bossHP = 1}));
    Pass(10);
    EXPECT_TRUE(Shown<GuildBossDamageResultWnd>());
    EXPECT_EQ(Clock::Scale(), 1);
}

TEST_F(SharedBoss, RepeatsAskForTheSameRaidUntilOneIsRefused) {
    const BattleEntry first = ShortBattle(*this, BattleKind::Raid), second = ShortBattle(*this, BattleKind::Raid);
    const Ref<RaidClient> raid = first.BeginReply.As<M2C_CreateRaid>()->raid;
    raid->FriendHelp = raid->GuildHelp = true;
    Server.Reply<C2M_CreateRaid>(*second.BeginReply.As<M2C_CreateRaid>());
    auto& loop = Service<LoopBattleManager>();
    loop.Start(5);
    PlayByItself(first);
    Shown<LoopBattleArea>()->StartCountdown();  // as the raid's report does
    PlayNext();
    const Ref<C2M_CreateRaid> asked = Server.Last<C2M_CreateRaid>();
    EXPECT_EQ(std::tuple(asked->settingId, asked->friendHelp, asked->guildHelp, asked->worldHelp),
              std::tuple(raid->SettingId, false, true, false));
    EXPECT_EQ(loop.Times(), 4);
    EXPECT_EQ(Server.Last<C2M_UpdateRaid>()->id, second.BeginReply.As<M2C_CreateRaid>()->raid->Id);

    Server.Reply<C2M_CreateRaid>({.result = M2C_CreateRaid::ResultType::No_Pre_Stage});
    Shown<LoopBattleArea>()->StartCountdown();
    Pass(6);
    EXPECT_EQ(Alert(), GetString(21095));
    EXPECT_FALSE(loop.Looping());
}

TEST_F(SharedBoss, TheOwnerCallsForHelpAndCannotTakeItBack) {
    Server.Reply<C2M_UpdateRaidHelp>({.worldHelp = true});
    BeginRaid();
    Press("_helpBtn");
    Press("_sureBtn");
    EXPECT_FALSE(Server.Last<C2M_UpdateRaidHelp>());
    Press("_helpBtn");
    Press("_worldBtn");
    Press("_sureBtn");
    EXPECT_TRUE(Server.Last<C2M_UpdateRaidHelp>()->worldHelp);
    EXPECT_TRUE(Sees("Everyone"));
    Press("_helpBtn");
    EXPECT_FALSE(CanPress("_worldBtn"));
    Server.Reply<C2M_UpdateRaidHelp>({.guildHelp = true, .worldHelp = true});
    Press("_guildBtn");
    Press("_sureBtn");
    EXPECT_FALSE(CanPress("_helpBtn"));

    Tell(RaidId, 0, 0);  // it is somebody else's raid now
    Press("_helpBtn");
    EXPECT_TRUE(Sees(GetString(21117)));
}
