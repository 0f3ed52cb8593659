#include "core/Doors.h"
#include "core/Game.h"
#include "core/GameDefine.h"
#include "core/Tables.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "libs/utilities/WorkerPool.h"
#include "protocol/Raids.h"
#include "rules/heroes/HeroRows.h"
#include "server/GameServer.h"
#include "state/managers/LoopBattleManager.h"
#include "tests/client/TestClient.h"
#include "tests/driver/Glimpses.h"
#include "tests/rules/Tables.h"
#include "tests/ui/battle/BattleClient.h"
#include "timeline/TimelineEditor.h"
#include "ui/battle/commands/AutoBattleControl.h"
#include "ui/battle/shows/CutIns.h"
#include "ui/battle/units/UnitControl.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

using namespace game;

namespace {

struct BattlePlay : TestClient {
    BattlePlay() { PlayerPrefsManager::AutoBattle.Set(true); }

    Handle<BattleWnd> Play(const BattleEntry& entry, double frame = 0.2) {
        Handle<BattleWnd> wnd = OpenBattle(*this, entry);
        PassOpening(*this, wnd);
        PlayToEnd(*this, wnd, frame);
        return wnd;
    }
};

/// The recorded steps, each as the value of its `BattleOrder::OrderType`: 0 begins a wave, 1 a round, 2 sets the skills, 3 is the
/// next team, 4 damage by others, 5 to 8 an action, 9 to b the end of a round, and c a covered attack.
std::string StepsOf(const BattleWnd& wnd) {
    std::string steps;
    for (const Ref<BattleOrder>& order : wnd.Model().BattleOrders) steps += "0123456789abc"[static_cast<size_t>(order->Order)];
    return steps;
}

// The number is the battle's speed; 0 skips the shows of the skills.
struct EveryKind : BattlePlay, testing::WithParamInterface<std::tuple<BattleKind, int>> {};

TEST_P(EveryKind, WhatIsPlayedIsWhatTheServerReplays) {
    const auto [kind, speed] = GetParam();
    PlayerPrefsManager::BattleSpeed.Set(static_cast<float>(std::max(speed, 1)));
    PlayerPrefsManager::SkillShowSkip.Set(speed == 0);
    Server.IsSilent = true;
    Handle<BattleWnd> wnd = Play(SampleBattle(*this, kind, speed + 1), 0.25);
    EXPECT_EQ(RecordFaults(*this, *wnd), "");
    EXPECT_EQ(Clock::Scale(), 1);
}

INSTANTIATE_TEST_SUITE_P(Battle, EveryKind, testing::Combine(testing::ValuesIn(kBattleKinds), testing::Range(0, 4)));

TEST_F(BattlePlay, TheServerGrantsAStageThatWasWonOnTheScreen) {
    Handle<BattleWnd> wnd = Play(StageBattle(*this, 10104));
    Settle();
    ASSERT_TRUE(Server.Last<C2M_BattleEnd>());
    EXPECT_TRUE(Server.Last<C2M_BattleEnd>()->IsWin);
    EXPECT_EQ(Server.Player().Stage(10104)->UpdateTime, Server.Player().Now);
    EXPECT_TRUE(StepsOf(*wnd).starts_with("01"));
    EXPECT_NE(StepsOf(*wnd).find("56789ab01"), std::string::npos) << "the round ends before the next wave";
    EXPECT_TRUE(StepsOf(*wnd).ends_with("5678"));
}

TEST_F(BattlePlay, TheNextTeamTakesOverAgainstTheSameEnemies) {
    BattleEntry entry = SampleBattle(*this, BattleKind::Raid);
    entry.Data->HeroWaves = {SampleTeam(*this, 5, 1), SampleTeam(*this)};
    entry.Data->HeroWaves[0]->Heros[0]->StartHP = 1;
    PlayerPrefsManager::SkillShowSkip.Set(true);
    Server.IsSilent = true;
    Handle<BattleWnd> wnd = Play(entry, 0.5);
    EXPECT_NE(StepsOf(*wnd).find("9ab31"), std::string::npos);
    EXPECT_EQ(RecordFaults(*this, *wnd), "");
}

TEST_F(BattlePlay, DamageOfOtherPlayersMayComeInAnyFrame) {
    BattleEntry entry = SampleBattle(*this, BattleKind::Raid);
    const Ref<RaidClient> raid = entry.BeginReply.As<M2C_CreateRaid>()->raid;
    Server.Ignore<C2M_UpdateRaid>();
    Handle<BattleWnd> wnd = OpenBattle(*this, entry);
    PassOpening(*this, wnd);
    const Guid helper = Server.Player().NewId();
    int64_t damage = 0;
    PlayToEnd(*this, wnd, 0.2, [&] {
        auto now = New<RaidClient>(*raid);
        now->Dmgs = {New<RaidDmgData>()};
        now->Dmgs[0]->AccountId = helper;
        now->Dmgs[0]->Dmg = damage += wnd->Model().GetBoss()->MaxHP() / 200 + 1;
        Server.Send(New<M2C_UpdateRaid>({.result = M2C_UpdateRaid::ResultType::Success, .raid = now}));
    });
    EXPECT_NE(StepsOf(*wnd).find("54"), std::string::npos);
    EXPECT_EQ(RecordFaults(*this, *wnd), "");
}

TEST_F(BattlePlay, TheRoundLimitEndsTheBattleWithoutAnotherRound) {
    const BattleEntry entry = SampleBattle(*this, BattleKind::Normal);
    StageSetting stage = *Tables().Stage.Find(entry.Data->Parameter1);
    stage.MaxRound = 1;
    game::Fill(Service<GameSettingContext>().Stage, {stage});
    Server.IsSilent = true;
    Handle<BattleWnd> wnd = Play(entry, 0.5);
    EXPECT_EQ(wnd->Model().Result, RulingResult::Right_Win);
    EXPECT_TRUE(StepsOf(*wnd).ends_with("1"));
    EXPECT_EQ(std::ranges::count(StepsOf(*wnd), '2'), 1);
}

TEST_F(BattlePlay, AnEnemyThatComesBackIsSeenAgain) {
    constexpr uint32_t kHangOn = 144;
    BattleEntry entry = SampleBattle(*this, BattleKind::Normal);
    entry.Data->MonsterWaves.Resize(1);
    entry.Data->MonsterWaves[0]->Monsters.Resize(1);
    Weaken(entry);
    Server.IsSilent = true;
    Handle<BattleWnd> wnd = OpenBattle(*this, entry);
    const Ref<BattleUnit> enemy = wnd->Model().RightWaves[0].Units[0];
    enemy->AddBuff({.Result = AddResult::Success, .Xml = Tables().Buff.Find(kHangOn), .Round = 9, .Times = 1});
    ASSERT_TRUE(
        PassUntil([&] { return StepsOf(*wnd).find("7") != std::string::npos && !wnd->GetUnitControl(enemy->UniqueId)->ShowsModel(); }, 30));
    ASSERT_TRUE(PassUntil([&] { return StepsOf(*wnd).ends_with("85"); }, 2));
    EXPECT_TRUE(wnd->GetUnitControl(enemy->UniqueId)->ShowsModel());
}

TEST_F(BattlePlay, SpeedHoldsOnlyWhileSkillsArePerformed) {
    PlayerPrefsManager::AutoBattle.Set(false);
    PassOpening(*this, OpenBattle(*this, SampleBattle(*this, BattleKind::Raid)));
    Click<SpeedControl>("_addSpeedBtn");
    EXPECT_EQ(PlayerPrefsManager::BattleSpeed.Get(), 2);
    EXPECT_EQ(Clock::Scale(), 1);
    Click<SkillShowSkipControl>("_skipBtn");
    Press("_autoBtn");
    EXPECT_EQ(Clock::Scale(), 2);
    EXPECT_TRUE(World::FindFirst<SkillCutIn>());
    EXPECT_FALSE(World::FindFirst<TimelineEditor>());
    for (double next : {3, 1}) {
        Click<SpeedControl>("_addSpeedBtn");
        EXPECT_EQ(Clock::Scale(), next);
    }

    Press("_menuBtn");
    PlayerPrefsManager::BattleSpeed.Set(3);  // as the options do
    PlayerPrefsManager::AutoBattle.Set(false);
    PressBack();
    EXPECT_EQ(Clock::Scale(), 3);
    EXPECT_FALSE(World::FindFirst<AutoBattleControl>()->IsAutoBattle());
}

TEST_F(BattlePlay, EachShortShowIsSeen) {
    BattleEntry entry = ShortBattle(*this, BattleKind::Normal);
    BeginWithAce(entry);
    Server.IsSilent = true;
    Glimpses seen;
    Handle<BattleWnd> wnd = OpenBattle(*this, entry);
    PassUntil([&] { return seen.Look(), wnd->IsInitialized(); }, 20);
    PlayToEnd(*this, wnd, 0.2, [&] { seen.Look(); });
    EXPECT_EQ(seen.Lacks({"BattleLoadScreen", "SolidColorMask", "_roundShow", "_wavePart", "_bossPart", "_blackMask", "_leftAceSkillCutIn",
                          "_leftskillCutInParent", "_totalSkillDmg", "DamageValue"}),
              Array<Text>());

    entry = SampleBattle(*this, BattleKind::PVP);
    for (const Ref<CreateBattleHero>& rival : entry.Data->RivalWaves[0]->Heros) rival->StartST = 1000;
    wnd = OpenBattle(*this, entry);
    const Array<Text> rightCutIns {"_rightAceSkillCutIn", "_rightSkillCutInParent"};
    PassUntil([&] { return seen.Look(), seen.Lacks(rightCutIns).IsEmpty(); }, 60);
    EXPECT_EQ(seen.Lacks(rightCutIns), Array<Text>());
}

TEST_F(BattlePlay, TheMenuStopsEvenASkillInSlowMotion) {
    BattleEntry entry = SampleBattle(*this, BattleKind::Raid);
    BeginWithAce(entry);
    Server.IsSilent = true;
    Handle<BattleWnd> wnd = OpenBattle(*this, entry);
    ASSERT_TRUE(PassUntil([] { return Clock::Scale() < 1; }, 40));
    Click<BattleWnd>("_menuBtn");
    const std::string steps = StepsOf(*wnd);
    Pass(5);
    EXPECT_EQ(Clock::Scale(), 0);
    EXPECT_EQ(StepsOf(*wnd), steps);
    PressBack();
    EXPECT_TRUE(PassUntil([&] { return StepsOf(*wnd) != steps; }, 5));
    EXPECT_EQ(Clock::Scale(), 1);
}

/// Changes every row of a table.
template <class T, class F>
void Spoil(SettingDictionary<T>& table, F change) {
    Array<T> rows;
    for (Row<T> row : table) change(rows.Emplace(*row));
    game::Fill(table, rows);
}

TEST_F(BattlePlay, GoesOnWithoutTimelinesModelsAndDebut) {
    auto& tables = Service<GameSettingContext>();
    // There is nothing at the first, and the others are no timelines.
    const Text paths[] {"Nowhere", "../GUI/Battle/TargetMark", ""};
    Spoil(tables.Skill, [&](SkillSetting& skill) { skill.SkillPath = paths[skill.Id % 3]; });
    Spoil(tables.Monster, [](MonsterSetting& monster) { monster.PicId = 1, monster.DebutPath = "Nowhere"; });
    BattleEntry entry = SampleBattle(*this, BattleKind::ArriveBoss);
    Server.IsSilent = true;
    Handle<BattleWnd> wnd = Play(entry, 0.5);
    BattleModel fresh(Tables(), entry.Data);
    fresh.VerifyOrder(wnd->Model().BattleOrders);
    EXPECT_EQ(fresh.Result, wnd->Model().Result);
}

TEST_F(BattlePlay, OutlastsAShowThatBreaks) {
    Server.IsSilent = true;
    Handle<BattleWnd> wnd = OpenBattle(*this, ShortBattle(*this, BattleKind::Normal));
    wnd->Object().Find("LeftSkillCutIn")->Destroy();
    PlayToEnd(*this, wnd);
    EXPECT_EQ(RecordFaults(*this, *wnd), "");
    const Array<Text> errors = TakeErrors();  // one for each show
    EXPECT_EQ(std::set(errors.begin(), errors.end()), std::set<Text> {"SkillShow.Routine: Object reference is null."});
}

TEST_F(BattlePlay, ABattleThatCannotOpenLeadsBack) {
    static Ref<ReturnTarget> opened;
    Doors::MainScene.Connect([](Ref<ReturnTarget> back, Action<>) { opened = back; });
    const auto useMissingMap = [](BattleEntry&) {
        Spoil(Service<GameSettingContext>().Stage, [](StageSetting& stage) { stage.BattleMap = "Nowhere"; });
    };
    struct Fault {
        Text Failure;
        std::function<void(BattleEntry&)> Cause;
    };
    const Fault faults[] {{"battleData null", [](BattleEntry& entry) { entry.Data = nullptr; }},
                          {"setting null", [](BattleEntry& entry) { entry.Data->Parameter1 = 404; }},
                          {"the reply that began it is missing", [](BattleEntry& entry) { entry.BeginReply = New<M2C_CreateBattle>(); }},
                          {"no map " + GameDefine::BattleMapPath("Nowhere"), useMissingMap}};
    for (const auto& [failure, cause] : faults) {
        BattleEntry entry = SampleBattle(*this, BattleKind::Raid);
        entry.Back = New<ReturnTarget>();
        cause(entry);
        Service<LoopBattleManager>().Start(3);
        EXPECT_FALSE(OpenBattle(*this, entry));
        if (Shown<AlertYesNoWnd>()) Click<AlertYesNoWnd>("_cancelBtn");  // don't try the map again
        EXPECT_EQ(std::exchange(opened, nullptr), entry.Back);
        EXPECT_FALSE(BattleWnd::IsBattleOpen);
        EXPECT_FALSE(Service<LoopBattleManager>().Looping());
        EXPECT_TRUE(TakeErrors().Contains("The battle cannot open: " + failure)) << failure;
    }
}

size_t CountObjects(const SceneObject& object) {
    size_t count = 1;
    for (const auto& child : object.RawChildren()) count += CountObjects(*child);
    return count;
}

TEST_F(BattlePlay, AHundredRepeatsLeaveNoMoreBehindThanTen) {
    BattleEntry entry = StageBattle(*this, 10101);
    entry.Data->HeroWaves[0]->Heros.Resize(1);
    entry.Data->MonsterWaves[0]->Monsters.Resize(1);
    Weaken(entry);
    Server.Reply<C2M_CreateBattle>({.Result = CreateBattleResultType::Success, .Data = entry.Data});
    Server.Reply<C2M_BattleEnd>({.Result = M2C_BattleEnd::ResultType::Win, .Parameter1 = 10101, .OldLevel = 999});
    auto& loop = Service<LoopBattleManager>();
    loop.Start(200);
    OpenBattle(*this, entry);

    struct Census {
        size_t Objects = 0, Holds = 0, Bytes = 0;
    };
    auto censusAfter = [&](int battles) {
        for (int frame = 0; loop.Times() > 200 - battles; ++frame) {
            if (frame > 100 * battles) throw InvalidOperation("The repeats stand still.");
            WorkerPool::Instance().WaitUntilIdle();
            Engine.Step(1, 1);
        }
        EXPECT_TRUE(TakeErrors().IsEmpty());
        Engine.TakeSounds(), Engine.TakeDeviceCalls(), Server.TakeRequests();
        Census census {.Holds = HeldAssets().Count()};
        for (const Handle<SceneObject>& root : World::Roots()) census.Objects += CountObjects(*root);
#if __has_feature(address_sanitizer)
        census.Bytes = __sanitizer_get_current_allocated_bytes();
#endif
        return census;
    };
    const Census ten = censusAfter(10), hundred = censusAfter(100);
    EXPECT_EQ(hundred.Objects, ten.Objects);
    EXPECT_EQ(hundred.Holds, ten.Holds);
    EXPECT_LE(hundred.Bytes, ten.Bytes + 90 * 1024) << "more than a kilobyte for each battle";
}

}  // namespace
