/*
 * Drives the client's navigation from the outside and checks where it ends: ways back out of a
 * battle, banners, quests, the buttons of the home window and menu, and a tab whose window fails
 * to load. Most tests clear the screen with ComeBack, trigger one route, and then ask LedTo for
 * the window by name and IsUsable for a bar that is free again. Server replies and switches have
 * to be in place before the route is taken, because the windows request their data while they
 * open. The long tables hold one case per row, and a failure prints the window, entry or id it
 * belongs to.
 */
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/assets/AssetLoader.h"
#include "core/audio/AudioManager.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/assets/AssetKind.h"
#include "engine/platform/Device.h"
#include "protocol/Activities.h"
#include "protocol/Guilds.h"
#include "protocol/Temples.h"
#include "protocol/records/DamageBattles.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/battle/BattleEquip.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/guilds/GuildWarRows.h"
#include "rules/quests/QuestRows.h"
#include "rules/raids/RaidRows.h"
#include "rules/stages/StageRows.h"
#include "rules/temples/TempleRows.h"
#include "rules/towers/TowerRows.h"
#include "settings/RowSearch.h"
#include "state/OpenStageMapInfo.h"
#include "state/managers/EquipManager.h"
#include "state/managers/StageManager.h"
#include "tests/client/LedTo.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/Alerts.h"
#include "tests/ui/Stories.h"
#include "tests/ui/home/HomeSamples.h"
#include "ui/arrive/ArriveBossWnd.h"
#include "ui/arrive/ArriveBrushMaterialWnd.h"
#include "ui/arrive/ArriveStageWnd.h"
#include "ui/damage/DamageBattleWnd.h"
#include "ui/draw/DrawCardWnd.h"
#include "ui/equipment/EquipSelectWnd.h"
#include "ui/equipment/EquipStrengthenWnd.h"
#include "ui/events/monopoly/MonopolyWnd.h"
#include "ui/guild/war/GuildBossMapWnd.h"
#include "ui/guild/war/GuildBossWnd.h"
#include "ui/heroes/HeroSelectWnd.h"
#include "ui/heroes/HeroStrengthenWnd.h"
#include "ui/home/MainWnd.h"
#include "ui/home/bar/MainBar.h"
#include "ui/items/WarehouseWnd.h"
#include "ui/pvp/PVPWnd.h"
#include "ui/raids/PermanentRaidWnd.h"
#include "ui/raids/RaidWnd.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/shared/ways/BannerRouter.h"
#include "ui/shared/ways/QuestRouter.h"
#include "ui/stages/StageChallengeAPWnd.h"
#include "ui/stages/StageChallengeWnd.h"
#include "ui/stages/StageMapWnd.h"
#include "ui/stages/expedition/ExpeditionSelectWnd.h"
#include "ui/stages/temple/TempleWnd.h"
#include "ui/stages/tower/TowerStageWnd.h"

using namespace game;

namespace {

using Kind = BannerActivityListData::GoToType;

// Shared by all tests here. The helpers leave the bar locked on purpose, so a test that skips
// IsUsable has not shown that the route released it.
struct Ways : HomeClient {
    Ways() : HomeClient("late") {}

    /// Takes a way back with no window open and the bar locked, as when the scene has just loaded.
    void ComeBack(const Ref<ReturnTarget>& way) {
        // Windows of the previous round are removed first; otherwise LedTo could be satisfied by
        // one that was already there.
        for (const Handle<Window>& open : World::FindAll<Window>()) open->Object().Destroy();
        // The lock is set by hand, so it is up to the opening under test to release it. A route
        // that forgets to do so then shows up in IsUsable.
        MainScreen::Bar()->OpenLock = true;
        MainScreen::OpenMainWnd(way);
    }
    // Lets client time run for up to 2 seconds until the lock is off and a screen window is
    // current. Both are needed: a free bar over an empty screen is no success, nor is a window
    // under a locked bar. After a true result NowOpenWnd can be dereferenced.
    bool IsUsable() {
        return PassUntil([] { return !MainScreen::Bar()->OpenLock && ScreenWindow::NowOpenWnd(); }, 2);
    }
    // Sets the answer for the guild request, with membership and one guild. Call it before a guild
    // window is opened; without a reply that window cannot finish loading.
    void GiveGuild() {
        Server.Reply<C2M_OpenWndLoadGuild>({.Data = New<GuildLoadData>({.HaveGuild = true, .Guilds = {New<GuildClient>()}})});
    }
    // The id is fixed at 1, which the menu test relies on when it asks whether activity 1 counts
    // as read.
    static Ref<BannerActivityListData> Banner(Kind goTo, const Text& parameter) {
        return New<BannerActivityListData>({.UniqueId = 1, .GoTo = goTo, .GoToPar = parameter});
    }
};

// Takes whatever row comes first, so the cases need no fixed ids. The callers dereference the
// result, so the table must not be empty.
template <class Table>
auto FirstOf(const Table& table) {
    return table.All().First();
}

// Wraps a way so that it reopens with the given outcome and ignores the one it is handed. ComeBack
// has no outcome to pass on, but some windows need one. Both arguments are captured by value and
// so live as long as the wrapper.
Ref<ReturnTarget> After(const BattleOutcome& outcome, const Ref<ReturnTarget>& way) {
    return New<ReturnTarget>({[=](const BattleOutcome&) { way->Reopen(outcome); }});
}

}  // namespace

// Runs through all ways in a single client, so later rows also show that the earlier ones left
// nothing behind that blocks the bar.
TEST_F(Ways, EachWayBackReachesItsWindowAndLeavesTheBarUsable) {
    GiveGuild();
    SeeStartStory(*this, MonopolyWnd::Door, 5);
    // An empty load is enough for the temple window to open. The timeout test below leaves this
    // same request unanswered.
    Server.Reply<C2M_LoadTempleWnd>({.Load = New<TempleLoad>()});
    const GameSettingContext& tables = Tables();
    const Ref<ReturnTarget> none;
    // Built from a piece that the manager holds, so the strengthening window can open on it again.
    const EquipStrengthenWnd::OpenInfo owned {New<BattleEquip>(BattleEquip(tables, Service<EquipManager>().Datas().First()))};
    // A fresh EquipData that was not added to the manager stands for a piece that is gone.
    // Reopening with it is expected to fall back to the selection window.
    const EquipStrengthenWnd::OpenInfo sold {New<BattleEquip>(BattleEquip(tables, New<EquipData>({.EquipId = FirstOf(tables.Equip)->Id})))};
    // The damage window needs the battle's table id in Parameter1 and a ranking. The table holds
    // its way twice: wrapped with this outcome it reaches DamageBattleWnd, without it MainWnd.
    const BattleOutcome measured {.Battle = New<CreateBattleData>({.Parameter1 = FirstOf(tables.DamageBattle)->Id}),
                                  .SelfRanking = New<DamageBattlePlayerAllRanking>()};
    // Each row pairs the expected window with the way that should reach it. The name can differ
    // from the class that is called: an empty way and RaidWnd::Reopen with id 0 both end at
    // MainWnd, RaidRescueWnd's way ends at RaidWnd, and ExpeditionSelectWnd opens itself for 1 but
    // ExpeditionMapWnd for 2. Names may repeat, since each row is a case of its own.
    const std::pair<const char*, Ref<ReturnTarget>> ways[] {
        {"MainWnd", none},
        {"StageMapWnd", ReturnTo(&StageMapWnd::OpenAfterBattle)},
        {"StageChallengeWnd", ReturnTo(&StageChallengeWnd::OpenAfterBattle)},
        {"StageChallengeAPWnd", ReturnTo(&StageChallengeAPWnd::OpenAfterBattle)},
        {"WarehouseWnd", ReturnTo(&WarehouseWnd::Create, 201u)},
        {"HeroStrengthenWnd", ReturnTo(&HeroStrengthenWnd::Reopen, HeroStrengthenWnd::Page::Lv, Guid())},
        {"TowerStageWnd", ReturnTo(&TowerStageWnd::CreateWithTowerStage, FirstOf(tables.TowerStage)->Id)},
        {"ExpeditionSelectWnd", ReturnTo(&ExpeditionSelectWnd::OpenAfterBattle, 1u)},
        {"ExpeditionMapWnd", ReturnTo(&ExpeditionSelectWnd::OpenAfterBattle, 2u)},
        {"PVPWnd", ReturnTo(&PVPWnd::OpenAfterBattle, 1u)},
        {"EquipStrengthenWnd", ReturnTo(&EquipStrengthenWnd::Reopen, owned)},
        {"EquipSelectWnd", ReturnTo(&EquipStrengthenWnd::Reopen, sold)},
        {"GuildBossMapWnd", ReturnTo(&GuildBossWnd::OpenAfterBattle)},
        {"GuildBossMapWnd", ReturnTo(&GuildBossMapWnd::Create, none, FirstOf(tables.GuildWarBosses))},
        {"RaidWnd", ReturnTo(&RaidWnd::Reopen, FirstOf(tables.RaidBoss)->Id)},
        {"RaidWnd", ReturnTo(&RaidRescueWnd::OpenAfterBattle, FirstOf(tables.RaidBoss)->Id)},
        {"MainWnd", ReturnTo(&RaidWnd::Reopen, 0u)},
        {"ArriveBossWnd", ReturnTo(&ArriveBossWnd::Reopen, FirstOf(tables.ArriveBoss)->Id)},
        {"ArriveStageWnd", ReturnTo(&ArriveStageWnd::OpenAfterBattle, FirstOf(tables.Arrive))},
        {"DrawCardWnd", ReturnTo(&DrawCardWnd::Create, 0u, none)},
        {"HeroSelectWnd", ReturnTo(&HeroSelectWnd::Create, std::nullopt, 0.0f)},
        {"EquipSelectWnd", ReturnTo(&EquipSelectWnd::Create, std::nullopt)},
        {"MonopolyWnd", ReturnTo(&MonopolyWnd::Create, tables.ActivityRewardGroups.Find(5), none)},
        {"PermanentRaidWnd", ReturnTo(&PermanentRaidWnd::Create)},
        {"DamageBattleWnd", After(measured, ReturnTo(&DamageBattleWnd::OpenAfterBattle, none))},
        {"MainWnd", ReturnTo(&DamageBattleWnd::OpenAfterBattle, none)},
        {"ArriveBrushMaterialWnd", ReturnTo(&ArriveBrushMaterialWnd::OpenAfterBattle, FirstOf(tables.ArriveBrushMaterial))},
        {"TempleWnd", ReturnTo(&TempleWnd::OpenAfterBattle, FirstOf(tables.TempleStages)->Id)},
    };
    auto& audio = Service<AudioManager>();
    // One description serves both to start the battle music and to recognise it afterwards.
    const AudioLoadInfo battle = AudioManager::DefaultInfo(AudioPlayerType::Bgm, "battle_boss");
    for (const auto& [window, way] : ways) {
        // Started anew in each round, as the previous way should have replaced it. Without this
        // the music check would pass from the second row on, whatever the way did.
        audio.PlayBgm(battle);
        ComeBack(way);
        EXPECT_TRUE(LedTo(*this, window)) << window;
        EXPECT_TRUE(IsUsable()) << window;
        // The music is compared only after the client has settled, so a window may change it a
        // little after it has appeared.
        Settle();
        EXPECT_FALSE(audio.BgmPlayer()->IsSameAudio(battle)) << window << " goes on with the music of the battle";
    }
}

// With both requests unanswered, neither window can open. The player must end at home with an
// alert and a free bar instead of being stuck on an empty screen.
TEST_F(Ways, AWayBackThatTimesOutEndsAtHome) {
    Server.Ignore<C2M_OpenWndLoadGuild>();
    Server.Ignore<C2M_LoadTempleWnd>();
    for (const Ref<ReturnTarget>& way : {ReturnTo(&GuildBossWnd::OpenAfterBattle), ReturnTo(&TempleWnd::OpenAfterBattle, 1u)}) {
        ComeBack(way);
        // The two waits bracket the time limit: at 5 seconds home must not be there yet, and at 11
        // seconds the fallback must have happened. A limit moved outside that range breaks this
        // test.
        Pass(5);
        EXPECT_FALSE(Shown<MainWnd>());
        Pass(6);
        EXPECT_EQ(TakeAlert(*this), GetString(1006));
        EXPECT_TRUE(IsUsable() && MainScreen::IsMainWinOpen());
    }
}

// Checks the selection that OpenAfterBattle leaves for the map, without waiting for the map
// itself.
TEST_F(Ways, TheStageMapRemembersWhatABattleMeansForItsSelection) {
    ReleaseUnused();  // a map that is still in memory would open at once, and make its own choice
    StageMapOpenSelect& selection = Service<StageManager>().StageMapOpen;
    // Each call first selects stage 10301, so the result tells three things apart: the stage just
    // fought, the earlier selection left alone, or no selection. The value is read directly after
    // OpenAfterBattle, before any client time passes.
    auto after = [&](uint32_t stage, bool isFirstPass) {
        selection.SetSelect(Tables().Stage.Find(10301));
        StageMapWnd::OpenAfterBattle({.StageMap = std::make_shared<OpenStageMapInfo>(OpenStageMapInfo {isFirstPass, stage})});
        return selection.SelectStageId;
    };
    // A repeated win keeps the stage just fought selected.
    EXPECT_EQ(after(10103, false), 10103u);
    EXPECT_EQ(after(10108, true), 10301u);  // the last of its area
    // A first pass in the middle of an area clears the stage, giving 0.
    EXPECT_EQ(after(20103, true), 0u);
    // Reads what the call for 20103 left behind, so it must stay after that line.
    EXPECT_EQ(selection.SelectDegreeType, StageDegreeType::Hard);
}

// Presses banners through the home window. The parameter's meaning depends on the kind: for 活動獎勵
// it names a reward activity, and the ten ids lead to ten different windows.
TEST_F(Ways, EachKindOfBannerReachesItsWindow) {
    GiveGuild();
    Server.Change(TurnEverythingOn);
    // Some parameters are unusable on purpose. The stage banner carries 999999 and still has to
    // reach the map, and the recruiting banner opens with "x". A web address leads to
    // ActivityListWnd here, whereas BannerRouter with default options hands it to the device.
    const struct {
        Kind GoTo;
        Text Parameter, Window;
    } banners[] {
        {Kind::招募, "x", "DrawCardWnd"},
        {Kind::商店, "", "ShopWnd"},
        {Kind::活動, "1", "ArriveWnd"},
        {Kind::關卡, "999999", "StageMapWnd"},
        {Kind::公告, "2", "AnnouncementWnd"},
        {Kind::網址轉跳, "https://example.com", "ActivityListWnd"},
        {Kind::活動獎勵, "1", "DrawAwardWnd"},
        {Kind::活動獎勵, "2", "PokeAwardWnd"},
        {Kind::活動獎勵, "3", "IntegralAwardWnd"},
        {Kind::活動獎勵, "4", "ShopWnd"},
        {Kind::活動獎勵, "5", "MonopolyWnd"},
        {Kind::活動獎勵, "6", "QuestBingoWnd"},
        {Kind::活動獎勵, "7", "CostBingoWnd"},
        {Kind::活動獎勵, "8", "FlopCardAwardWnd"},
        {Kind::活動獎勵, "9", "CollectCardAwardWnd"},
        {Kind::活動獎勵, "10", "GuessingAwardWnd"},
        {Kind::活動地下城, "2", "ExpeditionMapWnd"},
        {Kind::累計儲值, "1", "CumulativeStoreAwardWnd"},
        {Kind::通行證, "1", "MonthlyActivityWnd"},
        {Kind::活動塔, "1", "TowerStageWnd"},
        {Kind::活動活耀度, "1", "EventActivityWnd"},
        {Kind::PVP, "1", "PVPWnd"},
        {Kind::猜拳活動, "", "MoraEventWnd"},
        {Kind::公會戰, "", "GuildBossMapWnd"},
        {Kind::活動刷材料, Format("{0}", FirstOf(Tables().ArriveBrushMaterial)->Id), "ArriveBrushMaterialWnd"},
        {Kind::投票系統, "1", "VoteShowWnd"},
    };
    for (const auto& [kind, parameter, window] : banners) {
        // An empty way opens home. It has to be there at once, because the next line dereferences
        // the window without waiting.
        ComeBack({});
        Shown<MainWnd>()->ClickActivityList(Banner(kind, parameter));
        EXPECT_TRUE(LedTo(*this, window)) << window;
        EXPECT_TRUE(IsUsable()) << window;
    }
}

// Sends one made-up quest of each listed kind through QuestRouter and checks both the window it
// reaches and the screen beneath.
TEST_F(Ways, EachKindOfQuestLeadsToWhereItIsDone) {
    using enum QuestTargetType;
    GiveGuild();
    Server.Change(TurnEverythingOn);
    // Finds the first stage whose area has the given type. A stage may name an area that has no
    // row, hence the null check; the table must hold at least one match, as the result is
    // dereferenced.
    const auto stageOf = [](StageAreaType type) {
        return FirstRowWhere(Tables().Stage, [&](Row<StageSetting> stage) {
            const Row<StageAreaSetting> area = Tables().StageArea.Find(stage->AreaStage);
            return area && area->AreaType == type;
        })->Id;
    };
    // What Target means depends on the kind: a stage id for StageFinishTimes, a StageTypeValue for
    // StageTypeFinishTimes. Screen copies Window unless a row sets it. Only the raid rescue row
    // does, because its window lies over MainWnd, which stays the current screen.
    const struct {
        QuestTargetType Counts;
        uint32_t Target;
        Text Window;
        Text Screen = Window;  // another where the window is a pop-up
    } kinds[] {
        {CostAp, 0, "StageAreaWnd"},
        {StageFinishTimes, 10101, "StageAreaWnd"},
        {StageFinishTimes, stageOf(StageAreaType::Arrive), "ArriveStageWnd"},
        {StageFinishTimes, stageOf(StageAreaType::ArriveBrushMaterial), "ArriveBrushMaterialWnd"},
        {StageStarTimes, 0, "StageAreaWnd"},
        {StageTypeFinishTimes, uint32_t(StageTypeValue::MainStage), "StageMapWnd"},
        {StageTypeFinishTimes, uint32_t(StageTypeValue::MainStageAny), "StageMapWnd"},
        {StageTypeFinishTimes, uint32_t(StageTypeValue::Money_Stage), "StageChallengeWnd"},
        {StageTypeFinishTimes, uint32_t(StageTypeValue::ChallengeAP_Stage), "StageChallengeAPWnd"},
        {StageTypeFinishTimes, uint32_t(StageTypeValue::PVP_Stage), "PVPSelectWnd"},
        {StageTypeFinishTimes, uint32_t(StageTypeValue::Tower_Stage), "TowerStageWnd"},
        {StageTypeFinishTimes, uint32_t(StageTypeValue::Expedition_Stage), "ExpeditionSelectWnd"},
        {StageTypeFinishTimes, 18, "StageAreaWnd"},  // no kind that the client knows
        {DailyTypeStageTimes, uint32_t(StageTypeValue::Daily_Stage), "StageChallengeWnd"},
        {ArriveBrushMaterialTimes, FirstOf(Tables().ArriveBrushMaterial)->Id, "ArriveBrushMaterialWnd"},
        {TowerPass, 1, "TowerStageWnd"},
        {ExploreStartTimes, 0, "ExploreWnd"},
        {CostBp, 0, "PermanentRaidWnd"},
        {ArriveMutiRaidBossJoin, 0, "RaidRescueWnd", "MainWnd"},
        {ArriveMutiRaidBossJoin, 3, "ArriveWnd"},
        {PVPTimes, 0, "PVPSelectWnd"},
        {GuildDonateTimes, 0, "GuildCheckInWnd"},
        {GuildWarBoss, 0, "GuildBossMapWnd"},
        {DrawCradTimes, 0, "DrawCardWnd"},
        {DrawCradHeroTimes, 0, "DrawCardWnd"},
        {HeroLevel, 0, "HeroStrengthenWnd"},
        {HeroLevelEX, 10024, "HeroStrengthenWnd"},
        {EquipLvUpTimes, 0, "EquipSelectWnd"},
        {EquipExceedTimes, 0, "EquipSelectWnd"},
        {ItemSynthesisTimes, 0, "WarehouseWnd"},
        {QTMPoint_Cost, 0, "ShopWnd"},
        {ResidentStartTimes, 0, "ResidentWnd"},
    };
    for (const auto& [counts, target, window, screen] : kinds) {
        ComeBack({});
        // Home must be ready before the quest is followed; otherwise the lock set by ComeBack
        // could be mistaken for an effect of the router.
        ASSERT_TRUE(IsUsable());
        // The row handed to the router points at this local, which lives until the end of the
        // round and so outlasts the checks.
        QuestSetting quest {.Id = 1, .TargetType = counts, .FinishTarget = target};
        QuestRouter::Go(Row<QuestSetting>(&quest));
        EXPECT_TRUE(LedTo(*this, window)) << window;
        // This has to be an ASSERT, since the next line dereferences the current window.
        ASSERT_TRUE(IsUsable()) << window;
        EXPECT_EQ(ScreenWindow::NowOpenWnd()->ClassName(), screen) << window;
    }
}

// Calls the router directly, as opposed to the banner test, which goes through MainWnd. No window
// is open at the start, and the check for no window depends on that.
TEST_F(Ways, TheMenuDiffersFromTheHomeWindowInTwoKindsOfBanner) {
    Device::Capture device;
    // These kinds with the parameter "x" must do nothing: no window opens and activity 1 does not
    // become read.
    for (Kind kind : {Kind::活動塔, Kind::儲值商品包裝群組, Kind::None}) BannerRouter::Go(Banner(kind, "x"), {});
    EXPECT_FALSE(PlayerPrefsManager::HadReadActivityList(1));
    BannerRouter::Go(Banner(Kind::關卡, "x"), {});
    // Covers the three kinds above as well as the stage banner, whose "x" is no id.
    EXPECT_FALSE(Shown<Window>());
    // The same banner opens the map once the option says that no id is needed.
    BannerRouter::Go(Banner(Kind::關卡, "x"), {.StageNeedsId = false});
    EXPECT_TRUE(LedTo(*this, "StageMapWnd"));
    BannerRouter::Go(Banner(Kind::網址轉跳, "https://example.com/a"), {});
    // Comparing the whole list also shows that none of the earlier banners asked anything of the
    // device.
    EXPECT_EQ(device.Take(), Array<Text> {"OpenAddress https://example.com/a"});
}

// All times are relative to the server's clock, so the result does not depend on the day the test
// runs.
TEST_F(Ways, AnEventOutOfItsTimeSaysSo) {
    const DateTime now = Server.Now();
    // Row 1 ended yesterday, row 2 starts tomorrow, row 3 is switched off, and row 4 starts
    // tomorrow without an end.
    game::Fill(Service<GameSettingContext>().ActivityRewardGroups,
               {{.Id = 1, .Open = true, .StartTime = now.AddDays(-2), .EndTime = now.AddDays(-1)},
                {.Id = 2, .Open = true, .StartTime = now.AddDays(1), .EndTime = now.AddDays(2)},
                {.Id = 3, .Open = false, .EndTime = now.AddDays(-1)},
                {.Id = 4, .Open = true, .StartTime = now.AddDays(1)}});
    // Only row 1 gets the text for an event that is over. Row 3 has also passed its end but gets
    // the other text, so being switched off counts before the end time. Row 4 shows that an unset
    // end is not taken for one in the past.
    for (auto [id, text] : {std::pair {"1", 19445u}, {"2", 19444u}, {"3", 19444u}, {"4", 19444u}}) {
        BannerRouter::Go(Banner(Kind::活動獎勵, id), {});
        EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(text)) << id;
    }
}

// Presses entries without naming the window they should open; it only demands that no alert
// appears and the bar is free again.
TEST_F(Ways, NoEntryEndsInAnError) {
    auto expectAnswer = [&](const Text& entry) {
        EXPECT_FALSE(Shown<AlertWnd>()) << entry;
        EXPECT_TRUE(IsUsable()) << entry;
    };
    for (Text entry :
         {"_battlePassBtn", "_getApBtns", "_questBtn", "_giftBoxBtn", "_exploreBtn", "_residentBtn", "_guildBtn", "_RaidRescueBtn"}) {
        ComeBack({});
        Press("MainWnd/" + entry);
        expectAnswer(entry);
    }
    // These buttons belong to the bar's menu, which has to be opened first in each round.
    for (Text entry : {"_itemBtn", "_rankingBtn", "_helpBtn", "_settingBtn", "_checkPointBtn", "_announcementBtn", "_activityListBtn"}) {
        ComeBack({});
        Press("_menuBtn");
        Press("MainBar/" + entry);
        expectAnswer(entry);
    }
    ComeBack({});
    // No guild reply is set up in this test, so this is the guild war banner for a client that was
    // not given a guild.
    BannerRouter::Go(Banner(Kind::公會戰, ""), {});
    expectAnswer("guild war");
}

// Follows one tab press that fails: the lock and the selection change at once, and both must be
// rolled back when the loading error arrives.
TEST_F(Ways, ATabWhoseWindowNeverComesFreesTheBar) {
    using Tab = MainBar::MainBarWndType;
    ComeBack({});
    const Handle<MainWnd> home = Shown<MainWnd>();
    MainBar& bar = *MainScreen::Bar();
    Click<MainBar>("_mainWndSelectBtn");
    EXPECT_TRUE(home) << "The open window's own tab opens nothing.";
    // Comes directly after the click above, with no time passed, so the bar ignores it and the
    // selection stays on home.
    bar.BtnClick(Tab::HeroBookWnd);
    EXPECT_EQ(bar.SelectType(), Tab::MainWnd) << "That press came too soon.";
    // Gives the bar time to accept a press again; without it the next one would be ignored too.
    Pass(0.5);
    AssetLoader::Mount({});  // so that its opening fails
    bar.BtnClick(Tab::HeroBookWnd);
    // The selection moves before the window has loaded, which is why a failure has to set it back.
    EXPECT_TRUE(bar.OpenLock && bar.SelectType() == Tab::HeroBookWnd);
    EXPECT_TRUE(PassUntil([&] { return !bar.OpenLock; }, 10));
    EXPECT_TRUE(TakeError().EndsWith("AssetSource.AssetDatabase at non-editor."));
    // The handle is still valid, so the old window was not closed in advance for one that did not
    // come.
    EXPECT_TRUE(home && IsUsable());
    EXPECT_EQ(bar.SelectType(), Tab::MainWnd);
}
