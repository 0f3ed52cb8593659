#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/DamageBattles.h"
#include "protocol/Expeditions.h"
#include "protocol/Towers.h"
#include "rules/equips/EquipRows.h"
#include "server/GameServer.h"
#include "state/managers/TowerManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/team/TeamSamples.h"
#include "ui/team/copies/AlertCopyHPClearTeamWnd.h"
#include "ui/team/copies/Confirmations.h"
#include "ui/team/copies/PassClearTeamExWnd.h"

using namespace game;
using enum PassClearTeamProcessType;

namespace {

constexpr uint32_t kStage = 71001, kTower = 1;

struct ClearTeams : TestClient {
    Owner Caller;
    int Updates = 0, Uses = 0;
    Action<> Update {&Caller, [this] { ++Updates; }};

    void OpenList() {
        PassClearTeamWnd::Create(Normal, 0, 2, kStage, Update, {&Caller, [this](int32_t, TeamClearShowData) { ++Uses; }});
        Settle();
    }
    ScrollList& List() { return *Widget<ClearTeamList>("_scroller")->Get<ScrollList>(); }
    void ScrollToEnd() {
        List().SetPosition(0);
        Settle();
        List().SetPosition(List().ScrollSize());
        Pass(0.2);
    }

    /// Has one hero in each wave. All three wear the same accessory.
    static Ref<TeamClearData> ThreeWaves() {
        const Array<uint32_t> worn {EquipRowsOf(StageTeam(1)[0].Worn())[1]->Id};
        return ClearRecord(
            {{ClearHero(1, OwnHero(0).HeroId, worn)}, {ClearHero(2, OwnHero(1).HeroId, worn)}, {ClearHero(3, OwnHero(2).HeroId, worn)}});
    }
    static Members ExTeam() { return MembersOf(Service<TowerManager>().GetExTeam(kTower)); }
};

}  // namespace

TEST_F(ClearTeams, LoadsPagesUntilOneIsShort) {
    OpenList();
    EXPECT_EQ(List().CellCount(), 10);
    ScrollToEnd();
    EXPECT_EQ(List().CellCount(), 14);
    Server.TakeRequests();
    ScrollToEnd();
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
}

TEST_F(ClearTeams, AsksAgainAfterATimeOutButNotAfterARefusal) {
    OpenList();
    Server.Ignore<C2M_GetTeamClear>();
    ScrollToEnd();
    Pass(11);
    PressBack();
    Server.Reply<C2M_GetTeamClear>({.Result = M2C_GetTeamClear::ResultType::Load_Db_Fail});
    ScrollToEnd();
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(22301));
    PressBack();
    Server.TakeRequests();
    ScrollToEnd();
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
}

TEST_F(ClearTeams, OpensNothingAfterARefusal) {
    Server.Reply<C2M_GetTeamClear>({.Result = M2C_GetTeamClear::ResultType::Load_Db_Fail});
    OpenList();
    EXPECT_TRUE(Shown<AlertWnd>());
    EXPECT_FALSE(Shown<PassClearTeamWnd>());
}

TEST_F(ClearTeams, ListsOfWhateverOtherPlayersSendOnlyWhatHasHeroes) {
    Server.Reply<C2M_GetTeamClear>({.TeamClears = {ClearRecord({{ClearHero(200, 99, {98}), nullptr}}),
                                                   New<TeamClearData>({.WaveHeroInfo = "{\"Wavres\":[{\"Heros\":null}]}"}),
                                                   New<TeamClearData>({.WaveHeroInfo = "]["})}});
    OpenList();
    EXPECT_EQ(List().CellCount(), 1);
    PressInFirstRow(*this, "_useBtn");
    Press("OK");
    EXPECT_FALSE(Shown<PassClearTeamWnd>());
    EXPECT_EQ(std::pair(Uses, Updates), std::pair(1, 0));
}

TEST_F(ClearTeams, GoesOnAfterAPageOfWhichNothingCanBeShown) {
    Server.On<C2M_GetTeamClear>([](const auto&, const Ref<C2M_GetTeamClear>& request) {
        auto reply = New<M2C_GetTeamClear>({.TeamClears = {ClearRecord({{ClearHero(1, 99)}})}});
        if (request->CheckTime != DateTime()) return reply;
        reply->TeamClears = {};
        for (int i = 0; i < 10; ++i) reply->TeamClears.Add(New<TeamClearData>({.WaveHeroInfo = "][", .ClearTime = DateTime(2026, 7, 1)}));
        return reply;
    });
    OpenList();
    EXPECT_EQ(List().CellCount(), 1);
}

TEST_F(ClearTeams, CopiesIntoTheChosenStageTeamAndTellsTheOpenerAtTheClose) {
    OpenList();
    PressInFirstRow(*this, "_copyBtn");
    Type("_nameInput", "Lost");
    Press("_teamIdBtn");
    PressBack();
    Press("_teamIdBtn");
    Press("Team 3");
    Type("_nameInput", "Fire Team");
    Press("OK");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(6015));
    PressBack();
    EXPECT_FALSE(Server.Last<C2M_EditTeam>());
    Type("_nameInput", "Team 3");  // the name that it has by itself, though nobody could choose it
    Press("OK");
    EXPECT_EQ(Server.Last<C2M_EditTeam>()->TeamName, "Team 3");
    EXPECT_EQ(StageTeam(3).Count(), 5u);
    EXPECT_EQ(Updates, 0);
    PressBack();
    EXPECT_EQ(Updates, 1);
}

TEST_F(ClearTeams, ACopiedExWaveLeavesTheOthersTheirHeroesAndGear) {
    const TeamClearShowData record(ThreeWaves());
    for (int32_t wave : {2, 1}) {
        AlertCopyHPClearTeamWnd::Create(TowerEx, kTower, 1, wave, record, Update);
        Press("OK");
        EXPECT_EQ(ExTeam().Count(), 15u);
        EXPECT_EQ(ExTeam().Last().Wave, wave);
    }
    EXPECT_EQ(Updates, 2);
    EXPECT_EQ(InWave(ExTeam(), 1)[0].HeroId, OwnHero(0).UniqueId);
    EXPECT_EQ(InWave(ExTeam(), 2)[1].HeroId, OwnHero(1).UniqueId);
    EXPECT_FALSE(InWave(ExTeam(), 2)[1].EquipId2.IsEmpty());
}

TEST_F(ClearTeams, ACopyStaysWhileItsSaveIsUnderWay) {
    const TeamClearShowData record(ThreeWaves());
    auto copyToStageTeam = [&] { AlertCopyClearTeamWnd::Create(1, record, Update); };
    auto copyToTowerTeam = [&] { AlertCopyHPClearTeamWnd::Create(Tower, kTower, 0, 1, record, Update); };
    auto copyToExTeam = [&] { PassAlertClearTeamExWnd::Create(kTower, record, {}); };
    const std::function<void()> openings[] {copyToStageTeam, copyToTowerTeam, copyToExTeam};
    Server.Ignore<C2M_EditTeam>();
    Server.Ignore<C2M_TowerEditTeam>();
    for (const auto& open : openings) {
        open();
        Press("OK");
        PressBack();
        EXPECT_TRUE(Shown<Window>());
        Pass(11);
        PressBack();  // the time-out's alert
        PressBack();
        Pass(3);  // the word that the line is back
        EXPECT_FALSE(Shown<Window>());
    }
}

TEST_F(ClearTeams, UsesAllWavesOfAnExTeam) {
    Server.Reply<C2M_GetTeamClear>({.TeamClears = {ThreeWaves()}});
    PassClearTeamExWnd::Create(kTower, 1, kStage, Update);
    PressInFirstRow(*this, "_useBtn");
    Press("OK");
    EXPECT_EQ(InWave(ExTeam(), 3)[2].HeroId, OwnHero(2).UniqueId);
    EXPECT_FALSE(Shown<PassClearTeamExWnd>());
    EXPECT_EQ(Updates, 1);
}

TEST_F(ClearTeams, OffersNoCopyOfAWaveWithoutHeroes) {
    Server.Reply<C2M_GetTeamClear>({.TeamClears = {ClearRecord({{ClearHero(1, OwnHero(0).HeroId)}})}});
    PassClearTeamExWnd::Create(kTower, 1, kStage, Update);
    Settle();
    Press("Copy");  // throws if the empty waves have one as well
    EXPECT_TRUE(Shown<AlertCopyHPClearTeamWnd>());
}

TEST_F(ClearTeams, CopiesGoToTheTeamOfTheirMode) {
    const TeamClearShowData record(ThreeWaves());
    for (PassClearTeamProcessType type : {Expedition, DamageBattle}) {
        AlertCopyHPClearTeamWnd::Create(type, 0, 7, 1, record, Update);
        Press("OK");
    }
    EXPECT_EQ(Server.Last<C2M_ExpeditionEditTeam>()->Team, 7u);
    EXPECT_EQ(Server.Last<C2M_DamageBattleEditTeam>()->EditTeamDatas[0]->HeroId, OwnHero(0).UniqueId);
    AlertCopyHPClearTeamWnd::Create(Normal, 0, 1, 1, record, Update);
    EXPECT_FALSE(Shown<AlertCopyHPClearTeamWnd>());

    Server.Reply<C2M_TowerEditTeam>({.Result = M2C_TowerEditTeam::ResultType::EquipRepeat});
    AlertCopyHPClearTeamWnd::Create(Tower, kTower, 0, 1, record, Update);
    Press("OK");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), "EquipRepeat");
    EXPECT_EQ(TakeErrors(), Array<Text> {"M2C_TowerEditTeam, Unknow Result = EquipRepeat"});
    EXPECT_EQ(Updates, 2);
}
