#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "protocol/DamageBattles.h"
#include "protocol/Expeditions.h"
#include "protocol/Raids.h"
#include "protocol/Temples.h"
#include "protocol/Towers.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/battle/BattleUnit.h"
#include "server/GameServer.h"
#include "state/managers/DamageBattleManager.h"
#include "state/managers/ExpeditionManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/LoopBattleManager.h"
#include "state/managers/PVPManager.h"
#include "state/managers/RaidManager.h"
#include "state/managers/TempleManager.h"
#include "state/managers/TowerManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/team/WaveSamples.h"
#include "ui/team/pickers/TeamSelectHeroWnd.h"
#include "ui/team/waves/EditPvpActionWnd.h"
#include "ui/team/waves/HPTeamMember.h"
#include "ui/team/waves/Modes.h"
#include "ui/team/waves/OpponentPanels.h"

using namespace game;

namespace {

struct WaveEditor : LatePlayer {
    Owner Caller;
    Array<Text> Heard;
    Action<> Go {&Caller, [this] { Heard.Add("go"); }};

    const Array<Handle<HPTeamMember>>& Row() { return Shown<HPEditTeamWnd>()->Object().Below<TeamMemberSet>()->Slots(); }
    Text Slot(int position) { return Row()[position - 1]->Object().Name(); }
    Members Slots(int32_t wave = 1) {
        Members members;
        for (const Handle<HPTeamMember>& slot : Row()) members.Emplace(slot->Data()).Wave = wave;
        return members;
    }
    void TurnTo(int32_t wave) {
        const Handle<SceneObject> tab =
            Shown<HPEditTeamWnd>()->Object().Below<OpponentPanel>()->Object().AllBelow<TabButton>()[wave - 1]->Object().Find("_btn");
        if (tab->IsShown()) Press(tab);
    }
    void DismissAlert() {
        ASSERT_TRUE(Shown<AlertWnd>());
        PressBack();
    }
};

/// Who stands where with which gear, without the commands and the empty places.
Members Standing(Members members) {
    members.RemoveIf([](const HpTeamMemberData& member) { return member.IsEmptyData(); });
    for (HpTeamMemberData& member : members) member.Command = {};
    std::ranges::sort(members, {}, [](const HpTeamMemberData& member) { return std::pair(member.Wave, member.Position); });
    return members;
}

enum class Saves : uint8_t { Refused, Unanswered, Accepted };
enum class Waves : uint8_t { One, OnePerVisit, Tabs };

struct Mode {
    const char* Name;
    Waves Has;
    void (*Open)(int32_t wave);
    Members (*Stored)();
    void (*Script)(server::GameServer& server, Saves saves);
    uint32_t RefusalText;
};

template <class Request>
void Script(server::GameServer& server, Saves saves) {
    if (saves == Saves::Refused) return server.Reply<Request>({.Result = Request::Reply::ResultType::EquipRepeat});
    saves == Saves::Unanswered ? server.Ignore<Request>() : server.Restore<Request>();
}

void EditAttack(uint32_t setId) {
    HPEditTeamWnd::CreateForPVP(setId, nullptr, BotOf(setId), {}, {});
}

const Mode kModes[] {
    {"Tower", Waves::One, [](int32_t) { EditTower(kFloor); }, [] { return MembersOf(Service<TowerManager>().GetNormalTeam(kTowerId)); },
     Script<C2M_TowerEditTeam>, 11431},
    {"TowerEx", Waves::OnePerVisit, [](int32_t wave) { EditTower(kExFloor, wave); },
     [] { return MembersOf(Service<TowerManager>().GetExTeam(kTowerId)); }, Script<C2M_TowerEditTeam>, 11431},
    {"Expedition", Waves::One, [](int32_t) { HPEditTeamWnd::CreateForExpedition(Tables().Expedition.Find(1), 1, {}); },
     [] { return MembersOf(Service<ExpeditionManager>().GetTeam(0)); }, Script<C2M_ExpeditionEditTeam>, 13260},
    {"EventExpedition", Waves::One, [](int32_t) { HPEditTeamWnd::CreateForExpedition(Tables().Expedition.Find(2), 1, {}); },
     [] { return MembersOf(Service<ExpeditionManager>().GetTeam(2)); }, Script<C2M_ExpeditionEditTeam>, 13260},
    {"TempleEx", Waves::Tabs, [](int32_t) { HPEditTeamWnd::CreateForTemple(Tables().TempleStages.Find(11), {}); },
     [] { return MembersOf(Service<TempleManager>().GetTeam(1)); }, Script<C2M_TempleEditTeam>, 13309},
    {"DuelAttack", Waves::One, [](int32_t) { EditAttack(kDuel); }, [] { return MembersOf(Service<PVPManager>().GetAtkTeam(kDuel)); },
     Script<C2M_PVPEditTeam>, 13284},
    {"RelayDefence", Waves::Tabs, [](int32_t) { EditDefence(kRelay); }, [] { return MembersOf(Service<PVPManager>().GetDefTeam(kRelay)); },
     Script<C2M_PVPEditTeam>, 13284},
    {"GuildWar", Waves::One, [](int32_t) { HPEditTeamWnd::CreateForGuildWar(JoinGuildWar(), {}, false); },
     [] { return MembersOf(Service<GuildManager>().GetTeam(1)); }, Script<C2M_GuildWarEditTeam>, 13298},
    {"StandingRaid", Waves::One, [](int32_t) { HPEditTeamWnd::CreateForRaid(Tables().RaidBoss.All()[4], {}, false); },
     [] { return MembersOf(Service<RaidManager>().GetTeam(11)); }, Script<C2M_RaidEditTeam>, 13309},
    {"EventBoss", Waves::One, [](int32_t) { HPEditTeamWnd::CreateForRaid(Tables().ArriveBoss.Find(1), {}); },
     [] { return MembersOf(Service<RaidManager>().GetTeam(1)); }, Script<C2M_RaidEditTeam>, 13309},
    {"DamageBattle", Waves::One, [](int32_t) { HPEditTeamWnd::CreateForDamageBattle(Tables().DamageBattle.Find(1), {}); },
     [] { return MembersOf(Service<DamageBattleManager>().GetTeam(1)); }, Script<C2M_DamageBattleEditTeam>, 13309},
};

void PrintTo(const Mode& mode, std::ostream* out) {
    *out << mode.Name;
}

struct EveryMode : WaveEditor, testing::WithParamInterface<Mode> {};

}  // namespace

TEST_P(EveryMode, SavesWhatTheSlotsShowLosesNoEditAndRepeatsNothing) {
    const Mode& mode = GetParam();

    // Suggests a team for each wave, the first one last.
    Members others;
    for (int32_t wave = mode.Has == Waves::One ? 1 : MaxWave; wave >= 1; --wave) {
        if (!Shown<HPEditTeamWnd>()) mode.Open(wave);
        if (mode.Has == Waves::Tabs) TurnTo(wave);
        Press("Suggest");
        ASSERT_EQ(Standing(Slots()).Count(), 5u);
        if (wave == 1) break;
        others.AddRange(Slots(wave));
        if (mode.Has != Waves::OnePerVisit) continue;
        Press("Save");
        PressBack();
    }

    // A hero and a piece come from elsewhere: from other waves where there are any.
    const Members source = mode.Has == Waves::One ? Slots() : others;
    PickHero(*this, Slot(1), source[1].HeroId);
    PickEquip(*this, Slot(1), "Charms", source.Last().EquipId3);
    if (mode.Has != Waves::One) others[1] = others[1].Emptied(), others.Last().EquipId3 = {};
    Press("Reorder");
    DragTo(Slot(1), Slot(4));
    Press("Done");
    const Members edited = Slots();
    EXPECT_EQ(edited[3].HeroId, source[1].HeroId);
    EXPECT_EQ(edited[3].EquipId3, source.Last().EquipId3);

    const Members storedBefore = mode.Stored();
    mode.Script(Server, Saves::Refused);
    Press("Save");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(mode.RefusalText));
    DismissAlert();
    mode.Script(Server, Saves::Unanswered);
    Press("Save");
    Server.TakeRequests();
    Widget<HPEditTeamWnd>("_sureBtn")->Get<Button>()->Click.Raise();  // behind the sign for waiting
    Settle();
    EXPECT_TRUE(Server.TakeRequests().IsEmpty()) << "one save at a time";
    Pass(11);
    EXPECT_FALSE(Shown<AlertWnd>());
    EXPECT_EQ(Slots(), edited);
    EXPECT_EQ(mode.Stored(), storedBefore);

    mode.Script(Server, Saves::Accepted);
    Press("Save");
    others.AddRange(edited);
    const Members stored = Standing(mode.Stored());
    EXPECT_EQ(stored, Standing(others));
    EXPECT_EQ(Standing(Slots()), Standing(edited));
    for (const HpTeamMemberData& member : stored) {
        EXPECT_EQ(std::ranges::count(stored, member.HeroId, &HpTeamMemberData::HeroId), 1);
        for (const Guid& piece : {member.EquipId1, member.EquipId2, member.EquipId3})
            EXPECT_LE(std::ranges::count_if(stored, [&](const HpTeamMemberData& other) { return other.Wears(piece); }), 1);
    }
    Press("_backBtn");
    EXPECT_FALSE(Shown<HPEditTeamWnd>()) << "a saved team counts as unchanged";
}

TEST_P(EveryMode, ASavedTeamCountsAsUnchangedHoweverLateTheReply) {
    const Mode& mode = GetParam();
    mode.Open(1);
    for (int32_t wave = mode.Has == Waves::Tabs ? MaxWave : 1; wave >= 1; --wave) {
        if (mode.Has == Waves::Tabs) TurnTo(wave);
        Press("Suggest");
    }
    HoldReplies(12);
    Press("Save");
    Pass(14);
    EXPECT_EQ(InWave(Standing(mode.Stored()), 1).Count() + InWave(Standing(mode.Stored()), 0).Count(), 5u);
    Press("_backBtn");
    EXPECT_FALSE(Shown<HPEditTeamWnd>());
}

INSTANTIATE_TEST_SUITE_P(Team, EveryMode, testing::ValuesIn(kModes), [](const auto& info) { return info.param.Name; });

TEST_F(WaveEditor, GoesToBattleOnlyWithATeamThatTheServerHas) {
    HPEditTeamWnd::CreateForPVP(kDuel, nullptr, BotOf(kDuel), {&Caller, [&] { Heard.Add("closed"); }}, {&Caller, [&](Guid) { Go(); }});
    Press("Quick Battle");
    EXPECT_TRUE(PlayerPrefsManager::IsPVPSkip.Get());
    Press("Fight");
    EXPECT_TRUE(Sees(GetString(20056)));
    Press("Suggest");
    Script<C2M_PVPEditTeam>(Server, Saves::Refused);
    Press("Fight");
    DismissAlert();
    EXPECT_TRUE(Heard.IsEmpty());
    Server.Restore<C2M_PVPEditTeam>();
    Press("Fight");
    EXPECT_EQ(Heard, (Array<Text> {"closed", "go"}));
    EXPECT_EQ(Service<PVPManager>().GetAtkTeam(kDuel)->Members[0]->CommandKind, BattleCommandKind::Attack);
}

TEST_F(WaveEditor, CountsRepeatsOnlyFromTheBattleOn) {
    const LoopBattleManager& loop = Service<LoopBattleManager>();
    const auto boss = Tables().RaidBoss.Find(1);
    HPEditTeamWnd::CreateForRaid(boss, Go, true);
    Press("Suggest");
    Press("Repeat battles");
    auto goBattle = [&] {
        Press("Fight");
        Press("LoopBattleWnd/_sureBtn");
    };
    Script<C2M_RaidEditTeam>(Server, Saves::Refused);
    goBattle();
    DismissAlert();
    EXPECT_FALSE(loop.Looping());
    Server.Restore<C2M_RaidEditTeam>();
    goBattle();
    EXPECT_EQ(loop.Times(), Service<ItemManager>().GetItemAmount(boss->TicketId) / boss->TicketNum);
    EXPECT_EQ(Heard.Count(), 1u);
}

TEST_F(NewPlayer, RepeatsNeedTickets) {
    HPEditTeamWnd::CreateForRaid(Tables().RaidBoss.Find(1), {}, true);
    Press("Repeat battles");
    Press("Fight");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(21097));
}

TEST_F(WaveEditor, ALookAtAnotherWaveIsNoChange) {
    HPEditTeamWnd::CreateForTemple(Tables().TempleStages.Find(11), {});
    TurnTo(2);
    Press("_backBtn");
    EXPECT_FALSE(Shown<HPEditTeamWnd>());
}

TEST_F(WaveEditor, LeadsToAnEmptyWaveInsteadOfSaving) {
    HPEditTeamWnd::CreateForTemple(Tables().TempleStages.Find(1), Go);
    Press("Suggest");
    Press("Fight");
    EXPECT_EQ(TextOf<HPEditTeamWnd>("_teamNameText"), "Temple Team 2");
    EXPECT_TRUE(Sees("Each team needs at least one hero."));
    Press("Save");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(20056));
    EXPECT_FALSE(Server.Last<C2M_TempleEditTeam>());
    DismissAlert();

    Press("Copy a Team");
    Press("PassNormalTeamWnd/_scroller/0/_useBtn");
    Press("OK");
    EXPECT_TRUE(Sees(GetString(6070))) << "the best heroes stand in the first wave";
}

TEST_F(WaveEditor, APressThatNeverMovesEndsItsDrag) {
    EditTower(kFloor);
    Press("Suggest");
    const Members before = Slots();
    Press("Reorder");
    Press("Member2");
    Drag("Member3", {0, 260});
    EXPECT_EQ(Shown<HPEditTeamWnd>()->Object().AllBelow<HPTeamMember>().Count(), 5u) << "no copy is left";
    EXPECT_EQ(Slots(), before);
    Press("Done");
    Press("Member2");
    EXPECT_TRUE(Shown<TeamSelectHeroWnd>());
}

TEST_F(WaveEditor, HidesAsManyAsTheRankAllows) {
    EditDefence(kDuel);
    Press("Suggest");
    Press("Ex2/_pvpHideBtn");
    EXPECT_EQ(TextOf<HPEditTeamWnd>("_pvpHideValue"), "1/1");
    EXPECT_FALSE(CanPress("Ex1/_pvpHideBtn"));
    Press("Reorder");
    DragTo("Ex2", "Ex5");
    Press("Done");
    EXPECT_TRUE(CanPress("Ex5/_pvpHideBtn"));
    Press("Save");
    EXPECT_TRUE(Service<PVPManager>().GetDefTeam(kDuel)->Members[4]->Hide);
    Press("Clear");
    EXPECT_EQ(TextOf<HPEditTeamWnd>("_pvpHideValue"), "0/1");
    EXPECT_EQ(TextOf<HPEditTeamWnd>("_battlePowerText"), "0");
    Press("_backBtn");
    EXPECT_EQ(TextOf<AlertYesNoWnd>("_commentText"), GetString(13285));
}

TEST_F(WaveEditor, CommandsCountOnlyOnceConfirmed) {
    HPEditTeamWnd::CreateForRaid(Tables().RaidBoss.Find(1), {}, false);
    PickHero(*this, "Ex2", OwnHero(0).UniqueId);
    Press("Ex2/_commandBtn");
    Press("Several");
    PressBack();
    EXPECT_EQ(Slots()[1].Command, MemberCommand {BattleCommandKind::Attack});

    Press("Ex2/_commandBtn");
    Press("Position3");
    EXPECT_TRUE(Sees(GetString(11258)));
    Press("Balanced");
    Press("Reset");
    Press("Rear");
    Press("OK");
    Press("Save");
    EXPECT_EQ(MembersOf(Service<RaidManager>().GetTeam(1))[1].Command,
              (MemberCommand {BattleCommandKind::Attack, BattleTargetType::None, BattlePositionType::Back}));
}

TEST_F(WaveEditor, PagesThroughTheGuildWarsTeamsAndRemembersTheLast) {
    PlayerPrefsManager::GuildWarLastUseTeam.Set(5);
    HPEditTeamWnd::CreateForGuildWar(JoinGuildWar(),
                                     {&Caller, [&](Ref<GuildWarBossClient>, uint32_t team) { Heard.Add(Format("{0}", team)); }}, false);
    Press("Suggest");
    Press("_previousBtn");
    Press("Don't Save");
    EXPECT_EQ(PlayerPrefsManager::GuildWarLastUseTeam.Get(), 3);
    Press("Suggest");
    Press("Fight");
    EXPECT_EQ(Heard, Array<Text> {"3"});
    EXPECT_FALSE(Service<GuildManager>().GetTeam(1));
}

TEST_F(WaveEditor, AHeroFightsOnceADayInTheGuildWar) {
    const Guid fresh = OwnHero(0).UniqueId, spent = OwnHero(1).UniqueId, returned = OwnHero(2).UniqueId;
    EXPECT_EQ(WndDataSet_GuildWar(nullptr, {}, true).CheckHeroBanAction(0, fresh), (HeroEligibility {.Usable = false, .Spent = true}))
        << "no guild";
    const Ref<GuildWarBossClient> boss = JoinGuildWar({spent, returned});
    boss->SelfLastLaunchHeros = {returned};
    const struct {
        Guid Hero;
        bool Test, SelfLastLaunch;
        HeroEligibility Expected;
    } cases[] {{fresh, false, false, {}},
               {spent, false, false, {.Usable = false, .Spent = true}},
               {spent, true, false, {.Spent = true}},
               {returned, false, false, {}},
               {returned, false, true, {.Usable = false, .Spent = true}}};
    for (int i = 0; const auto& [hero, test, selfLastLaunch, expected] : cases) {
        boss->SelfLastLaunch = selfLastLaunch;
        EXPECT_EQ(WndDataSet_GuildWar(boss, {}, test).CheckHeroBanAction(0, hero), expected) << i++;
    }
}

TEST_F(WaveEditor, TheFallenAreNotSuggestedAndTheGoneLeaveTheirSlot) {
    EditTower(kFloor);
    Press("Suggest");
    Press("Save");
    const Members saved = Slots();
    PressBack();
    Service<TowerManager>().UpdateData(Array {New<TowerHeroStateData>({.TowerId = kTowerId, .HeroId = saved[0].HeroId, .HP = 0})});
    Service<HeroManager>().RemoveHeroData({saved[1].HeroId});
    EditTower(kFloor);
    EXPECT_TRUE(Widget(Row()[0], "_deadObj")->IsShown());
    EXPECT_TRUE(Slots()[1].IsEmptyData());
    Press("Suggest");
    EXPECT_EQ(Slots()[0].HeroId, saved[2].HeroId);
}

TEST_F(WaveEditor, AHiddenRivalCountsInThePowerOfItsWave) {
    const Ref<HeroData> hero = Service<HeroManager>().Datas()[0];
    auto rival = New<PVPRivalData>({.TeamHeros = {New<PVPRivalHero>({.Wave = 2, .Position = 3, .Hide = true, .Hero = hero})}});
    HPEditTeamWnd::CreateForPVP(kRelay, nullptr, rival, {}, {});
    EXPECT_TRUE(Sees(Format("{0}", OwnUnit(hero->UniqueId)->BattlePower)));
}
