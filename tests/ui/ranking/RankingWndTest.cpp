#include "core/Game.h"
#include "core/MissedNews.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "engine/scroll/ScrollList.h"
#include "protocol/Account.h"
#include "protocol/DamageBattles.h"
#include "protocol/GuildWars.h"
#include "protocol/PVP.h"
#include "server/GameServer.h"
#include "server/people/Neighbours.h"
#include "settings/ParameterSetting.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/Alerts.h"
#include "ui/guild/GuildInfoWnd.h"
#include "ui/guild/GuildWnd.h"
#include "ui/guild/checkin/GuildCheckInWnd.h"
#include "ui/home/MainWnd.h"
#include "ui/ranking/DamageRankingPages.h"
#include "ui/ranking/GuildRankingPages.h"
#include "ui/ranking/HistoryRankingDamageBattleWnd.h"
#include "ui/ranking/HistoryRankingWnd.h"
#include "ui/ranking/PlayerTeamInfoWnd.h"
#include "ui/ranking/RankingPVPPage.h"
#include "ui/ranking/RankingPlayerPage.h"
#include "ui/ranking/RankingWnd.h"
#include "ui/widgets/teams/TeamStrip.h"

using namespace game;
using enum RankingWnd::RankingType;

namespace {

class Rankings : public HomeClient {
protected:
    Rankings() : HomeClient("late") {}

    template <class T>
    ScrollList& ListOf(std::string_view name) {
        return *Widget<T>(name)->template Get<ScrollList>();
    }
    /// Scrolls on until no more entries come.
    void ScrollToEnd(ScrollList& list) {
        for (int count = -1; count != list.CellCount();) {
            count = list.CellCount();
            list.JumpTo(count - 1);
            Pass(0.2);
        }
    }
    template <class Request>
    int CountOf() {
        int count = 0;
        for (const Text& request : Server.TakeRequests()) count += request.EndsWith(TypeOf<Request>().Name);
        return count;
    }
    void PressWord(const char* caption) { Press(GetString(TextId(caption))); }
};

}  // namespace

TEST_F(Rankings, EveryRankingCanBeReadToItsEnd) {
    RankingWnd::Create();
    ScrollList& arena = ListOf<RankingPVPPage>("_rankList");
    ScrollToEnd(arena);
    EXPECT_EQ(arena.CellCount(), 100);
    PressWord("Ranking.Guilds");
    ScrollList& guilds = ListOf<RankingGuildPage>("_topList");
    ScrollToEnd(guilds);
    EXPECT_TRUE(Sees(FormatString(17112, guilds.CellCount())));
    PressWord("Ranking.Players");
    ScrollToEnd(ListOf<RankingPlayerPage>("_scroller"));
    EXPECT_TRUE(Sees(FormatString(17112, 50)));
    RankingWnd::Create(DamageBattleTotalDmg);
    ScrollToEnd(ListOf<RankingDamageBattleTotalDmgPage>("_topList"));
    EXPECT_TRUE(Sees(FormatString(17112, 100)));
}

TEST_F(Rankings, AListIsThatOfTheTabWhichAskedForIt) {
    RankingWnd::Create();
    PressWord("Ranking.Players");
    Server.Reply<C2M_PlayerRankingLoad>({.RankingDatas = {New<PlayerRankingData>({.Name = "Wren", .Rank = 700})}});
    Server.TakeRequests();
    PressWord("Ranking.Mine");
    EXPECT_EQ(CountOf<C2M_PlayerRankingLoad>(), 1);
    EXPECT_TRUE(Sees("Wren"));
}

TEST_F(Rankings, ARefusedPageIsTheLast) {
    RankingWnd::Create();
    Server.Reply<C2M_PVPRankingLoad>({.Result = M2C_PVPRankingLoad::ResultType::NoOpenData});
    ScrollList& list = ListOf<RankingPVPPage>("_rankList");
    list.JumpTo(list.CellCount() - 1);
    Pass(0.2);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(17902));
    PressBack();
    Server.TakeRequests();
    list.JumpTo(0);
    Pass(0.2);
    list.JumpTo(list.CellCount() - 1);
    Pass(0.2);
    EXPECT_EQ(CountOf<C2M_PVPRankingLoad>(), 0);
}

TEST_F(Rankings, AMonthIsAskedForOnceAndATimeOutDoesNotEndIt) {
    RankingWnd::Create(Player);
    PressWord("Ranking.History");
    ASSERT_TRUE(Shown<HistoryRankingWnd>());
    ScrollList& list = ListOf<HistoryRankingWnd>("_scroller");
    const int first = list.CellCount();
    Server.Ignore<C2M_PlayerHistoryRankingLoad>();
    list.JumpTo(first - 1);
    Pass(60);
    ASSERT_TRUE(Shown<AlertWnd>());
    PressBack();
    EXPECT_EQ(CountOf<C2M_PlayerHistoryRankingLoad>(), 2);  // the window's own and the lost one
    Server.Restore<C2M_PlayerHistoryRankingLoad>();
    list.JumpTo(0);
    Pass(0.2);
    list.JumpTo(first - 1);
    Pass(2);  // by a new connection
    EXPECT_GT(list.CellCount(), first);

    Press("4/2026");
    Press("Total Power");
    EXPECT_EQ(list.CellCount(), first);
    Server.TakeRequests();
    Press("Total Power");  // that of May
    EXPECT_GT(list.CellCount(), first);
    EXPECT_EQ(CountOf<C2M_PlayerHistoryRankingLoad>(), 0);
}

TEST_F(Rankings, APageThatComesLateBelongsToItsOwnMonth) {
    RankingWnd::Create(Player);
    PressWord("Ranking.History");
    ScrollList& list = ListOf<HistoryRankingWnd>("_scroller");
    const int first = list.CellCount();
    Press("4/2026");
    Press("Total Power");
    ASSERT_EQ(list.CellCount(), first);
    const Ref<M2C_PlayerHistoryRankingLoad> late = Server.Ask(New<C2M_PlayerHistoryRankingLoad>({.LoadKey = 202605, .LoadIndex = 1}));
    Server.Reply<C2M_PlayerHistoryRankingLoad>(*late);
    list.JumpTo(first - 1);  // asks for more of April, and gets what May has waited for
    Pass(0.2);
    EXPECT_EQ(list.CellCount(), first);
}

TEST_F(Rankings, OnlyTheLatestBattleIsTestedForStillRunning) {
    auto ids = [](DamageBattlePlayType type) {
        Array<uint32_t> found;
        for (Row<DamageBattleSetting> battle : HistoryRankingDamageBattleWnd::PastBattles(type, GData::ServerTime())) found.Add(battle->Id);
        return found;
    };
    EXPECT_EQ(ids(DamageBattlePlayType::None), (Array<uint32_t> {4, 101, 2}));
    EXPECT_EQ(ids(DamageBattlePlayType::Arrive), (Array<uint32_t> {5, 102}));

    RankingWnd::Create(DamageBattleTotalDmg_Arrive);
    PressWord("Ranking.History");
    ASSERT_TRUE(Shown<HistoryRankingDamageBattleWnd>());
    EXPECT_TRUE(Sees(Tables().DamageBattle.Find(5)->Name));
    EXPECT_EQ(Server.Last<C2M_LoadDamageBattleTotalDmgRankingHistory>()->settingId, 5u);
}

TEST_F(Rankings, ARowWithoutItsRecordIsBlankAndAGuildMayBeGone) {
    auto gone = New<GuildWarScoreClient>();
    gone->Ranking = 1;
    Server.Reply<C2M_LoadGuildWarRanking>({.warId = 1, .totalRanking = 2, .scores = {gone}});
    Server.Reply<C2M_GetGuildWarRanking>({.warId = 2, .totalRanking = 2, .scores = {gone}});  // another war: it does not count
    RankingWnd::Create(Guild);
    const auto first = CellOf<RankingGuildPage>("_topList", 0), second = CellOf<RankingGuildPage>("_topList", 1);
    EXPECT_EQ(TextOf(first, "_memberCount"), "0");
    EXPECT_FALSE(CanPress(Widget(first, "_previewBtn")));
    EXPECT_FALSE(Widget(second, "_content")->IsShown());
}

TEST_F(Rankings, ARankingWithoutATabCanStillBeOpenedByOthers) {
    Array<ParameterSetting> rows;
    for (Row<ParameterSetting> row : Tables().Parameter) {
        if (row->Id != ParameterDefine::DamageBattleSwitch) rows.Add(*row);
    }
    game::Fill(Service<GameSettingContext>().Parameter, rows);
    RankingWnd::Create(DamageBattleMaxDmg_Arrive);
    EXPECT_TRUE(Widget<RankingWnd>("_maxDmgArrivePage")->IsShown());
    EXPECT_FALSE(Sees(GetString(25009)));  // the captions of two of the tabs that are gone
    PressWord("Ranking.Players");
    EXPECT_FALSE(Widget<RankingWnd>("_maxDmgArrivePage")->IsShown());
}

TEST_F(Rankings, TheWayBackLeadsToWhoOpenedThem) {
    RankingWnd::Create(Guild, ReturnTo(&GuildWnd::Create));
    EXPECT_EQ(TextOf<RankingWnd>("_backBtnText"), GetString(17002));
    Click(CellOf<RankingGuildPage>("_topList", 0), "_previewBtn");
    EXPECT_TRUE(Shown<GuildInfoWnd>());
    PressBack();
    PressBack();
    EXPECT_TRUE(Shown<GuildCheckInWnd>());  // comes first until the player has checked in today
    RankingWnd::Create();
    EXPECT_EQ(TextOf<RankingWnd>("_backBtnText"), GetString(17008));
    Click<RankingWnd>("_closeBtn");
    EXPECT_TRUE(Shown<MainWnd>());
}

TEST_F(Rankings, ATeamThatCannotBeReadIsNotOfferedForACopy) {
    PlayerTeamInfoWnd::Create(New<DamageBattlePlayerRanking>({.MaxWaveHeroInfo = "]["}), true);
    EXPECT_TRUE(CanPress("_closeBtn"));
    EXPECT_FALSE(CanPress("_fastPassBtn"));
}

TEST_F(Rankings, ATeamIsAsStrongInOneRankingAsInAnother) {
    for (const Guid& who : {Server.Player().Id(), server::PersonId(server::Known::Veteran)}) {
        auto power = [&] { return Widget<PlayerTeamInfoWnd>("_team")->Get<TeamStrip>()->BattlePower(); };
        PlayerTeamInfoWnd::Create(server::Show<PVPRankingData>(Server.Player(), who));
        const int64_t inArena = power();
        PressBack();
        PlayerTeamInfoWnd::Create(server::Show<DamageBattlePlayerRanking>(Server.Player(), who), false);
        EXPECT_EQ(power(), inArena);
        PressBack();
    }
}

TEST_F(Rankings, ARankingComesAfterATimeOutToo) {
    auto open = [this]<class Request>(RankingWnd::RankingType type, Request) {
        Server.Ignore<Request>();
        RankingWnd::Create(type);
        Pass(11);
        Server.Restore<Request>();
        TakeAlert(*this);
        Pass(2);
    };
    open(PVP, C2M_PVPRankingLoad());
    EXPECT_GT(ListOf<RankingPVPPage>("_rankList").CellCount(), 0);
    open(Guild, C2M_LoadGuildWarRanking());
    EXPECT_GT(ListOf<RankingGuildPage>("_topList").CellCount(), 0);
    open(Player, C2M_PlayerRankingLoad());
    ScrollList& players = ListOf<RankingPlayerPage>("_scroller");
    players.JumpTo(players.CellCount() - 1);
    const float place = players.Position();
    EXPECT_GT(place, 0);
    MissedNews::Note();
    Window::Outdate();
    Pass(0.2);
    EXPECT_EQ(players.Position(), place);
    PressWord("Ranking.Guilds");
    PressWord("Ranking.Players");
    EXPECT_EQ(players.Position(), 0) << "after a visit to another ranking";
}

TEST_F(Rankings, TheArenaShowsTheSamePowerInTheListAndWithTheTeam) {
    RankingWnd::Create();
    const Handle<Component> row = CellOf<RankingPVPPage>("_rankList", 0);
    const Text power = TextOf(row, "_power");
    Press(row);
    EXPECT_EQ(Format("{0}", Widget<PlayerTeamInfoWnd>("_team")->Get<TeamStrip>()->BattlePower()), power);
    EXPECT_TRUE(Sees(power));
}
