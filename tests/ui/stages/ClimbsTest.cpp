#include "core/Widgets.h"
#include "protocol/Arrives.h"
#include "protocol/Battles.h"
#include "protocol/Expeditions.h"
#include "protocol/Guides.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/temples/TempleRows.h"
#include "rules/towers/TowerRows.h"
#include "state/managers/ExpeditionManager.h"
#include "state/managers/ItemManager.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/Alerts.h"
#include "tests/ui/stages/Climbers.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/stages/hp/HPEnemyInfoWnd.h"
#include "ui/stages/hp/HPStageInfoWnd.h"
#include "ui/stages/temple/TempleParts.h"
#include "ui/stages/temple/TemplePopups.h"
#include "ui/stages/temple/TempleWnd.h"
#include "ui/stages/tower/TowerParts.h"
#include "ui/stages/tower/TowerPopups.h"
#include "ui/stages/tower/TowerStageWnd.h"
#include "ui/team/HPEditTeamWnd.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/time/Countdown.h"

using namespace game;

namespace {

Row<TowerStageSetting> Floor(uint32_t id) {
    return Tables().TowerStage.Find(id);
}

struct Climbs : HomeClient {
    explicit Climbs(const Text& player = "mid") : HomeClient(player) {}

    void Change(const std::function<void(server::Player&)>& change) {
        Server.Change(change);
        Settle();
    }
};

struct LateClimbs : Climbs {
    LateClimbs() : Climbs("late") {}
};

}  // namespace

TEST_F(Climbs, AFloorSaysWhatBarsIt) {
    const struct {
        uint32_t Id;
        int32_t Number, Cleared, NormalCleared;
        Text Lock;
        bool CanGo;
    } cases[] {
        {1003, 3, 3, 3, "", false},
        {1004, 4, 3, 3, "", true},
        {1005, 5, 3, 3, GetString(11056), false},
        {1021, 1, 0, 3, FormatString(11057, 4), false},
        {1021, 1, 0, 4, "", true},
        {1022, 2, 0, 8, GetString(11056), false},
    };
    for (const auto& c : cases) {
        const FloorStanding standing {Floor(c.Id), c.Number, c.Cleared, c.NormalCleared};
        EXPECT_EQ(TowerStageObj::LockText(standing), c.Lock) << c.Id;
        EXPECT_EQ(standing.CanGoBattle(), c.CanGo) << c.Id;
    }
}

TEST_F(Climbs, WoundsShowOnTheCurrentFloorOnly) {
    Change([](server::Player& player) { WoundMonster(player, 7); });
    auto conditionOn = [](uint32_t floor) {
        const Encounter enemies = Encounter::Of(Floor(floor));
        for (Row<MonsterGroupSetting> monster : enemies.FirstWave()) {
            if (monster->Position == MonsterPositionType::Position2) return enemies.ConditionOf(monster);
        }
        return MonsterCondition();
    };
    EXPECT_EQ(conditionOn(1003).HP, 0);
    EXPECT_EQ(conditionOn(1004).HP, 7);
    EXPECT_GT(conditionOn(1004).STShare, 0);
    EXPECT_EQ(conditionOn(1005).HPShare, 1);
}

TEST_F(Climbs, TheEnemiesBeginWithTheOneAskedForAndADamageBattleHidesHP) {
    const Encounter::Monsters monsters = Encounter::Of(Floor(1005)).ByPosition();
    ASSERT_TRUE(monsters[0]->IsBoss());
    for (auto [asked, shown] : {std::pair {monsters.Last()->Id, monsters.Last()}, {0, monsters[0]}, {999'999, monsters[0]}}) {
        HPEnemyInfoWnd::Create(Floor(1005), asked, nullptr);
        EXPECT_EQ(TextOf<HPEnemyInfoWnd>("_name"), Tables().Monster.Find(shown->MonsterId)->Name);
        PressBack();
    }
    HPEnemyInfoWnd::Create(Tables().DamageBattle.All().First(), 0, nullptr);
    EXPECT_EQ(TextOf<HPEnemyInfoWnd>("_hp"), "??\?/???");
}

TEST_F(Climbs, AnEnemyNamesWhatWardsOffDebuffs) {
    HPEnemyInfoWnd::Create(New<ArriveBossData>({.SettingId = Tables().ArriveBoss.All().First()->Id, .BossHP = 9'000'000'000}), 0, nullptr);
    EXPECT_TRUE(TextOf<HPEnemyInfoWnd>("_hp").StartsWith("9000000000")) << "all its groups share the boss's HP";
    PressBack();
    HPEnemyInfoWnd::Create(Floor(1010), 0, nullptr);
    Settle();
    EXPECT_TRUE(Sees("Healthy Habits"));
    Press(Widget<HPEnemyInfoWnd>("_monsterTrans")->AllBelow<Button>()[3]);
    EXPECT_FALSE(Sees("Healthy Habits"));
}

TEST_F(Climbs, OnlyTheFirstBattleOnTheFirstFloorBringsItsStory) {
    Server.Become(server::Sample::New);
    Server.Change([](server::Player& player) { MakeTowerTeam(player, TowerTeamData::NormalTeam, 1); });
    Server.Ask(New<C2M_TowerCreateAndDailyAward>({.TowerId = kStairs}));
    for (const size_t records : {1, 0}) {
        const auto reply = Server.Ask(New<C2M_CreateBattle>({.Kind = BattleKind::Tower, .Parameter1 = kStairs}));
        ASSERT_EQ(reply->Result, CreateBattleResultType::Success);
        EXPECT_EQ(reply->UpdateActivityDialogRecord.Count(), records);
    }
}

TEST_F(Climbs, ARestInAnEventTowerCostsAnItem) {
    constexpr uint32_t kSpringWater = 243;
    PassToFriday(*this);
    Change([](server::Player& player) {
        player.Get<M2C_LoadTower>()->HeroStateDatas.Add(
            New<TowerHeroStateData>({.TowerId = kLookout, .HeroId = player.Heroes()[0]->UniqueId, .HP = 0}));
    });
    TowerStageWnd::Create(kLookout);
    Press("OK");
    EXPECT_EQ(TextOf<TowerStageWnd>("_lastCanBattleHero"), "11/12");
    Press("_cureBtn");
    Click<AlertCostWnd>("_sureBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(11013));
    EXPECT_EQ(TextOf<TowerStageWnd>("_lastCanBattleHero"), "12/12");
    EXPECT_EQ(TextOf<TowerStageWnd>("_cureItemAmount"), "9");
    EXPECT_EQ(Service<ItemManager>().GetItemAmount(kSpringWater), 9u);
}

TEST_F(Climbs, OnlyAFitTeamGoesUpAndARestHelpsOnceADay) {
    TowerStageWnd::Create();
    Press("_cureBtn");
    EXPECT_TRUE(Sees(GetString(11405)));
    Press("_openStageBtn");
    Press("_goBattleBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(213));
    Change([](server::Player& player) { MakeTowerTeam(player, TowerTeamData::NormalTeam, 5, {1, 0}); });
    Press("_goBattleBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(217));
    EXPECT_FALSE(Server.Last<C2M_CreateBattle>());
    PressBack();

    Press("_cureBtn");
    Press("AlertYesNoWnd/_sureBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(11013));
    EXPECT_EQ(TextOf<TowerStageWnd>("_lastCanBattleHero"), "12/12");
    EXPECT_TRUE(TextOf<TowerStageWnd>("_cureCoolDownTime").StartsWith("16:59"));  // from noon until five
    Press("_cureBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(11404));

    Server.Reply<C2M_CreateBattle>({.Result = CreateBattleResultType::Tower_HeroDead});
    Press("_openStageBtn");
    Press("_goBattleBtn");
    EXPECT_EQ(Server.Last<C2M_CreateBattle>()->Parameter1, kStairs);
    EXPECT_EQ(TakeAlert(*this), GetString(217));
    EXPECT_TRUE(Shown<TowerStageWnd>());
}

TEST_F(Climbs, ARideTakesNoSecondTapAndEndsWithTheMonstersInView) {
    TowerStageWnd::Create();
    auto tap = [&](int floor) { Click(CellOf<TowerStageWnd>("_scroller", 20 - floor), "_objBg"); };
    for (const int floor : {6, 5, 20, 1}) {
        tap(floor);
        tap(floor == 1 ? 2 : floor - 1);
        Pass(1);
        EXPECT_EQ(TextOf<TowerStageWnd>("_name"), Format("Floor {0}", floor));
        const auto standing = TowerStageWnd::NowOpenWnd()->Object().AllBelow<TowerStageMonsterObj>();
        ASSERT_EQ(standing.Count(), Encounter::Of(Floor(1000 + floor)).FirstWave().Count());
        EXPECT_TRUE(CanPress(standing[0]->Object().Child("_btn")));
    }
}

TEST_F(Climbs, AnEventTowerGivesItsRewardOnceADay) {
    TowerStageWnd::Create(kLookout);
    Settle();
    EXPECT_FALSE(Shown<TowerStageWnd>());
    PassToFriday(*this);
    TowerStageWnd::Create(kLookout);
    EXPECT_EQ(TextOf<TowerDailyAwardWnd>("_floorText"), FormatString(11087, 1));
    Press("OK");
    Server.TakeRequests();
    TowerStageWnd::Create(kLookout);
    Settle();
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());

    Engine.Advance(0, 86400);
    Server.Reply<C2M_TowerCreateAndDailyAward>({.Result = M2C_TowerCreateAndDailyAward::ResultType::TowerNotOpen});
    TowerStageWnd::CreateWithTowerStage(2001);
    EXPECT_EQ(TakeAlert(*this), GetString(11443));
}

TEST_F(Climbs, TheHelpOfAFirstVisitComesBeforeTheDaysReward) {
    Change([](server::Player& player) { player.Get<M2C_LoadGuide>()->GuideData->DispersionGuideFlag = {}; });
    PassToFriday(*this);
    TowerStageWnd::Create(kLookout);
    Settle();
    EXPECT_TRUE(Shown<HelpWnd>());
    EXPECT_FALSE(Shown<TowerDailyAwardWnd>());
    PressBack();
    EXPECT_TRUE(Shown<TowerDailyAwardWnd>());
}

TEST_F(Climbs, WhoHasClearedAnEventTowerIsPaidForItsLastFloor) {
    Change([](server::Player& player) {
        player.FindOrAdd(player.Get<M2C_LoadTower>()->Datas, &TowerData::TowerId, kLookout)->TowerFloor = 10;
    });
    PassToFriday(*this);
    TowerStageWnd::Create(kLookout);
    EXPECT_EQ(TextOf<TowerDailyAwardWnd>("_floorText"), FormatString(11087, 10));
}

TEST_F(Climbs, OnlyAWonFloorAnnouncesItsExFloor) {
    TowerStageWnd::CreateWithTowerStage(kFourthFloor);
    Pass(2);
    EXPECT_FALSE(Shown<UnlockExBossShow>());
    Change([](server::Player& player) { player.Get<M2C_LoadTower>()->Datas[0]->TowerFloor = 4; });
    TowerStageWnd::CreateWithTowerStage(kFourthFloor);
    Click<TowerStageWnd>("_openStageBtn");
    Pass(2);
    EXPECT_FALSE(Shown<UnlockExBossShow>());  // it waits for what the player is reading
    PressBack();
    Click<UnlockExBossShow>("_goBtn");
    EXPECT_EQ(TextOf<TowerStageWnd>("_name"), "Night Floor 1");
    PressBack();
    EXPECT_TRUE(Shown<StageAreaWnd>());
}

TEST_F(Climbs, AnEventsExpeditionCanBeSkippedOnceItWasFinished) {
    const auto expeditions = Tables().Expedition.All();
    const Row<ExpeditionSetting> event =
        *std::ranges::find(expeditions, ExpeditionEffectType::Activity, [](auto row) { return row->EffectType; });
    const auto stages = Tables().ExpeditionStage.All();
    const Row<ExpeditionStageSetting> stage = *std::ranges::find(stages, event->Id, [](auto row) { return row->ExpeditionId; });
    Owner opener;
    int skips = 0;
    for (const bool isFinished : {false, true}) {
        auto data = New<ExpeditionData>({.ExpeditionId = event->Id});
        data->ExpeditionStageId = stage->Id;
        data->MaxFloor = isFinished ? 99 : 0;
        Service<ExpeditionManager>().UpdateData(Array {data});
        HPStageInfoWnd::Create(event, {}, {&opener, [&] { ++skips; }}, nullptr);
        EXPECT_EQ(TextOf<HPStageInfoWnd>("_title"), FormatString(11121, event->ExpeditionName, stage->Floor));
        EXPECT_EQ(Sees("Quick Battle"), isFinished);
        isFinished ? Press("_skipBattleBtn") : PressBack();
    }
    EXPECT_EQ(skips, 1);
    EXPECT_FALSE(Shown<HPStageInfoWnd>());
}

TEST_F(Climbs, TheTempleShowsItselfOnceAndKeepsWhatIsLockedShut) {
    TempleWnd::Create(LoadTemple(*this), 0);
    Settle();
    EXPECT_TRUE(Shown<TemplePerform>());
    Pass(2);
    Press("EX");
    EXPECT_EQ(TextOf<TempleWnd>("_stageName"), "Quiet Cloister 1");
    Click(CellOf<TempleWnd>("_scroller", 1), "_point");
    EXPECT_EQ(TextOf<TempleWnd>("_stageName"), "Quiet Cloister 2");
    Click<TempleWnd>("_goBtn");
    EXPECT_TRUE(Sees(FormatString(37018, Text("Quiet Cloister 1"))));
    Press("_stageListBtn");
    Click(CellOf<TempleStageListWnd>("_scroller", 1), "Button");
    EXPECT_FALSE(Shown<HPEditTeamWnd>());
    Click(CellOf<TempleStageListWnd>("_scroller", 0), "Button");
    EXPECT_TRUE(Shown<HPEditTeamWnd>());
    PressBack();

    TempleWnd::Create(LoadTemple(*this), 0);
    Settle();
    EXPECT_FALSE(Shown<TemplePerform>());
}

TEST_F(LateClimbs, TheTempleRemembersItsDifficultyAndTheHeroStaysOnItsStage) {
    auto heroStandsOn = [] {
        const Handle<TempleStageObj> cell = TempleWnd::NowOpenWnd()->Object().Find("heroSDObj")->Above<TempleStageObj>();
        return cell && cell->IsShown() ? cell->TempleStageXml->Id : 0;
    };
    TempleWnd::Create(LoadTemple(*this), 1);
    Settle();
    CellOf<TempleWnd>("_scroller", 9);
    EXPECT_EQ(heroStandsOn(), 0u);
    CellOf<TempleWnd>("_scroller", 0);
    EXPECT_EQ(heroStandsOn(), 1u);
    TempleSetting temple = *Tables().Temples.Find(1);
    temple.StartTime = Clock::UtcNow().AddDays(-1);
    game::Fill(Service<GameSettingContext>().Temples, {temple});
    Press("EX");
    TempleWnd::Create(LoadTemple(*this), 0);
    EXPECT_EQ(TextOf<TempleWnd>("_stageName"), "Deep Cloister 1");
    EXPECT_TRUE(TextOf<TempleWnd>("_timeText").StartsWith(GameTimeText(temple.StartTime)));
    Press("Normal");
    EXPECT_EQ(heroStandsOn(), 5u);  // the last one passed
}

TEST_F(Climbs, ConditionsAreToldInWords) {
    using enum TempleStarCondType;
    const std::pair<TempleStarCond, Text> cases[] {
        {{英雄限制, 10001}, "Bring Liese"},
        {{屬性限制, 7, 2}, "Bring 2+  heroes"},
        {{每隊稀有度限制, 3, 1}, "1+ SSR heroes in each team"},
        {{總回合限制, 8}, "Win within 8 turns"},
        {{TempleStarCondType(10)}, ""},
    };
    for (const auto& [cond, words] : cases) EXPECT_EQ(TempleStageCondWnd::GetCondText(cond), words);
}
