#include "core/MissedNews.h"
#include "core/Tables.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "network/Network.h"
#include "protocol/Gifts.h"
#include "protocol/GuildWars.h"
#include "protocol/Guilds.h"
#include "rules/battle/BattleModel.h"
#include "server/rules/War.h"
#include "settings/StringWrap.h"
#include "state/managers/Character.h"
#include "tests/client/TestClient.h"
#include "tests/ui/guild/war/WarSamples.h"
#include "ui/battle/BattleWnd.h"
#include "ui/guild/GuildWarPoints.h"
#include "ui/guild/war/CheckPtWnd.h"
#include "ui/guild/war/GuildBossMapPoint.h"
#include "ui/guild/war/GuildBossMapWnd.h"
#include "ui/guild/war/GuildBossWnd.h"
#include "ui/guild/war/GuildWarExploreWnd.h"
#include "ui/guild/war/GuildWarLogs.h"
#include "ui/guild/war/GuildWarSkills.h"
#include "ui/guild/war/GuildWarStageWnd.h"
#include "ui/shared/explores/ExplorePickers.h"
#include "ui/shared/explores/ExploreResults.h"
#include "ui/stages/StageInfoWnd.h"
#include "ui/team/HPEditTeamWnd.h"
#include "ui/widgets/counters/Currency.h"

using namespace game;

namespace {

struct GuildWar : HomeClient {
    GuildWar() : HomeClient("late") { LoadGuild(*this); }

    void OpenMap() {
        GuildBossMapWnd::Create();
        Pass(5);
    }
    Array<Handle<GuildBossMapPoint>> Points() { return Shown<GuildBossMapWnd>()->Object().AllBelow<GuildBossMapPoint>(); }
    void PressAt(uint32_t boss, const char* button) { Click(Handle<Component>(Points()[boss - 1]), button); }
    Handle<Component> FirstExplore() { return CellOf<GuildWarExploreWnd>("_scroller", 0); }
    void ChooseExplorers() {
        OpenMap();
        PressAt(1, "_exploreBtn");
        Click(FirstExplore(), "_btnSelectHero");
        Press("Suggest");
        Click<ExploreSelectHeroWnd>("_sureBtn");
    }

    Ref<GuildWarClient> LoadWar() { return Server.Ask(New<C2M_LoadGuildWar>())->Data->Wars.First(); }
    int64_t OwnDamage() { return FindRecord(LoadWar()->PlayerScores, &GuildWarPlayerScoreClient::AccountId, Server.Player().Id())->Dmg; }
    void ChooseTeam() {
        const Array<Ref<HeroData>>& heroes = Server.Player().Heroes();
        Array<Ref<GuildWarEditTeamData>> team;
        for (uint8_t i = 0; i < 5; ++i)
            team.Add(New<GuildWarEditTeamData>({.Wave = 1, .Position = uint8_t(i + 1), .HeroId = heroes[i]->UniqueId}));
        Server.Ask(New<C2M_GuildWarEditTeam>({.Team = 1, .GuildWarEditTeamDatas = team}));
    }
    /// Begins an attack on the boss that stands now.
    Ref<M2C_CreateGuildWarBattle> Attack() {
        auto attack = Server.Ask(New<C2M_CreateGuildWarBattle>({.Team = 1, .warId = 1, .serialNo = LoadWar()->Bosses.Last()->SerialNo}));
        EXPECT_EQ(attack->Result, M2C_CreateGuildWarBattle::ResultType::Success);
        return attack;
    }
    /// Sends the steps of the attack as its battle would.
    void Fight(const M2C_CreateGuildWarBattle& attack, bool toTheEnd) {
        BattleModel model(Tables(), attack.battleData);
        model.SimulateBattle();
        Array<Ref<BattleOrder>> steps = model.BattleOrders;
        if (!toTheEnd) steps.Resize(steps.Count() - 1);
        game::Network::SendProtocol(New<C2M_UpdateGuildWarRaid>({.id = attack.raid->Id, .Orders = steps, .ClientEnd = toTheEnd}));
        Settle();
    }
};

Ref<GuildWarBossClient> Boss(uint32_t serialNo, int64_t hp, uint32_t res = 0) {
    auto boss = New<GuildWarBossClient>();
    boss->WarId = 1;
    boss->SerialNo = serialNo;
    boss->Hp = hp;
    boss->Res = res;
    return boss;
}

}  // namespace

TEST_F(GuildWar, APointOffersWhatItsBossAndTheWarAllow) {
    const GuildWarBossSetting& first = *Tables().GuildWarBosses.Find({1, 1});
    GuildWarBossSetting bare = first;
    bare.GuerrillaStageArea = bare.ExploreGroup = 0;
    const DateTime now = Server.Now();
    GuildWarExploreHelper nobody, away, back;
    away.LoadData({New<GuildWarExploreData>({{.StartTime = now.AddMinutes(-5)}, {}, 1, {}, 1})});
    back.LoadData({New<GuildWarExploreData>({{.StartTime = now.AddDays(-1)}, {}, 1, {}, 1})});
    away.LoadData(nullptr);  // a missing list changes nothing
    const WarPointState done {.IsBeaten = true};
    const struct {
        const char* Case;
        bool IsOpen;
        const GuildWarBossSetting& Xml;
        Ref<GuildWarBossClient> Record;
        const IExploreHelper& Explores;
        WarPointState Expected;
    } cases[] {
        {"not reached", true, first, nullptr, nobody, {}},
        {"alive", true, first, Boss(1, 1), away, {.Lives = true}},
        {"beaten", true, first, Boss(1, 0, 50), nobody, {.IsBeaten = true, .HasStages = true, .HasExplores = true}},
        {"explored", true, first, Boss(1, 0, 1000), nobody, {.IsBeaten = true, .HasStages = true, .IsExplored = true}},
        {"somebody is back",
         true,
         first,
         Boss(1, 0),
         back,
         {.IsBeaten = true, .HasStages = true, .HasExplores = true, .HasReturned = true}},
        {"after the war", false, first, Boss(1, 0), nobody, done},
        {"after the war, somebody is away", false, first, Boss(1, 0), away, {.IsBeaten = true, .HasExplores = true}},
        {"nothing around it", true, bare, Boss(1, 0), nobody, done},
    };
    for (const auto& [name, isOpen, xml, record, explores, expected] : cases)
        EXPECT_EQ(WarPointState::Of(isOpen, xml, record, explores, now), expected) << name;
}

TEST_F(GuildWar, TheLastBossComesAgainInEachLap) {
    const Row<GuildWarBossSetting> last = Tables().GuildWarBosses.Find({1, 5});
    GuildWarClient war;
    war.Bosses = {Boss(3, 0), Boss(5, 0), Boss(7, 9), Boss(6, 0)};
    EXPECT_EQ(WarFacts::BossOf(war, *last)->SerialNo, 7u);
    EXPECT_EQ(WarFacts::BossOf(war, *Tables().GuildWarBosses.Find({1, 3}))->SerialNo, 3u);
    EXPECT_FALSE(WarFacts::BossOf(war, *Tables().GuildWarBosses.Find({1, 4})));
    EXPECT_EQ(GuildWarBossNumber(*last, 7), FormatString(20037, 5, 3));
    EXPECT_EQ(GuildWarBossNumber(*Tables().GuildWarBosses.Find({1, 3}), 3), FormatString(20060, 3));

    const GuildWarSkillSetting skill {.Id = 1, .SkillId = 1, .PreBossSerialNo = 4};
    EXPECT_TRUE(WarFacts::IsSkillLocked(war, skill));
    war.Bosses.Add(Boss(4, 0));
    EXPECT_FALSE(WarFacts::IsSkillLocked(war, skill));
}

TEST_F(GuildWar, ASkillTakesWhatItNeedsAndTheDayAllows) {
    const GuildWarSkillSetting xml {.LvExps = {100, 200, 0, 300}};
    const struct {
        uint32_t Level;
        int64_t Exp;
        uint32_t Res, UsedToday;
        int32_t Limit, Most;
        bool IsAtTop;
    } cases[] {{0, 30, 50, 0, 0, 50, false},  {0, 30, 50, 25, 40, 15, false}, {0, 30, 500, 0, 0, 70, false},
               {0, 30, 50, 60, 40, 0, false}, {0, 0, 0, 0, 0, 0, false},      {2, 0, 50, 0, 0, 0, true}};
    for (const auto& each : cases) {
        auto skill = New<GuildWarSkillData>({.Level = each.Level, .Exp = each.Exp});
        const auto progress = WarSkillProgress::Of(xml, 5, skill, each.Res, each.UsedToday, each.Limit);
        EXPECT_EQ(std::pair(progress.Most, progress.IsAtTop()), std::pair(each.Most, each.IsAtTop)) << each.Level << " " << each.Exp;
    }
}

TEST_F(GuildWar, TheGuildKeepsItsRankWhenTheNextWarBegins) {
    auto load = [&] { return Server.Ask(New<C2M_OpenWndLoadGuild>())->Data; };
    Server.Advance(UntilTheWarEnds(*this));
    const int32_t rank = load()->ThisRank;
    EXPECT_GT(rank, 0);
    Server.Advance(TimeSpan::Hours(1));
    EXPECT_EQ(load()->LastRank, rank);
}

TEST_F(GuildWar, AnAttackThatRunsPastTheEndCounts) {
    ChooseTeam();
    Server.Advance(UntilTheWarEnds(*this) - TimeSpan::Minutes(1));
    const Ref<M2C_CreateGuildWarBattle> attack = Attack();
    Server.Advance(TimeSpan::Minutes(2));
    Fight(*attack, /*toTheEnd=*/true);
    EXPECT_EQ(LoadWar()->State, GuildWarState::Closed);
    EXPECT_GT(OwnDamage(), 0);
    const Ref<GiftBoxData> reward = Server.Player().Get<M2C_LoadGiftBoxs>()->Datas.Last();
    EXPECT_TRUE(StringWrap::RenderToken(Tables(), reward->Comment).StartsWith("Guild war damage reward")) << reward->Comment;
    EXPECT_EQ(reward->ItemId, MoneyItemId());
}

TEST_F(GuildWar, AnAttackCountsAsFarAsItHasComeAlsoIfThePlayerNeverEndsIt) {
    ChooseTeam();
    const Ref<M2C_CreateGuildWarBattle> attack = Attack();
    for (const bool toTheEnd : {false, true}) {
        Fight(*attack, toTheEnd);
        EXPECT_GT(OwnDamage(), 0) << toTheEnd;
        const auto isReward = [](const Ref<GiftBoxData>& gift) { return gift->Comment.Contains("DmgRewardContentText"); };
        EXPECT_EQ(std::ranges::count_if(Server.Player().Get<M2C_LoadGiftBoxs>()->Datas, isReward), 1) << toTheEnd;
    }
}

TEST_F(GuildWar, TheMapShowsAttemptsThatStaminaHasEarnedMeanwhile) {
    for (const uint32_t attempts : {0, 2}) {
        Server.Change([&](server::Player& player) {
            auto& own = *server::MembershipToday(player);
            own.TodayWarTimes = 0;
            own.TodayCostAP = attempts * 30;
        });
        OpenMap();
        EXPECT_EQ(TextOf<GuildBossMapWnd>("_attempts"), Format("{0}", attempts));
    }
}

TEST_F(GuildWar, ABossBeatenByOthersIsReportedAndTheWarLoadedAnew) {
    OpenMap();
    Click(Handle<Component>(Points().Last()), "_goFightBtn");
    Server.Reply<C2M_CreateGuildWarBattle>({.Result = M2C_CreateGuildWarBattle::ResultType::Boss_Dead});
    Press("Practice");
    Press("Suggest");
    Press("Save");
    Server.TakeRequests();
    Press("HPEditTeamWnd/_goBattleBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(1035));
    EXPECT_TRUE(Server.TakeRequests().Last().EndsWith("C2M_LoadGuildWar"));
}

TEST_F(GuildWar, ComingBackFromARankingLoadsTheBossAnew) {
    OpenMap();
    Click(Handle<Component>(Points().Last()), "_goFightBtn");
    Press("_rankingInfoBtn");
    Server.TakeRequests();
    PressBack();
    ASSERT_TRUE(Shown<GuildBossWnd>());
    EXPECT_TRUE(Server.TakeRequests().Last().EndsWith("C2M_LoadGuildWar"));
}

TEST_F(GuildWar, TheEditorTellsOfSpentHeroesBeforeItCloses) {
    const Ref<GuildWarBossClient> boss = Boss(1, 9);
    boss->SelfLastLaunch = true;
    HPEditTeamWnd::CreateForGuildWar(boss, {}, false);
    Press("Suggest");
    Press("Save");
    Server.Change([](server::Player& player) {
        for (const Ref<HeroData>& hero : player.Heroes()) server::MembershipToday(player)->TodayWarHero.Add(hero->UniqueId);
    });
    LoadGuild(*this);
    Press("HPEditTeamWnd/_goBattleBtn");
    EXPECT_TRUE(Sees(GetString(1036)));
    EXPECT_TRUE(Shown<HPEditTeamWnd>());
}

TEST_F(GuildWar, HeroesBringSuppliesFromAnExplore) {
    ChooseExplorers();
    PressBack();  // whoever was chosen is asked about
    Click<AlertYesNoWnd>("_sureBtn");
    Pass(5);
    EXPECT_EQ(Server.Last<C2M_GuildWarExploreStart>()->HeroIds.Count(), 3u);
    EXPECT_TRUE(TextOf(FirstExplore(), "_countdownTime").StartsWith("0:59:"));

    Engine.Advance(0, 3600);
    Pass(1);
    Click(FirstExplore(), "_btnExplore_end");
    Pass(5);
    ASSERT_TRUE(Shown<ExploreResultWnd>());
    Click<ExploreResultWnd>("_closeBtn");
    EXPECT_TRUE(CanPress(Widget<GuildWarExploreWnd>("_closeBtn")));
}

TEST_F(GuildWar, ARefusedExploreKeepsWhomThePlayerChose) {
    ChooseExplorers();
    Server.Reply<C2M_GuildWarExploreStart>({.Result = ExploreProtocolResultType::HeroInOtherExplore});
    Click(FirstExplore(), "_btnExplore_start");
    Click<AlertWnd>("_sureBtn");
    EXPECT_TRUE(CanPress(Widget(FirstExplore(), "_btnExplore_start")));
}

TEST_F(GuildWar, TheMapAndTheBossFollowTheNextWar) {
    OpenMap();
    const uint32_t reached = Points().Count();
    Click(Handle<Component>(Points().Last()), "_goFightBtn");
    ASSERT_TRUE(Shown<GuildBossWnd>());
    Engine.Advance(0, (UntilTheWarEnds(*this) + TimeSpan::Hours(1)).TotalSeconds());
    Pass(2);
    EXPECT_FALSE(Shown<GuildBossWnd>());  // that boss is not there yet
    OpenMap();
    EXPECT_LT(Points().Count(), reached);
}

TEST_F(GuildWar, TheMapTellsAtOnceThatTheWarIsOver) {
    OpenMap();
    Engine.Advance(0, UntilTheWarEnds(*this).TotalSeconds() - 60);
    Pass(2);  // each new day has loaded the map anew
    EXPECT_FALSE(Sees("No war right now"));
    Engine.Advance(0, 60);
    Pass(1);
    EXPECT_TRUE(Sees("No war right now"));
}

TEST_F(GuildWar, AWarThatTheTablesLackIsReported) {
    auto war = New<GuildWarClient>();
    war->Id = 99;
    Server.Reply<C2M_LoadGuildWar>({.Data = New<GuildWarLoadData>({.Wars = {war}})});
    GuildBossMapWnd::Create();
    Settle();
    EXPECT_EQ(TakeErrors(), Array<Text> {"GuildWarXml Null:99"});
    EXPECT_TRUE(Sees(GetString(14821)));
}

TEST_F(GuildWar, ItsPopupsRenewThemselvesWithoutHoldingUpThePlayer) {
    OpenMap();
    const std::function<void()> popups[] {[&] { PressAt(1, "_stageBtn"); }, [&] { PressAt(1, "_exploreBtn"); },
                                          [&] { Press("GuildBossMapWnd/_btn"); }};
    for (const auto& open : popups) {
        open();
        Server.TakeRequests();
        HoldReplies(1);
        MissedNews::Note();
        Window::Outdate();
        Pass(0.5);
        EXPECT_EQ(Server.TakeRequests(), Array<Text> {TypeOf<C2M_OpenWndLoadGuild>().Name});
        EXPECT_FALSE(NetworkExtension::IsWaiting());
        Pass(1);
        PressBack();
    }
}

TEST_F(GuildWar, ItsPopupsGoWithTheMap) {
    OpenMap();
    PressAt(1, "_stageBtn");
    ASSERT_TRUE(Shown<GuildWarStageWnd>());
    Click(CellOf<GuildWarStageWnd>("_scroller", 1), "Button");  // locked
    EXPECT_FALSE(Shown<StageInfoWnd>());
    Click(CellOf<GuildWarStageWnd>("_scroller", 0), "Button");
    EXPECT_TRUE(Shown<StageInfoWnd>());
    PressBack();
    Shown<GuildBossMapWnd>()->WndDestory();
    Pass(0.1);
    EXPECT_FALSE(Shown<GuildWarStageWnd>());
}

TEST_F(GuildWar, AnOutdatedSkillIsLoadedAgain) {
    OpenMap();
    Server.Reply<C2M_GuildWarSkillStrengthen>({.Result = M2C_GuildWarSkillStrengthen::ResultType::Refresh});
    Press("GuildBossMapWnd/_btn");
    Server.TakeRequests();
    Click<GuildWarSkillStrengthenWnd>("_sureBtn");
    EXPECT_TRUE(Server.TakeRequests().Last().EndsWith("C2M_LoadGuildWar"));
    Server.Restore<C2M_GuildWarSkillStrengthen>();
    Click<GuildWarSkillStrengthenWnd>("_sureBtn");
    EXPECT_TRUE(Sees("Strengthened!"));
    Pass(3);
    EXPECT_FALSE(Sees("Strengthened!"));
}
