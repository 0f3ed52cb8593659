/*
 * Drives the expedition windows through a test client and an in-process server, from choosing a
 * run to its report. A test usually sets the server's record with OpenMapAt, presses what a player
 * would press, and then compares the client's run, the requests the server received and the items
 * held. Stage ids carry their run: 2005 divided by 1000 gives run 2. Several tests replace, ignore
 * or delay a reply to show that the windows recover from it.
 */
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/time/Clock.h"
#include "protocol/Account.h"
#include "protocol/Battles.h"
#include "rules/battle/BattleUnit.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/Character.h"
#include "state/managers/ExpeditionManager.h"
#include "tests/ui/LateReply.h"
#include "tests/ui/Stock.h"
#include "tests/ui/battle/BattleClient.h"
#include "tests/ui/stages/expedition/ExpeditionSamples.h"
#include "ui/battle/ends/BattleLoseShow.h"
#include "ui/items/TreasureInfoWnd.h"
#include "ui/profile/SelectHeroMediumWnd.h"
#include "ui/shop/ShopWnd.h"
#include "ui/stages/expedition/ExpeditionSelectWnd.h"
#include "ui/stages/hp/HPStageInfoWnd.h"
#include "ui/widgets/counters/ResShowObj.h"

using namespace game;

namespace {

struct Expeditions : HomeClient {
    explicit Expeditions(const Text& player = "late") : HomeClient(player) {}

    static Ref<ExpeditionData> RunOf(uint32_t id) { return Service<ExpeditionManager>().GetData(id); }
    // The first wait lets the rewards come up before back is pressed, and the second lets the
    // window beneath take over again.
    void CloseRewards() {
        Pass(2);
        PressBack();
        Pass(2);
    }
};

// Uses an earlier player, who is not yet offered "Quick Finish" and for whom the event's card is
// still locked.
struct FirstExpedition : Expeditions {
    FirstExpedition() : Expeditions("mid") {}
};

}  // namespace

TEST_F(FirstExpedition, ALockedCardSaysWhyAndASuccessWithoutARecordOpensNothing) {
    ExpeditionSelectWnd::Create();
    Press("Festival Street");
    EXPECT_EQ(TakeAlert(*this), GetString(13023));

    // An empty reply counts as a success but carries no record. The client has to log an error and
    // open no map, and TakeErrors collects that error.
    Server.Reply<C2M_ExpeditionSelect>({});
    Press("Edge of the Map");
    EXPECT_FALSE(Sees("Quick Finish"));
    Press("Set Out");
    EXPECT_EQ(TakeErrors(), Array<Text> {"An expedition has begun without a record."});
    EXPECT_FALSE(Shown<ExpeditionMapWnd>());
}

// One sweep spends all three entries of the day, so the counter goes to "0/3" and the next press
// on the card brings only an alert.
TEST_F(Expeditions, ASweepUsesTheEntriesOfTheDay) {
    const uint32_t before = Held(kMapPiece);
    ExpeditionSelectWnd::Create();
    Press("Edge of the Map");
    Click<ExpeditionAlertYesNoWnd>("_skipBtn");
    Click<ExpeditionSkipWnd>("_sureBtn");
    CloseRewards();
    EXPECT_EQ(Server.Last<C2M_ExpeditionSkip>()->Times, 3);
    EXPECT_GT(Held(kMapPiece), before);
    EXPECT_EQ(TextOf<ExpeditionSelectWnd>("_useTimesText"), "0/3");
    Press("Edge of the Map");
    EXPECT_EQ(TakeAlert(*this), GetString(13209));
}

// Both maps share one counter. Exactly one call back is expected over the two, and destroying the
// window by hand must not add another.
TEST_F(Expeditions, WithoutARunTheMapGoesBack) {
    Owner caller;
    int backs = 0;
    ExpeditionMapWnd::Create(kNormalRun, {}, {&caller, [&] { ++backs; }});
    ExpeditionMapWnd::Create(kEventRun, {}, {&caller, [&] { ++backs; }});
    Pass(1);
    Shown<ExpeditionMapWnd>()->WndDestory();
    EXPECT_EQ(backs, 1);
}

TEST_F(Expeditions, TheStageInformationOpensByItselfOnce) {
    PlayerPrefsManager::IsExpeditionSpeed.Set(true);
    OpenMapAt(*this, 2001, /*isPending=*/true);
    // Nothing has opened this window by hand: the pending first stage does it. After the step to
    // 2002 it has to stay closed until _goBattleBtn is pressed.
    Click<HPStageInfoWnd>("_skipBattleBtn");
    CloseRewards();
    Press("Go Left");
    Pass(2);
    EXPECT_EQ(RunOf(kEventRun)->ExpeditionStageId, 2002u);
    EXPECT_FALSE(Shown<HPStageInfoWnd>());
    EXPECT_TRUE(Sees("Floor 2") && !Sees("Go Left"));
    Click<ExpeditionMapWnd>("_goBattleBtn");
    EXPECT_TRUE(Shown<HPStageInfoWnd>());
}

TEST_F(Expeditions, AChestTakesAKeyAndOnePassedByLeadsOn) {
    const uint32_t keys = Held(kKeyItem);
    OpenMapAt(*this, 1004, /*isPending=*/true);
    const Handle<SceneObject> glass = Widget<ExpeditionMapWnd>("_treasureInfoBtn")->Children().Last();
    Engine.Press(Engine.PlaceOf(glass) + Vector2(glass->Width() / 3, 0));  // where it stands out of its button
    Engine.Release();
    EXPECT_TRUE(Shown<TreasureInfoWnd>());
    PressBack();
    Press("Open");
    Press("AlertCostWnd/_sureBtn");
    CloseRewards();
    // Opening the chest costs one key. The step to the right then leads to a second chest, at
    // 1008, which is passed by instead.
    EXPECT_EQ(Held(kKeyItem), keys - 1);
    Press("Go Right");
    Pass(2);
    Press("Pass By");
    // Only one way leads on from 1008, so the question offers no right side, and its left button
    // both gives up the chest and steps to 1009.
    EXPECT_FALSE(Sees("Go Right"));
    Click<ExpeditionGiveUpTreasureWnd>("_leftBtn");
    Pass(2);
    EXPECT_EQ(RunOf(kNormalRun)->ExpeditionStageId, 1009u);
    EXPECT_EQ(RunOf(kNormalRun)->NoGetTreasureStages, "[1008]");
}

// Passing by a chest is two things, giving it up and taking a step. Here only the step is refused,
// so the chest stays given up and "Go Right" is offered without "Pass By".
TEST_F(Expeditions, AfterAChestARefusedStepStillOffersTheFork) {
    OpenMapAt(*this, 1003, /*isPending=*/true);
    Server.Reply<C2M_ExpeditionStageSelect>({.Result = M2C_ExpeditionStageSelect::ResultType::Load_Db_Fail});
    Press("Pass By");
    Click<ExpeditionGiveUpTreasureWnd>("_rightBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(13231));
    Pass(1);
    EXPECT_TRUE(Sees("Go Right") && !Sees("Pass By"));
}

TEST_F(Expeditions, AnEventRestartsForATicketButNotAtItsStart) {
    const uint32_t tickets = Held(kResetItem);
    OpenMapAt(*this, 2005);
    Press("Give Up");
    Press("AlertCostWnd/_sureBtn");
    // The leaving animation is there only for a while, so the test watches for it instead of
    // looking once after a fixed wait.
    EXPECT_TRUE(PassUntil([&] { return static_cast<bool>(Shown<ExpeditionLeaveObj>()); }, 1));
    Pass(4);
    EXPECT_EQ(Held(kResetItem), tickets - 1);
    // The restarted run stands on its first stage again, whose information has opened by itself
    // and covers the button. Giving up there is refused with an alert.
    Click<HPStageInfoWnd>("_closeBtn");
    Press("Give Up");
    EXPECT_EQ(TakeAlert(*this), GetString(13127));
}

TEST_F(Expeditions, TheReportRepeatsTheRouteAndRestarts) {
    const uint32_t tickets = Held(kResetItem), keys = Held(kKeyItem);
    // Stage 2009 with nothing pending is a finished run, so the report comes up in place of the
    // map.
    OpenMapAt(*this, 2009);
    EXPECT_EQ(TextOf<ExpeditionReportWnd>("_treasureCount"), "0/0");
    Click<ExpeditionReportWnd>("_selectSkipBtn");
    Click<ExpeditionSelectSkipWnd>("_sureBtn");
    CloseRewards();
    EXPECT_EQ(Held(kKeyItem), keys - 1);
    Click<ExpeditionReportWnd>("_resetBtn");
    Press("AlertCostWnd/_sureBtn");
    EXPECT_FALSE(Shown<ExpeditionReportWnd>() || Shown<ExpeditionLeaveObj>());
    // Two tickets go in all, over the repeated route, which also takes a key, and the restart that
    // puts the run back on 2001.
    EXPECT_EQ(Held(kResetItem), tickets - 2);
    EXPECT_EQ(RunOf(kEventRun)->ExpeditionStageId, 2001u);
}

// The clock's scale is shared by the whole client. A map destroyed in the middle of a fast step
// has to put it back from 3 to 1, or everything after it would run at triple speed.
TEST_F(Expeditions, LeavingInMidAnimationPutsTheTimeBack) {
    OpenMapAt(*this, 1002);
    Press("Fast Mode");
    Press("Go Left");
    EXPECT_EQ(Clock::Scale(), 3);
    Shown<ExpeditionMapWnd>()->WndDestory();
    Pass(0.1);
    EXPECT_EQ(Clock::Scale(), 1);
}

TEST_F(Expeditions, ABattleBeginsWithTheWoundsThatWereKept) {
    OpenMapAt(*this, 1001, /*isPending=*/true);
    Server.Change([](server::Player& player) {
        M2C_LoadExpedition& stored = *player.Get<M2C_LoadExpedition>();
        // The wound is given to the first member of the first team, because that hero is the one
        // read back below as the first of the first wave.
        stored.HeroStateDatas.Add(
            New<ExpeditionHeroStateData>({.Id = player.NewId(), .HeroId = stored.Teams[0]->Members[0]->HeroId, .HP = 7}));
        // A monster with 0 HP is dead and must be left out of the battle, which leaves one in its
        // wave. Records count waves from 1, the battle's arrays from 0.
        stored.MonsterStateDatas.Add(New<ExpeditionMonsterStateData>(
            {.Id = player.NewId(), .Wave = 1, .Position = Tables().MonsterGroup.Find(1013)->Position, .HP = 0}));
    });
    const auto battle = Server.Ask(New<C2M_CreateBattle>({.Kind = BattleKind::Expedition, .Parameter1 = kNormalRun}))->Data;
    ASSERT_TRUE(battle);
    // The request names the run, 1, while the battle that comes back names the stage the run
    // stands on, 1001.
    EXPECT_EQ(battle->Parameter1, 1001u);
    EXPECT_EQ(battle->HeroWaves[0]->Heros[0]->StartHP, 7);
    EXPECT_EQ(battle->MonsterWaves[0]->Monsters.Count(), 1u);
}

TEST_F(Expeditions, ALostBattleLeadsBackToItsStageWithTheWounds) {
    PlayerPrefsManager::AutoBattle.Set(true);
    PlayerPrefsManager::SkillShowSkip.Set(true);
    Guid hero;
    Server.Change([&](server::Player& player) {
        M2C_LoadExpedition& stored = *player.Get<M2C_LoadExpedition>();
        auto& members = stored.Teams[0]->Members;
        hero = members[0]->HeroId;
        // The right side is built in full before the assignment, so members[0] still means the old
        // team here. One hero at level 1 with 1 HP is left, which makes the defeat certain enough
        // to test.
        members = {New<ExpeditionTeamMemberData>({.Id = player.NewId(), .Wave = 1, .Position = members[0]->Position, .HeroId = hero})};
        player.Hero(hero)->Level = 1;
        stored.HeroStateDatas.Add(New<ExpeditionHeroStateData>({.Id = player.NewId(), .HeroId = hero, .HP = 1}));
    });
    OpenMapAt(*this, 1009, /*isPending=*/true);
    Click<HPStageInfoWnd>("_goBattleBtn");
    ASSERT_TRUE(PassUntil([] { return static_cast<bool>(World::FindFirst<BattleWnd>()); }, 5));
    PlayToEnd(*this, World::FindFirst<BattleWnd>());
    Pass(3);
    Click<BattleLoseShow>("_backBtn");
    ASSERT_TRUE(PassUntil([&] { return static_cast<bool>(Shown<HPStageInfoWnd>()); }, 10));

    const ExpeditionManager& runs = Service<ExpeditionManager>();
    // SelectFinish set to true means the stage is still to be done, as in OpenMapAt, so the defeat
    // has not moved the run on.
    EXPECT_TRUE(RunOf(kNormalRun)->SelectFinish);
    EXPECT_EQ(runs.DeadHeroCount(), 1);
    Click<HPStageInfoWnd>("_goBattleBtn");
    // The only hero of the team is dead, so a second try is answered by an alert instead of a
    // battle.
    Click<AlertWnd>("_sureBtn");
    PressBack();
    Press("Give Up");
    Press("OK");
    EXPECT_TRUE(Shown<ExpeditionSelectWnd>());
    // Giving up the run also clears the wounds kept with it.
    EXPECT_EQ(runs.DeadHeroCount(), 0);
}

TEST_F(Expeditions, TheLeaderChangesOnce) {
    OpenMapAt(*this, 2002);
    Click<ExpeditionMapWnd>("_changeMainHeroBtn");
    Click<SelectHeroMediumWnd>("_sureBtn");
    // Confirming without another choice must not send a request.
    EXPECT_FALSE(Server.Last<C2M_SetMainHero>());

    Click<ExpeditionMapWnd>("_changeMainHeroBtn");
    // The card has to show someone other than the present leader, or the confirmation would send
    // nothing, as above.
    const Handle<HeroMediumObj> card = Shown<SelectHeroMediumWnd>()->Object().AllBelow<HeroMediumObj>()[6];
    const uint32_t heroId = card->Hero()->PicId;
    Press(card);
    Click<SelectHeroMediumWnd>("_sureBtn");
    EXPECT_EQ(Service<Character>().MainHeroBookId(), heroId);
    Press("Go Left");
    Pass(2);
    EXPECT_TRUE(Sees("Floor 3"));
}

TEST_F(Expeditions, EveryShopLeadsBack) {
    auto visitShop = [&](const Aim& button) {
        Press(button);
        Click<ShopWnd>("_closeBtn");
        Pass(2);
    };
    // A counter leads either to a shop or to an exchange. The button that is shown is taken, so
    // one helper serves both kinds.
    auto counter = [&](size_t index) {
        const Handle<ResShowObj> shown = ScreenWindow::NowOpenWnd()->Object().AllBelow<ResShowObj>()[index];
        const Handle<SceneObject> shop = Widget(shown, "_goShopBtn");
        return shop->IsShown() ? shop : Widget(shown, "_goExchangeBtn");
    };
    ExpeditionSelectWnd::Create();
    Settle();
    visitShop(counter(0));
    EXPECT_TRUE(Shown<ExpeditionSelectWnd>());
    for (auto [stage, index] : {std::pair {1002u, 0}, {2002u, 0}, {2002u, 1}, {2002u, 2}}) {
        OpenMapAt(*this, stage);
        visitShop(counter(index));
        // The title proves that the shop led back to the same run and not just to some map: stage
        // 2002 has to give the name of run 2.
        EXPECT_EQ(TextOf<ExpeditionMapWnd>("_titleText"), Tables().Expedition.Find(stage / 1000)->ExpeditionName);
    }
    OpenMapAt(*this, 2009);
    visitShop("_goShopBtn");
    EXPECT_TRUE(Shown<ExpeditionReportWnd>());
}

TEST_F(Expeditions, AStepWithoutAnAnswerCanBeTakenAgain) {
    OpenMapAt(*this, 1003, /*isPending=*/true);
    Server.Ignore<C2M_ExpeditionStageSelect>();
    Press("Pass By");
    Click<ExpeditionGiveUpTreasureWnd>("_rightBtn");
    // Waits until the unanswered request is given up and the alert appears. The fork must still
    // work afterwards, and from 1003 its right side leads to 1006.
    Pass(11);
    Click<AlertWnd>("_sureBtn");
    Server.Restore<C2M_ExpeditionStageSelect>();
    Pass(1);
    Press("Go Right");
    EXPECT_EQ(RunOf(kNormalRun)->ExpeditionStageId, 1006u);
}

TEST_F(Expeditions, ALateStepMovesTheMap) {
    OpenMapAt(*this, 1003);
    AnswerLate(*this, [&] { Press("Go Right"); });
    EXPECT_EQ(RunOf(kNormalRun)->ExpeditionStageId, 1006u);
    EXPECT_FALSE(Sees("Go Right"));
}

// The battle of 2009 is the last of the run, so its late answer has to bring the report although
// the window has already stopped waiting.
TEST_F(Expeditions, ALateEndOfARunBringsItsReport) {
    OpenMapAt(*this, 2009, /*isPending=*/true);
    AnswerLate(*this, [&] { Click<HPStageInfoWnd>("_skipBattleBtn"); });
    EXPECT_TRUE(Shown<ExpeditionReportWnd>());
}

TEST_F(Expeditions, ALateRestartClosesTheReport) {
    OpenMapAt(*this, 2009);
    Click<ExpeditionReportWnd>("_resetBtn");
    AnswerLate(*this, [&] { Press("AlertCostWnd/_sureBtn"); });
    EXPECT_FALSE(Shown<ExpeditionReportWnd>());
    EXPECT_TRUE(Sees("Floor 1"));
}

TEST_F(Expeditions, ALateLeaderComesToTheMap) {
    OpenMapAt(*this, 2002);
    // Reads the sprite anew at each call, so that the picture before the change can be compared
    // with the one after it.
    const auto portrait = [this] { return Widget<ExpeditionMapWnd>("_mainHeroIcon")->Get<Image>()->sprite; };
    const Asset<Sprite> before = portrait();
    Click<ExpeditionMapWnd>("_changeMainHeroBtn");
    Press(Shown<SelectHeroMediumWnd>()->Object().AllBelow<HeroMediumObj>()[6]);
    AnswerLate(*this, [&] { Click<SelectHeroMediumWnd>("_sureBtn"); });
    EXPECT_NE(portrait(), before);
}

TEST_F(FirstExpedition, ARunThatBeginsLateOpensItsMap) {
    ExpeditionSelectWnd::Create();
    Press("Edge of the Map");
    AnswerLate(*this, [&] { Press("Set Out"); });
    EXPECT_TRUE(Shown<ExpeditionMapWnd>());
}

TEST_F(Expeditions, TheStageInformationDoesNotOpenOverAQuestion) {
    OpenMapAt(*this, 2001, /*isPending=*/true);
    PressBack();
    ExpeditionMapWnd::Create(kEventRun);
    // The question has to be up before the new map opens the stage information by itself. The wait
    // that follows gives that opening its chance, and it must not take it.
    Click<ExpeditionMapWnd>("_giveUpBtn");
    Pass(2);
    EXPECT_TRUE(Shown<AlertWnd>());
    EXPECT_FALSE(Shown<HPStageInfoWnd>());
}
