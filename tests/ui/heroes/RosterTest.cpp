#include "core/LoadMask.h"
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "engine/render/Camera.h"
#include "engine/scroll/ScrollList.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroRows.h"
#include "rules/quests/QuestRows.h"
#include "server/GameServer.h"
#include "state/managers/HeroManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/Alerts.h"
#include "tests/ui/heroes/strengthen/Pupil.h"
#include "ui/heroes/HeroPlotUnlockShow.h"
#include "ui/heroes/HeroQuestWnd.h"
#include "ui/heroes/HeroSelectGrowSpWnd.h"
#include "ui/heroes/HeroSelectWnd.h"
#include "ui/heroes/book/HeroBookWnd.h"
#include "ui/heroes/info/HeroInfoWnd.h"
#include "ui/heroes/info/SDAppreciationWnd.h"
#include "ui/home/bar/MainBar.h"
#include "ui/shared/heroes/HeroSortFilterWnd.h"

using namespace game;

namespace {

void SitOutTimeOut(TestClient& client) {
    ASSERT_TRUE(client.PassUntil([&] { return bool(client.Shown<AlertWnd>()); }, 60));
    EXPECT_EQ(TakeAlert(client), GetString(1006));
}

TEST_F(TestClient, HeroSortIsStoredOnlyWhenConfirmed) {
    Owner caller;
    std::optional<HeroSortFilterData> answer;
    auto edit = [&] {
        HeroSortFilterWnd::Create(HeroSortFilterData(HeroSortUse::HeroSelectWnd),
                                  {&caller, [&](HeroSortFilterData sort) { answer = sort; }});
        for (const char* choice : {"SSR", "Power", "Ascending"}) Press(choice);
    };
    edit();
    PressBack();
    EXPECT_FALSE(answer);
    EXPECT_EQ(HeroSortFilterData(HeroSortUse::HeroSelectWnd).SortType, HeroSortType::Rare);

    edit();
    Press("SSR");  // the last one stays
    Press("_sureBtn");
    ASSERT_TRUE(answer);
    EXPECT_TRUE(answer->IsRare_SSR && !answer->IsRare_SR && !answer->IsRare_R && answer->IsElement_All() && answer->IsPositive);
    EXPECT_EQ(HeroSortFilterData(HeroSortUse::HeroSelectWnd).SortType, HeroSortType::BattlePower);

    edit();
    Press("_resetBtn");
    Press("_sureBtn");
    EXPECT_TRUE(answer->IsRareAll());
    EXPECT_EQ(HeroSortFilterData(HeroSortUse::HeroSelectWnd).SortType, HeroSortType::Rare);
}

TEST_F(HomeClient, RosterFiltersAndRemembersItsLayout) {
    HeroSelectWnd::Create();
    Press("_showHaveTipBtn");
    EXPECT_TRUE(Sees("Liese"));
    EXPECT_FALSE(Sees("Tilia"));
    Press("_sortBtn");
    Press("Dark");
    Press("_sureBtn");
    EXPECT_TRUE(Sees("No hero fits"));

    Press("_changeDisplayBtn");
    HeroSelectWnd::Create();
    Settle();
    EXPECT_FALSE(Sees("No hero fits"));
    EXPECT_FALSE(Sees("Liese"));  // the medium cards have no names
}

TEST_F(HomeClient, RosterKeepsItsPlaceWhileAHeroIsStrengthened) {
    HeroSelectWnd::Create();
    auto list = [this] { return Shown<HeroSelectWnd>()->Object().Below<ScrollList>(); };
    const Handle<Component> last = CellOf(list(), list()->CellCount() - 1);
    const float place = list()->Position();
    EXPECT_GT(place, 0);
    Press(last);
    PressBack();
    EXPECT_EQ(list()->Position(), place);
}

TEST_F(TestClient, HeroInfoSwitchesBetweenBestAndFirstLevel) {
    HeroInfoWnd::Create(1);
    Settle();
    EXPECT_FALSE(Shown<HeroInfoWnd>());

    HeroInfoWnd::Create(10001);
    const Text best = TextOf<HeroInfoWnd>("_hp");
    Press("_changeLvBtn");
    EXPECT_EQ(TextOf<HeroInfoWnd>("_hp"), "1400");
    EXPECT_EQ(TextOf<HeroInfoWnd>("_nowRank"), "0");
    Press("_changeLvBtn");
    EXPECT_EQ(TextOf<HeroInfoWnd>("_hp"), best);
    EXPECT_NE(best, "1400");
}

TEST_F(TestClient, GrowthSupportSavesOnlyNewHeroesAndKeepsThemAfterARefusal) {
    Owner caller;
    int saves = 0;
    auto save = [&] {
        Click<HeroSelectGrowSpWnd>("_sureBtn");
        Click<HeroSelectGrowSpCheckWnd>("_sureBtn");
    };
    HeroSelectGrowSpWnd::Create({&caller, [&] { ++saves; }});
    EXPECT_TRUE(Widget<HeroSelectGrowSpWnd>("_sureBtnMask")->IsVisible());
    Press("_heroJoinBtn");
    Server.Ignore<C2M_SetHeroSelectGrowSp>();
    save();
    SitOutTimeOut(*this);
    Server.Restore<C2M_SetHeroSelectGrowSp>();
    save();
    EXPECT_EQ(saves, 1);
    EXPECT_EQ(Service<HeroManager>().GetSelectGrowSpHeroIds(2), Array<uint32_t> {10003});
    EXPECT_FALSE(Sees("Add") || Sees("Remove"));

    Press(Shown<HeroSelectGrowSpWnd>()->Object().AllBelow<HeroSelectGrowSpCell>()[1]);
    Press("_heroJoinBtn");
    Server.Reply<C2M_SetHeroSelectGrowSp>({.Result = M2C_SetHeroSelectGrowSp::ResultType::OverNum});
    save();
    EXPECT_EQ(Server.Last<C2M_SetHeroSelectGrowSp>()->SelectHeroIds, Array<uint32_t> {10007});
    EXPECT_EQ(TakeAlert(*this), GetString(349));
    EXPECT_TRUE(CanPress("_heroNoJoinBtn"));
    EXPECT_EQ(saves, 1);
}

struct NewcomersHome : HomeClient {
    NewcomersHome() : HomeClient("new") {}
};

TEST_F(NewcomersHome, GrowthSupportIsMarkedOnlyWhileAHeroCanGetIt) {
    Server.Change([](server::Player& player) {
        player.Account()->Level = 40;  // three places, but only two heroes for them
        for (Row<QuestSetting> quest : player.Tables.Quest) {
            if (quest->PlaceType == QuestPlaceType::Hero) player.Quest(*quest)->IsGetAward = true;  // the bar marks these, too
        }
    });
    HeroSelectWnd::Create();
    Settle();
    auto marks = [this] {
        return std::pair(Widget<HeroSelectWnd>("_selectGrowSpBtnTip")->IsVisible(), Widget<MainBar>("_heroWndTip")->IsVisible());
    };
    EXPECT_EQ(marks(), std::pair(true, true));
    Press("_selectGrowSpBtn");
    for (uint32_t i : {0, 1}) {
        Press(Shown<HeroSelectGrowSpWnd>()->Object().AllBelow<HeroSelectGrowSpCell>()[i]);
        Press("_heroJoinBtn");
    }
    Click<HeroSelectGrowSpWnd>("_sureBtn");
    Click<HeroSelectGrowSpCheckWnd>("_sureBtn");
    PressBack();
    EXPECT_EQ(marks(), std::pair(false, false));
}

TEST(GrowthSupport, ServerRefusesWhatTheCampaignDoesNotAllow) {
    using enum M2C_SetHeroSelectGrowSp::ResultType;
    server::GameServer server({.Player = server::Sample::Late});
    server.Change([](server::Player& player) { player.Account()->Level = 10; });
    auto ask = [&](uint32_t group, Array<uint32_t> ids) {
        return server.Ask(New<C2M_SetHeroSelectGrowSp>({.GroupId = group, .SelectHeroIds = ids}))->Result;
    };
    EXPECT_EQ(ask(9, {10003}), NoGroupXml);
    EXPECT_EQ(ask(2, {10001}), HaveHeroNotIn);
    EXPECT_EQ(ask(2, {10003, 10007, 10009}), OverNum);
    EXPECT_EQ(ask(2, {10003}), Success);
    EXPECT_EQ(ask(2, {10003}), HeroIsUse);
}

TEST_F(TestClient, HeroQuestsAreClaimedOnce) {
    Owner caller;
    int claims = 0;
    HeroQuestWnd::Create(10001, {&caller, [&] { ++claims; }});
    Server.Ignore<C2M_GetQuestReward>();
    Press("_getAllBtn");
    SitOutTimeOut(*this);
    Server.Restore<C2M_GetQuestReward>();
    ScrollList& list = *Widget<HeroQuestWnd>("_scroller")->Get<ScrollList>();
    list.spacing = 1000;  // or her few quests would fit without scrolling
    list.Reload(1);
    EXPECT_GT(list.Position(), 0);
    Press("_getAllBtn");
    EXPECT_EQ(list.Position(), 0);
    list.spacing = 0;
    EXPECT_TRUE(Server.Last<C2M_GetQuestReward>()->QuestIds.Contains(2204));
    EXPECT_FALSE(Server.Last<C2M_GetQuestReward>()->QuestIds.Contains(2205));
    EXPECT_EQ(claims, 1);
    PressBack();  // the rewards
    EXPECT_TRUE(Widget<HeroQuestWnd>("_getAllLock")->IsVisible());
    EXPECT_EQ(TextOf(CellOf<HeroQuestWnd>("_scroller", 0), "_contentText"), "Raise Liese to level 60");
    EXPECT_TRUE(Sees("Claimed"));
}

TEST_F(HomeClient, ANewStorysShowIsSkippedThenClosedOrLeadsToTheBook) {
    OpenPupil(*this, HeroStrengthenWnd::Page::Favorability);
    const Handle<HeroPlotUnlockShow> show = Shown<HeroStrengthenWnd>()->Object().Find("PlotUnlockShow")->Get<HeroPlotUnlockShow>();
    const Handle<SceneObject> picture = show->Object().Find("Picture");
    for (int showing = 0; showing < 2; ++showing) {
        show->Open(kLiese);
        Engine.Step(2, 0.01);
        EXPECT_LT(picture->Position().X, -300);
        Widget(show, "_bgBtn")->Get<Button>()->Click.Raise();  // a hand would wait for the entrance
        EXPECT_EQ(picture->Position().X, -260);
        Click(show, "_bgBtn");
        EXPECT_FALSE(show->IsShown());
    }
    show->Open(kLiese);
    Press("Later");
    EXPECT_FALSE(show->IsShown());
    show->Open(kLiese);
    PressBack();
    EXPECT_TRUE(!show->IsShown() && Shown<HeroStrengthenWnd>());
    show->Open(kBlaze);
    Press("Read It");
    EXPECT_TRUE(Shown<HeroBookWnd>() && Sees("Blaze's Afternoon"));
}

TEST_F(TestClient, ViewerShowsTheWaitingSignWhileFiguresAndSkillsLoad) {
    ReleaseUnused();  // what an earlier test has loaded would be there at once
    const auto isLoading = [] { return World::FindFirst<LoadMask>()->IsLoading(); };
    SDAppreciationWnd::Create(OwnedHeroUnits().First());
    ASSERT_TRUE(PassUntil([&] { return bool(World::FindFirst<SDAppreciationWnd>()); }, 3));
    Engine.Step(2, 0.5);  // so slow that the opening is over before the figures are there
    EXPECT_TRUE(isLoading());
    Pass(1);
    EXPECT_FALSE(isLoading());

    Engine.Click(World::FindNamed("_aceSkill")->Find("_btn"));
    EXPECT_TRUE(isLoading());
    Pass(1);
    EXPECT_FALSE(isLoading());
}

TEST_F(TestClient, ViewerPlaysOneSkillAtATimeAndClosesDuringOne) {
    SDAppreciationWnd::Create(OwnedHeroUnits().First());
    Pass(1);
    Press("_wkOffBtn");
    EXPECT_TRUE(CanPress("_wkOnBtn"));
    Press("_aceSkill/_btn");
    Press("_wkOffBtn");
    EXPECT_FALSE(Sees("Stand"));
    Pass(12);
    Press("_wkOffBtn");
    EXPECT_TRUE(Sees("Stand"));

    Press("_normalAtk/_btn");
    PressBack();
    EXPECT_FALSE(Shown<SDAppreciationWnd>());
}

TEST_F(HomeClient, ViewerCoversTheHomeSceneUntilItCloses) {
    HeroSelectWnd::Create();
    Settle();
    GData::MainCanvas->Add<Camera>()->Object().SetTag("MainCamera");
    SDAppreciationWnd::Create(OwnedHeroUnits().First());
    Pass(1);
    EXPECT_FALSE(CanPress("_editTeamBtn"));
    Click<SDAppreciationWnd>("_closeBtn");
    EXPECT_TRUE(CanPress("_editTeamBtn"));
}

}  // namespace
