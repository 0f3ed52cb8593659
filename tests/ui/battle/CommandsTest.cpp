#include "engine/input/InputQueue.h"
#include "engine/platform/Screen.h"
#include "engine/render/Stage.h"
#include "protocol/Arrives.h"
#include "protocol/DamageBattles.h"
#include "protocol/GuildWars.h"
#include "protocol/Raids.h"
#include "server/rules/Battle.h"
#include "tests/driver/Glimpses.h"
#include "tests/ui/battle/EndingClient.h"
#include "ui/battle/commands/ActionUnits.h"
#include "ui/battle/commands/BattleAISetWnd.h"
#include "ui/battle/commands/BattleUnitSkill.h"
#include "ui/battle/commands/BuffInfoWnd.h"
#include "ui/battle/commands/RoundActionControl.h"
#include "ui/battle/commands/SelectTargetInfo.h"
#include "ui/battle/ends/BattleLoseShow.h"
#include "ui/battle/ends/BattleReport.h"
#include "ui/battle/ends/BossResults.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/widgets/cards/HeroTabBtn1.h"
#include "ui/widgets/selectors/ChoiceGroup.h"

#include <random>

using namespace game;

namespace {

using Step = BattleOrder::OrderType;

struct Commands : EndingClient {
    Handle<RoundActionControl> Control() { return Wnd->Object().Below<RoundActionControl>(true); }
    Handle<BattleActionUnit> Icon(int slot) { return Control()->ActionUnits()[slot]; }
    Array<Handle<BattleUnitSkill>> Skills() { return Control()->Object().AllBelow<BattleUnitSkill>(); }
    Handle<SceneObject> Part(std::string_view field) { return Widget(Control(), field); }
    Handle<SceneObject> Figure(const Ref<BattleUnit>& unit) { return Widget(Wnd->GetUnitControl(unit->UniqueId), "_clickAreaBtn"); }
    bool IsAsked() { return Part("_manualOperationBtn")->IsVisible() || Part("_selectActionUnit")->IsVisible(); }

    void BeginByHand(const BattleEntry& entry) {
        Begin(entry);
        WaitToBeAsked();
        Press(Part("_manualOperationBtn"));
    }

    void WaitToBeAsked() {
        ASSERT_TRUE(PassUntil([&] { return IsAsked(); }, 60));
    }

    /// The commands that the heroes were given last.
    Array<Ref<BattleOrder::UseSkillData>> LastCommands() {
        Array<Ref<BattleOrder::UseSkillData>> commands;
        for (const Ref<BattleOrder>& step : Wnd->Model().BattleOrders) {
            if (step->Order == Step::Set_Unit_Use_Skill) commands = step->UseSkillDatas;
        }
        return commands;
    }

    Array<int> CommandedPositions() {
        Array<int> positions;
        for (const auto& command : LastCommands()) positions.Add(command->Attacker->Position);
        return positions;
    }
};

/// Presses at random what is on the screen. The server believes only the recorded steps.
struct RandomCommands : Commands, testing::WithParamInterface<BattleKind> {
    std::mt19937 Dice {static_cast<uint32_t>(GetParam()) + 1};
    Ref<CreateBattleData> Data;
    std::optional<bool> VerifiedWin;
    int64_t OthersDamage = 0;

    uint32_t Roll(size_t sides) { return static_cast<uint32_t>(Dice() % sides); }
    auto PickOne(const auto& items) { return items[Roll(items.size())]; }

    void TryPress(const Handle<SceneObject>& object) {
        if (object && CanPress(object)) Press(object);
    }

    void MakeMove() {
        if (!IsAsked()) {
            if (Roll(6) == 0) StopPlayingByItself();
            return;
        }
        const uint32_t roll = Roll(40);
        if (Part("_manualOperationBtn")->IsVisible()) return TryPress(Part(roll < 36 ? "_manualOperationBtn" : "_oneWaveAutoBattleBtn"));
        if (roll < 6) {
            const Ref<BattleUnit> unit = PickOne(roll < 4 ? Wnd->Model().RightActionUnits : Wnd->Model().LeftActionUnits);
            if (unit) TryPress(Figure(unit));
        } else if (roll < 8) {
            TryPress(PickOne(Control()->ActionUnits()));
        } else if (roll < 10) {
            const Handle<BattleActionUnit> from = PickOne(Control()->ActionUnits()), to = PickOne(Control()->ActionUnits());
            if (from != to && CanPress(from) && CanPress(to)) DragTo(from, to);
        } else if (roll < 11) {
            TryPress(Part("_stopOperationBtn"));
        } else if (roll < 13) {
            TryPress(Widget(Wnd, "_autoBattleControl")->Find("_autoBtn"));
        } else {
            TryPress(PickOne(Skills()));
        }
    }

    void StopPlayingByItself() {
        if (Part("_stopOperationBtn")->IsVisible()) return TryPress(Part("_stopOperationBtn"));
        if (PlayerPrefsManager::AutoBattle.Get()) TryPress(Widget(Wnd, "_autoBattleControl")->Find("_autoBtn"));
    }

    bool Verify(const Array<Ref<BattleOrder>>& steps, bool claimsWin) {
        if (server::Verify(Server.Player(), Data, steps, claimsWin)) VerifiedWin = claimsWin;
        return claimsWin;
    }

    /// The shared boss after this update; somebody else keeps hitting it. The damage that the update claims must be that of its steps.
    template <class State, class Update>
    Ref<State> StateAfter(const Update& update) {
        BattleModel replay(Tables(), Data);
        replay.VerifyOrder(update.Orders);
        EXPECT_EQ(update.selfDmg, replay.GetBoss()->StartHP - replay.GetBoss()->HP() - replay.BossOtherDmg);
        if (update.ClientEnd) Verify(update.Orders, replay.Result == RulingResult::Left_Win);
        auto state = New<State>();
        state->Id = update.id;
        auto& other = state->Dmgs.Emplace();
        other = New<std::remove_reference_t<decltype(*other)>>();
        OthersDamage += replay.GetBoss()->MaxHP() / 20;
        other->Dmg = OthersDamage;
        return state;
    }

    void ScriptServer() {
        Server.On<C2M_BattleEnd>([this](auto&, const Ref<C2M_BattleEnd>& end) {
            using enum M2C_BattleEnd::ResultType;
            return New<M2C_BattleEnd>({.Result = Verify(end->Orders, end->IsWin) ? Win : Lose, .Kind = end->Kind, .OldLevel = 999});
        });
        Server.On<C2M_VerifyArriveBossBattle>([this](auto&, const Ref<C2M_VerifyArriveBossBattle>& end) {
            return New<M2C_VerifyArriveBossBattle>(
                {.result = M2C_VerifyArriveBossBattle::ResultType::Success, .playerWin = Verify(end->Orders, end->IsWin)});
        });
        Server.On<C2M_VerifyDamageBattle>([this](auto&, const Ref<C2M_VerifyDamageBattle>& end) {
            return New<M2C_VerifyDamageBattle>(
                {.result = M2C_VerifyDamageBattle::ResultType::Success, .playerWin = Verify(end->Orders, end->IsWin)});
        });
        Server.On<C2M_UpdateRaid>([this](auto&, const Ref<C2M_UpdateRaid>& update) {
            return New<M2C_UpdateRaid>({.result = M2C_UpdateRaid::ResultType::Success, .raid = StateAfter<RaidClient>(*update)});
        });
        Server.On<C2M_UpdateGuildWarRaid>([this](auto&, const Ref<C2M_UpdateGuildWarRaid>& update) {
            return New<M2C_UpdateGuildWarRaid>({.raid = StateAfter<GuildWarBossRaidClient>(*update)});
        });
    }
};

}  // namespace

TEST_P(RandomCommands, ReplayToTheEndThatTheScreenShows) {
    const BattleEntry entry = SampleBattle(*this, GetParam(), 7);
    Data = entry.Data;
    ScriptServer();
    Begin(entry);
    PlayToEnd(*this, Wnd, 0.2, [this] { MakeMove(); });
    Settle();

    const BattleModel& model = Wnd->Model();
    const bool hasWon = model.Result == RulingResult::Left_Win;
    EXPECT_EQ(RecordFaults(*this, *Wnd), "");
    EXPECT_EQ(VerifiedWin, hasWon);
    auto hasSkill = [](const auto& command) { return command->SkillId != 0; };
    const bool wasCommanded =
        std::ranges::any_of(model.BattleOrders, [&](auto& step) { return std::ranges::any_of(step->UseSkillDatas, hasSkill); });
    EXPECT_EQ(wasCommanded, GetParam() != BattleKind::PVP);

    if (GetParam() == BattleKind::Raid || GetParam() == BattleKind::GuildWar) {
        EXPECT_GT(model.BossOtherDmg, 0);
    } else if (GetParam() == BattleKind::DamageBattle) {
        EXPECT_TRUE(Shown<DamageBattleReportWnd>());
    } else {
        EXPECT_EQ(bool(Shown<BattleReport>()), hasWon);
        EXPECT_EQ(bool(Shown<BattleLoseShow>()), !hasWon);
    }
}

INSTANTIATE_TEST_SUITE_P(Battle, RandomCommands, testing::ValuesIn(kBattleKinds),
                         [](const auto& kind) { return std::string(NameOf(kind.param).View()); });

TEST_F(Commands, HandOverSkillTargetAndOrder) {
    BeginByHand(SampleBattle(*this, BattleKind::Normal));
    const Ref<BattleUnit> enemy = Wnd->Model().GetMembers(false, true).Last(), first = Icon(0)->Unit();
    Press(Figure(enemy));
    EXPECT_EQ(TextOf<TargetPanel>("_unitName"), enemy->Name);
    EXPECT_TRUE(Widget(Wnd->GetUnitControl(enemy->UniqueId), "_enemyTargetTip")->IsVisible());
    DragTo(Icon(0), Icon(2));
    Pass(0.3);
    EXPECT_EQ(Icon(2)->Object().Position().X, 2 * Icon(1)->Object().Position().X);

    Press(Skills()[0]);
    EXPECT_TRUE(Icon(0)->Select());  // goes on to the first hero without a command, not to the next one
    Press(Skills()[0]);
    Press(Icon(0));  // takes that command back
    Press("_autoBtn");

    EXPECT_EQ(CommandedPositions(), (Array<int> {1, 2, 0, 3, 4}));
    EXPECT_EQ(LastCommands()[0]->SkillId, 0u);
    EXPECT_EQ(LastCommands()[2]->SkillId, first->NormalAtk->SkillId());
    EXPECT_EQ(LastCommands()[2]->Target->Position, enemy->InitialPosition);

    EXPECT_TRUE(Widget(Icon(4), "_mask")->IsShown());  // it waits for its turn
    Control()->InitializeActionUnits(Wnd->Model().LeftActionUnits);
    EXPECT_FALSE(Widget(Icon(4), "_mask")->IsShown());
}

TEST_F(Commands, AFoeIsMetWhereverItsFigureIsSeen) {
    const BattleEntry entry = SampleBattle(*this, BattleKind::Normal);
    entry.Data->MonsterWaves = {entry.Data->MonsterWaves.Last()};  // a whale behind two small ones
    BeginByHand(entry);
    for (float width : {960.0f, 1280.0f, 1680.0f}) {
        Screen::Set({width, 720});
        Pass(0.3);
        const Picture field = Capture();
        for (const Ref<BattleUnit>& foe : Wnd->Model().GetMembers(false, true)) {
            const Handle<SceneObject> figure = Wnd->GetUnitControl(foe->UniqueId)->BaseScale;
            figure->Hide();
            const Picture without = Capture();
            figure->Show();
            const std::vector<Seen> all = SeeAll();
            int seen = 0, met = 0;
            for (int y = 0; y < field.Height(); y += 8) {
                for (int x = 0; x < field.Width(); x += 8) {
                    if (field.RowAt(y)[x] == without.RowAt(y)[x]) continue;
                    const Seen* top = FindTop(all, {float(x) + 0.5f, float(y) + 0.5f});
                    ++seen;
                    met += top && top->What->Object().IsWithin(*Figure(foe));
                }
            }
            EXPECT_GT(seen, 50);
            EXPECT_GT(met, 0.95 * seen) << foe->Name << " at a width of " << width;
        }
    }
}

TEST_F(Commands, AHoldDescribesASkillAndARefusalSaysWhy) {
    BeginByHand(SampleBattle(*this, BattleKind::Normal));
    const Handle<BattleSkillDescription> description = Control()->Object().Below<BattleSkillDescription>(true);
    const uint32_t timesHidden = description->Object().TimesHidden();
    Hold(Skills()[0], 0.4);
    EXPECT_EQ(description->Object().TimesHidden(), timesHidden + 1);
    EXPECT_TRUE(Icon(0)->Select());

    Engine.Press(Skills()[0]);
    PostInput({.Is = InputEvent::Lost});  // the player went to another program
    Engine.Step();
    EXPECT_TRUE(Icon(0)->Select());

    const Ref<BattleUnit> unit = Icon(0)->Unit();
    unit->SetST(unit->AceSkill->Xml().CostST - 1);
    Press(Skills().Last());
    EXPECT_TRUE(Sees(GetString(136)));
    unit->SetST(unit->ST() + 1);
    Press(Skills().Last());
    EXPECT_TRUE(Icon(1)->Select());
}

TEST_F(Commands, ShowWhichShareOfTheirCostIsMissing) {
    BeginByHand(SampleBattle(*this, BattleKind::Normal));
    const Ref<BattleUnit> unit = Icon(0)->Unit();
    const auto skill = std::ranges::find_if(unit->ActiveSkills(), [](const Ref<SkillInfo>& each) { return each->Xml().CostST > 0; });
    ASSERT_NE(skill, unit->ActiveSkills().end());
    for (int quarters : {1, 4}) {
        unit->SetST((*skill)->Xml().CostST * quarters / 4);
        Skills()[1]->SetData(unit, *skill, {});
        EXPECT_NEAR(Skills()[1]->Object().Find("STBar")->Get<Image>()->fill, 1 - quarters / 4.0, 0.01);
    }
}

static void Afflict(BattleUnit& unit, BuffEffect effect, int32_t times = 0) {
    for (Row<BuffSetting> buff : Tables().Buff) {
        if (buff->Effect != effect) continue;
        unit.AddBuff(Guid(), buff, 1, 1, times);
        return unit.ReCalculateBuff();
    }
    FAIL() << "The sample world has no such buff.";
}

TEST_F(Commands, AreRefusedForTheFirstReasonThatHolds) {
    BattleModel model(Tables(), SampleBattle(*this, BattleKind::Normal).Data);
    BattleUnit& unit = *model.LeftWaves[0].Units[0];
    SkillInfo& ace = *unit.AceSkill;
    unit.SetST(0);
    EXPECT_EQ(WhyNotCommand(unit, ace), 136u);
    ace.SetCD(1);
    EXPECT_EQ(WhyNotCommand(unit, ace), 135u);
    Afflict(unit, BuffEffect::Seal_Skill);
    EXPECT_EQ(WhyNotCommand(unit, ace), 139u);
    EXPECT_EQ(WhyNotCommand(unit, *unit.NormalAtk), 0u);
    Afflict(unit, BuffEffect::Sleep);
    EXPECT_EQ(WhyNotCommand(unit, ace), 140u);
    ace.SetOpenUseParameter(0, 1);
    EXPECT_EQ(WhyNotCommand(unit, ace), 138u);
    unit.SetHP(0);
    EXPECT_EQ(WhyNotCommand(unit, ace), 137u);
}

TEST_F(Commands, EndAtOnceWhenNobodyCanAct) {
    Begin(SampleBattle(*this, BattleKind::Normal));
    WaitToBeAsked();
    for (const Ref<BattleUnit>& hero : Wnd->Model().GetMembers(true, true)) Afflict(*hero, BuffEffect::Sleep);
    const uint32_t steps = Wnd->Model().BattleOrders.Count();
    Press(Part("_manualOperationBtn"));
    EXPECT_EQ(Wnd->Model().BattleOrders[steps]->Order, Step::Set_Unit_Use_Skill);
    EXPECT_TRUE(LastCommands().IsEmpty());
}

TEST_F(Commands, AUnitThatCanCoverMayBeToldNotTo) {
    BeginByHand(SampleBattle(*this, BattleKind::Normal));
    const Ref<BattleUnit> unit = Icon(1)->Unit();
    EXPECT_FALSE(CanPress("_coverAttackBtn"));
    Afflict(*unit, BuffEffect::CoverAttack, 2);
    Press(Icon(1));
    Press("_coverAttackBtn");
    Press(Icon(0));
    Press(Icon(1));
    EXPECT_FALSE(Widget<SelectActionUnit>("_coverAttackOn")->IsShown());
    Press("_autoBtn");
    EXPECT_TRUE(LastCommands()[0]->toCoverAttack);
    EXPECT_FALSE(LastCommands()[1]->toCoverAttack);

    Press("_autoBtn");
    WaitToBeAsked();
    EXPECT_FALSE(Icon(1)->CoverAttack());
}

TEST_F(Commands, TacticsHoldOnlyOnceConfirmedAndComeBackWithTheNextBattle) {
    using Custom = BattleUnitCommandCustom;
    BeginByHand(StageBattle(*this, kEasyStage));
    Press("Tactics");
    EXPECT_EQ(Clock::Scale(), 0);
    Press("Rear");
    Press("Cancel");
    EXPECT_EQ(Clock::Scale(), 1);
    EXPECT_FALSE(Server.Last<C2M_SetHeroCommandCustom>());

    Press("Tactics");
    for (const char* choice : {"These tactics", "Healing skills", "Damage Ultimates", "Effect skills", "Healing skills"}) Press(choice);
    Press(Shown<BattleAISetWnd>()->Object().AllBelow<HeroTabBtn1>()[0]->Object().Find("_btn"));
    for (const char* setting : {"_useOrderRect", "_skillOrderRect", "_targetPositionOrderRect", "_targetTypeOrderRect",
                                "_targetHPOrderRect", "_hpAddTypeRect", "_stAddTypeRect"})
        Press(Widget<BattleAISetWnd>(setting)->AllBelow<ChoiceButton>().Last());
    Click<BattleAISetWnd>("_sureBtn");
    Press("_autoBtn");

    const Custom &first = *LastCommands().First()->commandCustom, &last = *LastCommands().Last()->commandCustom;
    EXPECT_TRUE(first.useCustom);
    EXPECT_EQ(first.targetPositionOrder, Custom::TargetPositionOrder::Front);
    EXPECT_EQ(first.noUseTypes, (Array {Custom::NoUseType::OnlyBuffSkill, Custom::NoUseType::DmgAce}));
    EXPECT_FALSE(last.useCustom);
    EXPECT_EQ(std::tuple(last.useOrder, last.skillOrder, last.targetPositionOrder, last.targetTypeOrder, last.targetHPOrder),
              std::tuple(Custom::UseOrder::Skill, Custom::SkillOrder::HaveRemoveBuff, Custom::TargetPositionOrder::Rear,
                         Custom::TargetTypeOrder::Monster, Custom::TargetHPOrder::Lowest));
    EXPECT_EQ(std::tuple(last.hpAddType, last.stAddType), std::tuple(Custom::HPAddType::UseUnder_30P, Custom::STAddType::UseUnder_30P));
    EXPECT_TRUE(StageBattle(*this, kEasyStage).Data->HeroWaves[0]->Heros[0]->Command->Custom->useCustom);
}

TEST_F(Commands, OpenTacticsCloseWithTheirBattle) {
    Server.Ignore<C2M_UpdateRaid>();
    BeginByHand(SampleBattle(*this, BattleKind::Raid));
    Press("Tactics");
    EXPECT_TRUE(Shown<BattleAISetWnd>());
    Server.Send(New<M2C_EndRaid>());  // others have beaten the boss
    Pass(2);
    EXPECT_FALSE(World::FindFirst<BattleAISetWnd>());
    EXPECT_EQ(Clock::Scale(), 1);
    BattleAISetWnd::Create({}, {});  // as if it had still been loading
    Pass(2);
    EXPECT_FALSE(World::FindFirst<BattleAISetWnd>());
    EXPECT_EQ(Clock::Scale(), 1);
}

TEST_F(Commands, ASharedBossStaysOnThePanelAndListsItsBuffs) {
    Server.Ignore<C2M_UpdateRaid>();
    BeginByHand(SampleBattle(*this, BattleKind::Raid));
    const Ref<BattleUnit> boss = Wnd->Model().GetBoss();
    Press(Figure(boss));
    Press(Figure(Icon(0)->Unit()));
    EXPECT_EQ(TextOf<TargetPanel>("_unitName"), boss->Name);
    Afflict(*boss, BuffEffect::Sleep);
    Click<TargetPanel>("_infoBtn");
    EXPECT_TRUE(Sees(FormatString(113, 1)));
    PressBack();
    EXPECT_FALSE(Shown<BuffInfoWnd>());

    boss->SetHP(boss->HP() - 1234);
    World::FindFirst<SelectTargetInfo>()->UpdateBossHP();
    Pass(0.1);
    Glimpses seen;
    seen.Look();
    EXPECT_TRUE(Sees("-1234"));
    EXPECT_EQ(seen.Lacks({"_hpValueForChangeAni"}), Array<Text>());
}

TEST_F(Commands, TheTutorialsFirstBattleIsLedAndNeverSent) {
    StartTutorial();
    PlayerPrefsManager::AutoBattle.Set(true);
    BattleEntry entry = SampleBattle(*this, BattleKind::Normal);
    entry.Data->Parameter1 = GetParameter<uint32_t>(ParameterDefine::Guide_Main_Battle_1);
    Begin(entry);
    WaitToBeAsked();
    EXPECT_FALSE(Part("_stopOperationBtn")->IsVisible());
    EXPECT_FALSE(Part("_aiSetBtn")->IsVisible());
    GuideWnd::Instance->CanFreeBattle = true;  // the buttons stay covered all the same
    for (const char* covered : {"_autoBtn", "_skipBtn", "_addSpeedBtn"}) Press(covered);
    EXPECT_TRUE(Icon(0)->Select());
    EXPECT_TRUE(PlayerPrefsManager::SkillShowSkip.Get());
    EXPECT_EQ(PlayerPrefsManager::BattleSpeed.Get(), 3);
    for (int index : {-1, 99}) Wnd->Battle2_SelectTarget(index);

    Wnd->Battle1_SelectAceSkill();  // without asking whether the skill can be used
    EXPECT_TRUE(Icon(1)->Select());
    while (LastCommands().IsEmpty()) Wnd->Battle1_SelectNomarlATK();
    WaitToBeAsked();
    EXPECT_EQ(Icon(0)->Unit()->ST(), Icon(0)->Unit()->MaxST);

    PlayToEnd(*this, Wnd, 0.5, [this] { Wnd->Battle1_SelectNomarlATK(); });
    Settle();
    EXPECT_FALSE(Server.Last<C2M_BattleEnd>());
    Wnd->ExitBattle_1_ForGuide();
    EXPECT_TRUE(HasLeft());
}
