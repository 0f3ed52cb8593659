#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/platform/PlatformNative.h"
#include "protocol/Battles.h"
#include "protocol/Guides.h"
#include "protocol/Heroes.h"
#include "protocol/Quests.h"
#include "protocol/Teams.h"
#include "rules/draw/DrawCardRows.h"
#include "rules/guides/GuideRows.h"
#include "rules/heroes/HeroRows.h"
#include "server/GameServer.h"
#include "state/managers/HeroManager.h"
#include "tests/client/TestClient.h"
#include "tests/client/Tutorial.h"
#include "tests/rules/Tables.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/tutorial/GuideDraw.h"
#include "ui/tutorial/GuideWnd.h"

using namespace game;

namespace {

constexpr uint32_t kLiese = 10001, kRecruitTen = 4012;

GuideSetting Say(const Text& words) {
    return {.Text = words};
}

GuideSetting Do(const Text& operation, uint32_t first = 0, uint32_t second = 0) {
    return {.ActionType = GuideActionType::EmprySet, .ActionParameter_1 = first, .ActionParameter_2 = second, .CallFunction = operation};
}

struct Tutorial : HomeClient {
    Tutorial() : HomeClient("fresh") {}

    /// Plays these rows as the last group.
    void Begin(Array<GuideSetting> rows) {
        for (uint32_t id = 0; GuideSetting & row : rows) row.Id = ++id, row.GroupId = GuideWnd::Battle_2_GroupId;
        GuideSetting lead = Do("GoToBattle2Guide");
        lead.Id = 100, lead.GroupId = GuideWnd::CreateRole_GroupId;
        rows.Add(lead);
        game::Fill(Service<GameSettingContext>().Guide, rows);
        GuideWnd::Create(MainGuideFlagType::CreateRole, {});
        Settle();
    }
    bool ComesTo(const Text& words) {
        return PassUntil([&] { return Sees(words); }, 20);
    }
    void CloseAlert() {
        ASSERT_TRUE(PassUntil([] { return bool(AlertWnd::Instance); }, 30));
        Click<AlertWnd>("_sureBtn");
    }
    static Array<uint32_t> Drawn(uint32_t topAmount, uint32_t leftOut = 0) {
        Array<uint32_t> ids;
        for (Row<HeroSetting> hero : PickGuideHeroes(*Tables().DrawCard.Find(1), topAmount, leftOut)) ids.Add(hero->Id);
        return ids;
    }
};

TEST_F(Tutorial, TheSampleRowsNameOnlyOperations) {
    for (Row<GuideSetting> row : Tables().Guide)
        EXPECT_TRUE(row->CallFunction.IsEmpty() || GuideWnd::HasOperation(row->CallFunction)) << row->Id;
}

TEST_F(Tutorial, OnlyTheFrameLeadsOnWhereItAsksForAPress) {
    Begin({{.Text = "First", .SltShow = true, .SltWeight = 80, .SltHight = 80, .SltClick = true},
           {.RVersion = RVersionTyoe::R18, .Text = "Other edition"},
           {.RVersion = RVersionTyoe::Normal, .Text = "Second", .SltClick = true}});
    Click<GuideWnd>("_maskBtn");
    PressBack();
    EXPECT_TRUE(Sees("First"));
    Click<GuideWnd>("_sltBtn");
    EXPECT_TRUE(Sees("Second"));
    Click<GuideWnd>("_maskBtn");
    EXPECT_FALSE(GuideWnd::Instance);
    EXPECT_FALSE(GData::EscapeManager->GuidwLock);
}

TEST_F(Tutorial, PassesOverWhatCannotRun) {
    Begin({Do("Delete"), {.ActionType = GuideActionType::Help, .ActionParameter_1 = 999, .ActionParameter_2 = 1}, Say("Here"), Say("Far")});
    EXPECT_TRUE(Sees("Here"));
    EXPECT_EQ(TakeErrors(), Array<Text> {"Step 1 of the tutorial names the unknown operation 'Delete'."});
}

TEST_F(Tutorial, AStepClosesItsHelp) {
    Begin({Do("OpenSpecialHelpWnd", 5, 2), Do("CloseHelpWnd"), Do("OpenSpecialHelpWnd", 999, 1), Do("CloseHelpWnd"), Say("Done")});
    EXPECT_TRUE(Sees("Follow the road"));
    Click<GuideWnd>("_maskBtn");
    EXPECT_FALSE(Shown<HelpWnd>());
    Click<GuideWnd>("_maskBtn");
    EXPECT_TRUE(Sees("Done"));
}

TEST_F(Tutorial, ASaveIsSentUntilItIsAccepted) {
    Server.Reply<C2M_SetMainGuide>({.Result = M2C_SetMainGuide::ResultType::Account_Not_Find});
    Begin({Do("SendGuideEnd_HeroBook"), Say("Saved")});
    EXPECT_TRUE(Sees(GetString(4182)));
    Server.Ignore<C2M_SetMainGuide>();
    CloseAlert();
    Pass(1);
    Server.Restore<C2M_SetMainGuide>();
    CloseAlert();
    EXPECT_TRUE(ComesTo("Saved"));
    EXPECT_EQ(Server.Player().Get<M2C_LoadGuide>()->GuideData->MainGuideFlag, MainGuideFlagType::HeroBook);
    const auto& stories = Server.Player().Get<M2C_LoadHero>()->HeroGetDialogAwards;
    EXPECT_TRUE(stories.Count() == 1 && stories[0]->IsRead);  // the one that the tutorial has read
}

TEST_F(Tutorial, TheTeamAndTheBattleAreAskedForAgain) {
    Server.Reply<C2M_EditTeam>({.Result = M2C_EditTeam::ResultType::Load_Db_Fail});
    Server.Reply<C2M_CreateBattle>({.Result = CreateBattleResultType::Before_Stage_Not_Pass});
    Begin({Do("GoStageMapWnd"), Do("OpenStageInfoWnd"), Do("OpenTeamWnd"), Do("TeamWnd_AutoEditTeam"), Do("TeamWnd_SaveTeam"),
           Do("StageInfoWnd_SetTeamInfo"), Do("GoToGuideBattle_2")});
    ASSERT_TRUE(PassUntil([&] { return bool(Server.Last<C2M_EditTeam>()); }, 10));
    EXPECT_EQ(Server.Last<C2M_EditTeam>()->EditTeamDatas.First()->HeroId, Service<HeroManager>().GetHero(kLiese)->UniqueId);
    Server.Restore<C2M_EditTeam>();
    CloseAlert();
    ASSERT_TRUE(PassUntil([&] { return bool(Server.Last<C2M_CreateBattle>()); }, 10));
    Server.TakeRequests();
    CloseAlert();
    Pass(0.2);
    EXPECT_TRUE(Server.TakeRequests().Contains(TypeOf<C2M_CreateBattle>().Name));
}

TEST_F(Tutorial, AFailedSkipCanBeTriedAgain) {
    Server.Change([](server::Player& player) { player.Get<M2C_LoadGuide>()->GuideData->MainGuideFlag = MainGuideFlagType::CreateRole; });
    Server.Ignore<C2M_SetMainGuide>();
    Begin({Say("Stay")});
    Press("Skip Lesson");
    Press("OK");
    CloseAlert();
    EXPECT_TRUE(ComesTo("Stay"));
    Pass(2);  // presses rest at first
    EXPECT_TRUE(CanPress("Skip Lesson"));
}

TEST_F(Tutorial, TheLastLoginCanBeAskedForAgain) {
    const auto connect = std::exchange(PlatformNative::ConnectInstead, [] { return nullptr; });
    Begin({Say("Last")});
    GuideWnd::Instance->StopGuideToReloginToMainWnd();
    Pass(1);
    Press("Cancel");
    PlatformNative::ConnectInstead = connect;
    GuideWnd::Instance->StopGuideToReloginToMainWnd();
    EXPECT_TRUE(PassUntil([] { return !GuideWnd::Instance; }, 5));
}

TEST_F(Tutorial, LendsTheGuideHeroForTheGiftAndTakesHerBack) {
    game::Fill(Service<GameSettingContext>().HeroDialog, {{.Id = 1, .HeroId = kLiese, .FavorabilityLevelOpen = 2, .DialogId = 100011}});
    HeroManager& heroes = Service<HeroManager>();
    heroes.RemoveHeroData({heroes.GetHero(kLiese)->UniqueId});
    Server.TakeRequests();
    Begin({Do("GoHeroStrengthenWnd_Favorability"), Do("HeroStrengthenWnd_Add_Favorability"), Do("HeroStrengthenWnd_GoHeroBookWnd"),
           Do("HeroBookWnd_OpenHeroDialog_Rver"), Say("Closer"), Do("GoStageMapWnd"), Do("OpenStageInfoWnd"), Say("Road")});
    ASSERT_TRUE(ComesTo("Closer"));
    EXPECT_GT(heroes.GetHero(kLiese)->FavorabilityLevel, 1);
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
    ObeyTutorial(*this, {});
    ASSERT_TRUE(ComesTo("Road"));
    EXPECT_FALSE(heroes.GetHero(kLiese));
}

TEST_F(Tutorial, DrawsAsManyOfTheTopRarityAsAsked) {
    const uint32_t leftOut = Drawn(10).First();
    for (const auto [top, count] : {std::pair(0u, 10u), {1u, 10u}, {12u, 12u}}) {
        const Array<uint32_t> ids = Drawn(top, leftOut);
        EXPECT_EQ(ids.Count(), count);
        EXPECT_EQ(std::ranges::count_if(ids, [](uint32_t id) { return Tables().Hero.Find(id)->Rare == RareType::SSR; }), top);
        EXPECT_FALSE(ids.Contains(leftOut));
    }
}

TEST_F(Tutorial, AHeroIsNewOnlyOnce) {
    const Row<HeroSetting> hero = Tables().Hero.Find(kLiese);
    Array<uint32_t> seen;
    const auto first = GuideDrawResults({hero, hero}, {}, seen), again = GuideDrawResults({hero}, {}, seen);
    auto shown = [](const Ref<DrawCardResultData>& card) { return std::tuple(card->IsNew, card->TransItemAmount, card->FragmentsAmount); };
    EXPECT_EQ(shown(first[0]), std::tuple(true, 0u, 0u));
    EXPECT_EQ(shown(first[1]), std::tuple(false, 5u, 20u));
    EXPECT_EQ(shown(again[0]), std::tuple(false, 0u, 0u));
}

TEST_F(Tutorial, TheServerChecksTheKeptHeroesAndGrantsThemOnce) {
    using enum M2C_SetMainGuide::ResultType;
    auto keep = [&](Array<uint32_t> ids) {
        return Server.Ask(New<C2M_SetMainGuide>({.DrawResults = ids, .MainGuideFlag = MainGuideFlagType::DrawCard}))->Result;
    };
    Array<uint32_t> foreign = Drawn(1);
    foreign[0] = 1;
    EXPECT_EQ(keep({}), DrawResultEmpty);
    EXPECT_EQ(keep({kLiese}), DrawResultAmountError);
    EXPECT_EQ(keep(foreign), DrawResultNotInTreasure);
    EXPECT_EQ(keep(Drawn(2)), DrawResultSSRAmountError);

    const Array<uint32_t> kept = Drawn(1);
    EXPECT_EQ(keep(kept), Success);
    for (uint32_t id : kept) EXPECT_TRUE(Server.Player().Hero(id));
    EXPECT_EQ(server::Find(Server.Player().Get<M2C_LoadQuest>()->Datas, &QuestData::QuestId, kRecruitTen)->FinCount, 10);
    const uint32_t owned = Server.Player().Heroes().Count();
    for (int i = 0; i < 3; ++i) EXPECT_EQ(keep(Drawn(1)), Success);
    EXPECT_EQ(Server.Player().Heroes().Count(), owned);
}

}  // namespace
