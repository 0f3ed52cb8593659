/*
 * Runs small battles through BattleModel and checks waves, duels, damage, deaths, covers, skill
 * choice and rewards. The fixture holds setting rows that a test changes first; Start then loads
 * them into the tables, builds teams and waves, and brings a new model to its first round. After
 * that a test can set HP, ST or buffs and ask the model directly, or name an action with Order and
 * let Act run it. Left and Right return references into the current model, so units must be
 * fetched again after each Start.
 */
#include "rules/battle/choice/HeroCommands.h"
#include "rules/events/ActivityAdd.h"
#include "rules/pvp/PVPRows.h"
#include "tests/rules/battle/TestUnits.h"

namespace game {

namespace {

using OrderType = BattleOrder::OrderType;

/// Battles over small tables. Heroes and monsters have 1000 HP and an attack of 100. Skill 1, their normal attack, hits with all of it.
class BattleFlow : public UnitTest {
protected:
    // Ids come from the row count, so the list must stay without gaps: skill 1 sits here already
    // and the first AddSkill returns 2. Rows changed after Start reach the tables only at the next
    // Start.
    Array<SkillSetting> SkillRows {{.Id = 1, .Type = SkillType::NormalAtk, .Target = SkillTargetType::Enemy_One, .EffectGroupId = 1}};
    Array<SkillEffectSetting> EffectRows {{.GroupId = 1, .Effect = SkillEffectType::Attack, .Parameter1 = 1}};
    Array<BuffSetting> BuffRows;
    HeroSetting HeroRow {.Id = 1, .NormalAtk = 1, .InitialHP = 1000, .InitialAtk = 100};
    MonsterSetting MonsterRow {.Id = 1, .NormalAtk = 1, .InitialHP = 1000, .InitialAtk = 100};
    StageSetting Stage {.Id = 1, .MaxRound = 5};
    std::optional<BattleModel> Model;

    /// Adds a skill with one effect and returns its id.
    uint32_t AddSkill(SkillSetting row, SkillEffectSetting effect) {
        // The skill id doubles as the effect group id, so a test can give the skill further
        // effects by adding to EffectRows with that GroupId.
        row.Id = row.EffectGroupId = effect.GroupId = SkillRows.Count() + 1;
        SkillRows.Add(row);
        EffectRows.Add(effect);
        return row.Id;
    }
    int32_t AddBuff(BuffSetting row) {
        row.Id = BuffRows.Count() + 1;
        row.GroupId = row.Id;
        BuffRows.Add(row);
        return static_cast<int32_t>(row.Id);
    }
    /// A passive skill that puts a buff on its unit.
    uint32_t AddPassive(const BuffSetting& buff, int32_t times = 0) {
        // Parameter2 carries the id of the buff and Parameter5 how often it can be used.
        return AddSkill({.Type = SkillType::PassiveSkill},
                        {.Effect = SkillEffectType::Add_Buff, .Parameter2 = AddBuff(buff), .Parameter5 = times});
    }

    /// Starts a battle. The numbers are the sizes of the teams and of the waves.
    void Start(const Array<int32_t>& teams, const Array<int32_t>& waves, BattleKind kind = BattleKind::Normal) {
        Fill(Settings.Skill, SkillRows);
        Fill(Settings.SkillEffect, EffectRows);
        Fill(Settings.Buff, BuffRows);
        Fill(Settings.Hero, {HeroRow});
        Fill(Settings.HeroBook, {{.Id = 1}});
        Fill(Settings.Monster, {MonsterRow});
        Fill(Settings.Stage, {Stage});
        Array<MonsterGroupSetting> places;
        // Nine places allow waves of up to nine monsters. Place ids start at 1 but positions at 0,
        // so the first monster of a wave uses place 1 and is reached as Right(0).
        for (uint32_t i = 0; i < 9; ++i) {
            places.Add({.Id = i + 1,
                        .MonsterId = 1,
                        .Position = static_cast<MonsterPositionType>(i),
                        .Level = 1,
                        .DropItemId = 7,
                        .DropRate = 1,
                        .DropAmount = 2});
        }
        Fill(Settings.MonsterGroup, places);

        auto data = New<CreateBattleData>({.Seed = 1, .Kind = kind, .Parameter1 = 1, .Parameter2 = 1});
        auto team = [&](int32_t size) {
            auto wave = New<HeroWave>();
            for (int32_t i = 1; i <= size; ++i) {
                wave->Heros.Add(New<CreateBattleHero>(
                    {.Hero = New<HeroData>({.UniqueId = Guid::NewGuid(), .HeroId = 1}), .Position = static_cast<uint8_t>(i)}));
            }
            return wave;
        };
        for (int32_t size : teams) data->HeroWaves.Add(team(size));
        for (int32_t size : waves) {
            // Each wave is given both as heroes and as monsters, so the same sizes serve a PVP
            // battle and one against monsters.
            data->RivalWaves.Add(team(size));
            data->MonsterWaves.Add(New<MonsterWave>());
            for (uint32_t i = 1; i <= static_cast<uint32_t>(size); ++i) {
                data->MonsterWaves.Last()->Monsters.Add(New<CreateBattleMonster>({.UniqueId = Guid::NewGuid(), .MonsterGroupId = i}));
            }
        }
        // The former model is destroyed here. The wave comes before the round because it puts the
        // units on the field.
        Model.emplace(Settings, data);
        Model->WaveInitialize();
        Model->RoundInitialize();
    }

    RulingResult RunStep(OrderType order) { return Model->CalculateBattleOrder(New<BattleOrder>({.Order = order})); }
    /// Runs the next action and the steps that follow it.
    RulingResult Act() {
        // The results of the first three steps are dropped. The ruling comes last because it has
        // to wait for the deaths that the third step collects.
        RunStep(OrderType::Unit_Use_Skill);
        RunStep(OrderType::After_Unit_Use_Skill);
        RunStep(OrderType::After_Action_Get_Dead_Info);
        return RunStep(OrderType::After_Action_Ruling);
    }
    const Ref<BattleUnit>& Left(uint32_t slot) { return Model->LeftActionUnits[slot]; }
    const Ref<BattleUnit>& Right(uint32_t slot) { return Model->RightActionUnits[slot]; }
    void Order(const Ref<BattleUnit>& unit, uint32_t skill, const Ref<BattleUnit>& target) {
        Model->SetUnitActionEnd(
            {{.Attacker = unit->UniqueId, .Skill = unit->GetSkill(skill), .Target = target ? target->UniqueId : Guid()}});
    }
};

TEST_F(BattleFlow, GoesThroughWavesAndTeams) {
    Start({1, 2}, {1, 2});
    EXPECT_FALSE(Right(1));
    // Setting HP to 0 replaces a fight, since Ruling looks at who is alive. A dead wave with
    // another behind it asks for the next one, which stands on the field only after
    // WaveInitialize; a dead team is followed through SetNextTeam.
    Right(0)->SetHP(0);
    EXPECT_EQ(Model->Ruling(), RulingResult::Next_Right_Wave);
    Model->WaveInitialize();
    EXPECT_TRUE(Right(1));
    Left(0)->SetHP(0);
    EXPECT_EQ(Model->Ruling(), RulingResult::Next_Left_Wave);
    Model->SetNextTeam();
    for (uint32_t slot : {0u, 1u}) Right(slot)->SetHP(0);
    EXPECT_EQ(Model->Ruling(), RulingResult::Left_Win);

    // In a Temple battle the second team does not step in, so losing the first ends it.
    Start({1, 1}, {1}, BattleKind::Temple);
    Left(0)->SetHP(0);
    EXPECT_EQ(Model->Ruling(), RulingResult::Right_Win);
}

TEST_F(BattleFlow, EndsAtTheRoundLimit) {
    Stage.MaxRound = 1;
    Start({1}, {1});
    EXPECT_EQ(Model->Result, RulingResult::None);
    // Start already began round 1, the last one allowed. The next call returns true for a finished
    // battle and gives the win to the right side unless that side is dead.
    EXPECT_TRUE(Model->RoundInitialize());
    EXPECT_EQ(Model->Result, RulingResult::Right_Win);
    Right(0)->SetHP(0);
    EXPECT_TRUE(Model->RoundInitialize());
    EXPECT_EQ(Model->Result, RulingResult::Left_Win);
}

TEST_F(BattleFlow, CountsTheDuels) {
    Fill(Settings.PVPSets, {{.Id = 1, .StageId = 1, .BattleType = PVPBattleType::_3v3}});
    struct Case {
        Array<int32_t> Duels;
        RulingResult Last;
        M2C_BattleEnd::ResultType Result;
    };
    // A 1 is a duel won by the left. Two of three decide the whole, whatever the last duel
    // brought: 1, 1, 0 wins although Right_Win came last. A single result with more duels to go is
    // still Runing.
    for (const Case& c : {Case {{1, 0, 1}, RulingResult::Left_Win, M2C_BattleEnd::ResultType::Win},
                          Case {{1, 1, 0}, RulingResult::Right_Win, M2C_BattleEnd::ResultType::Win},
                          Case {{0, 0, 1}, RulingResult::Left_Win, M2C_BattleEnd::ResultType::Lose},
                          Case {{1, 0, 0}, RulingResult::Right_Win, M2C_BattleEnd::ResultType::Lose},
                          Case {{1}, RulingResult::None, M2C_BattleEnd::ResultType::Runing}}) {
        Start({1, 1, 1}, {1, 1, 1}, BattleKind::PVP);
        Model->PVPWaveResult = c.Duels;
        Model->Result = c.Last;
        EXPECT_EQ(Model->GetBattleEndResult(), c.Result);
    }
    Start({1, 1, 1}, {1, 1, 1}, BattleKind::PVP);
    EXPECT_EQ(Model->RightActionUnits.Count(), 5u);
    Right(0)->SetHP(0);
    // With the right side dead, the ruling after the round records this duel as a 1 for the left.
    Model->AfterRoundEndRuling();
    EXPECT_EQ(Model->PVPWaveResult, Array<int32_t> {1});
}

TEST_F(BattleFlow, GivesSTToAUnitThatIsHit) {
    Start({1}, {1});
    Order(Left(0), 1, Right(0));
    Act();
    const int64_t damage = 1000 - Right(0)->HP();
    EXPECT_GE(damage, 95);
    // Being hit gives 25 ST plus a share of another 25 for the part of 1000 HP lost, rounded down:
    // 100 damage gives 25 + 2 = 27.
    EXPECT_EQ(Right(0)->ST(), 25 + damage * 25 / 1000);
    EXPECT_EQ(Left(0)->CumulativeDamage, damage);
    EXPECT_EQ(Model->UnitUseSkillDataCount(), 1u);  // the monster's own action

    // Buffs can take all of a unit's HP.
    Start({1}, {1});
    PutOn(*Right(0), {{BuffEffect::HP_Max_Dec, 1}});
    Order(Left(0), 1, Right(0));
    Act();
    EXPECT_EQ(Right(0)->ST(), 0);  // it died
}

TEST_F(BattleFlow, SumsHealsAndKeepsLossesApart) {
    const uint32_t skill = AddSkill({.Type = SkillType::ActiveSkill, .Target = SkillTargetType::My_All},
                                    {.Effect = SkillEffectType::HP_Change, .Parameter2 = 100});
    EffectRows.Add({.GroupId = skill, .Effect = SkillEffectType::HP_Change, .Parameter2 = 50});
    EffectRows.Add({.GroupId = skill, .Effect = SkillEffectType::HP_Change, .Parameter2 = -200});
    EffectRows.Add({.GroupId = skill, .Effect = SkillEffectType::ST_Recovery, .Parameter2 = -30});
    HeroRow.ActiveSkills = {skill};
    Start({2}, {1});
    for (uint32_t slot : {0u, 1u}) Left(slot)->SetHP(500);
    const UseSkillResult result = Model->CalculateUseSkill(Left(0)->GetSkill(skill), Left(0)->UniqueId, Guid(), false);
    std::string changes;
    for (const DamageInfo& info : result.DamageInfos) {
        changes += std::to_string(info.Target->InitialPosition) + ":" + std::to_string(static_cast<int>(info.Effect)) + "=" +
                   std::to_string(info.Value) + " ";
    }
    // Each entry is slot, effect number and value. The heals of 100 and 50 join into one 150 per
    // target, while the loss of 200 keeps its own entry instead of being netted to 50. HP goes 500
    // + 150 - 200 = 450.
    EXPECT_EQ(changes, "0:2=150 1:2=150 0:1=200 1:1=200 0:4=-30 1:4=-30 ");
    EXPECT_EQ(Left(1)->HP(), 450);
    EXPECT_EQ(Left(1)->ST(), 70);  // 500 x 200 / 1000 - 30
}

TEST_F(BattleFlow, RevivesOnceAndDropsItemsAtTheLastDeath) {
    // Parameter1 of 0.3 revives the monster with 300 of its 1000 HP, and the first success spends
    // the single use.
    MonsterRow.PassiveSkills = {
        AddPassive({.CostRule = CostRuleType::Use_Success, .Effect = BuffEffect::Fight_Again, .Parameter1 = 0.3_d}, 1)};
    Start({1}, {1});
    Right(0)->SetHP(0);
    DeadInfo first = Model->GetDeadInfo();
    EXPECT_EQ(first.DeadUnits.Count(), 1u);
    ASSERT_EQ(first.FightAgainInfos.Count(), 1u);
    EXPECT_EQ(Right(0)->HP(), 300);
    Right(0)->SetHP(0);
    // No use is left, so this death is final and the item drops now. Asking once more reports
    // nobody, because a death is told only once.
    DeadInfo second = Model->GetDeadInfo();
    EXPECT_TRUE(second.FightAgainInfos.IsEmpty());
    ASSERT_EQ(second.DeadUnits[0].DropItems.Count(), 1u);
    EXPECT_TRUE(Model->GetDeadInfo().DeadUnits.IsEmpty());
    Model->Ruling();
    EXPECT_EQ(Model->GetMonsterDropItems()[0]->Amount, 2u);
    EXPECT_EQ(Model->GetStageStar(), 3);
}

TEST_F(BattleFlow, LetsTheDyingAct) {
    HeroRow.TriggerSkills = {AddSkill({.Type = SkillType::TriggerSkill,
                                       .Condition = SkillConditionType::Death,
                                       .Refer = CoditionReferType::Self,
                                       .Target = SkillTargetType::Enemy_All},
                                      {.Effect = SkillEffectType::HP_Change, .Parameter1 = -1})};
    Start({1}, {1});
    Left(0)->SetHP(0);
    // A unit whose death skill is still pending is not yet reported dead, and the ruling waits for
    // it. Act then runs the skill, both sides fall, and that counts as a win for the left.
    EXPECT_TRUE(Model->GetDeadInfo().DeadUnits.IsEmpty());
    EXPECT_EQ(Model->Ruling(), RulingResult::None);
    EXPECT_EQ(Act(), RulingResult::Left_Win);  // both are dead
}

TEST_F(BattleFlow, CoversATeammatesAttack) {
    HeroRow.PassiveSkills = {
        AddPassive({.CostRule = CostRuleType::Cover_Success, .Effect = BuffEffect::CoverAttack, .Parameter1 = 1, .Parameter3 = 1}, 2)};
    Start({3}, {1});
    // Unit 2 is kept out and unit 0 does the attacking, so unit 1 is the one left to cover. The
    // first Act below is the attack, the second the cover.
    Left(2)->ToCoverAttack = false;
    Right(0)->SetHP(1000);
    Order(Left(0), 1, Right(0));
    Left(0)->ToCoverAttack = Left(1)->ToCoverAttack = true;
    Act();
    const int64_t before = Right(0)->HP();
    Act();
    EXPECT_EQ(Model->LastAction().Attacker, Left(1));
    EXPECT_TRUE(Model->LastAction().Result->IsCoverAttack);
    EXPECT_GE(before - Right(0)->HP(), 190);  // twice the rate
    EXPECT_FALSE(Model->HaveTriggerSkill());  // covers are not covered
}

TEST_F(BattleFlow, RefusesASkillForTheFirstReason) {
    const uint32_t id =
        AddSkill({.Type = SkillType::ActiveSkill, .Target = SkillTargetType::Self, .CostST = 100, .Times = 1, .CDRound = 2}, {});
    HeroRow.ActiveSkills = {id};
    Start({1}, {1});
    const Ref<SkillInfo> skill = Left(0)->GetSkill(id);
    const auto check = [&] { return Model->CanUseSkill(Left(0), skill); };
    // Once the ST is filled up and the skill works, each step adds a reason that ranks before the
    // last while the earlier ones stay, so the answers show the order of the checks.
    EXPECT_EQ(check(), CheckSkillResult::Cost_Not_Enough);
    Left(0)->SetST(100);
    EXPECT_EQ(check(), CheckSkillResult::Success);
    PutOn(*Left(0), {{BuffEffect::Sleep}});
    EXPECT_EQ(check(), CheckSkillResult::Dont_Active);
    PutOn(*Left(0), {{BuffEffect::Seal_Skill}});
    EXPECT_EQ(check(), CheckSkillResult::SealSkill);
    // The seal stops the active skill but not the normal attack, which gets past it and meets the
    // sleep.
    EXPECT_EQ(Model->CanUseSkill(Left(0), Left(0)->NormalAtk), CheckSkillResult::Dont_Active);
    skill->SetTimes(0);
    EXPECT_EQ(check(), CheckSkillResult::Use_Times_Not_Enough);
    skill->SetCD();
    EXPECT_EQ(check(), CheckSkillResult::CD_Round);
    Left(0)->SetHP(0);
    EXPECT_EQ(check(), CheckSkillResult::Attacker_Dead);
    skill->SetOpenUseParameter(1, 2);
    EXPECT_EQ(check(), CheckSkillResult::Not_Open_Use);
    EXPECT_EQ(Model->CanUseSkill(Left(0), nullptr), CheckSkillResult::Skill_Null);
    EXPECT_EQ(Model->CanUseSkill(nullptr, nullptr), CheckSkillResult::Attacker_Null);
}

TEST_F(BattleFlow, TakesOthersDamageToASharedBoss) {
    Start({1}, {1}, BattleKind::Raid);
    Right(0)->IsBoss = true;
    // HP carries over from pair to pair: 300 takes 1000 to 700, a negative amount must not heal,
    // the largest amount stops at 0 without overflow, and further damage leaves 0.
    for (auto [damage, hp] : {std::pair<int64_t, int64_t> {300, 700}, {-5000, 700}, {INT64_MAX, 0}, {10, 0}}) {
        Model->CalculateBattleOrder(New<BattleOrder>({.Order = OrderType::Raid_Boss_OtherDmg, .LongValue = damage}));
        EXPECT_EQ(Right(0)->HP(), hp);
    }
}

TEST_F(BattleFlow, HeroesChooseByTheirOrders) {
    using Custom = BattleUnitCommandCustom;
    const uint32_t heal = AddSkill({.Type = SkillType::ActiveSkill, .Target = SkillTargetType::My_One},
                                   {.Effect = SkillEffectType::HP_Change, .Parameter1 = 0.5_d});
    const uint32_t hit = AddSkill({.Type = SkillType::ActiveSkill, .Target = SkillTargetType::Enemy_One},
                                  {.Effect = SkillEffectType::Attack, .Parameter1 = 2});
    const uint32_t ace = AddSkill({.Type = SkillType::AceSkill, .Target = SkillTargetType::Enemy_All, .CostST = 500},
                                  {.Effect = SkillEffectType::Attack, .Parameter1 = 3});
    HeroRow.ActiveSkills = {heal, hit};
    HeroRow.AceSkill = ace;
    struct Case {
        const char* Name;
        std::optional<Custom> Orders;
        int64_t TeammateHP;
        int32_t ST;
        uint32_t Skill;
        const char* Target;
    };
    // Without orders in use, a hurt teammate is healed first; otherwise the hit goes to the
    // weakest enemy, R2. With them in use, the ace comes first if its 500 ST are there, then the
    // hit, and R0 is the target unless an order says otherwise. UseUnder_50P heals at 500 of 1000
    // HP but not at 501, where the normal attack, skill 1, is what remains.
    const Case cases[] {
        {"unhurt", {}, 1000, 1000, hit, "R2"},
        {"hurt", {}, 900, 1000, heal, "L1"},
        {"settings not in use", Custom {.useCustom = false}, 900, 1000, heal, "L1"},
        {"ace first", Custom {.useCustom = true}, 900, 500, ace, "R0"},
        {"not enough ST", Custom {.useCustom = true}, 900, 499, hit, "R0"},
        {"ace blocked", Custom {.useCustom = true, .noUseTypes = {Custom::NoUseType::DmgAce}}, 900, 500, hit, "R0"},
        {"hits blocked",
         Custom {.useCustom = true, .noUseTypes = {Custom::NoUseType::DmgSkill}, .hpAddType = Custom::HPAddType::UseUnder_50P}, 500, 0,
         heal, "L1"},
        {"not hurt enough",
         Custom {.useCustom = true, .noUseTypes = {Custom::NoUseType::DmgSkill}, .hpAddType = Custom::HPAddType::UseUnder_50P}, 501, 0, 1,
         "R0"},
        {"rear rank", Custom {.useCustom = true, .targetPositionOrder = Custom::TargetPositionOrder::Rear}, 900, 0, hit, "R6"},
        {"most hurt in front", Custom {.useCustom = true, .targetHPOrder = Custom::TargetHPOrder::Lowest}, 900, 0, hit, "R2"},
    };
    for (const Case& c : cases) {
        Start({2}, {7});
        // A nearly dead enemy in slot 2 tells a choice by HP from one by position, which gives R0
        // or R6.
        Right(2)->SetHP(10);
        Left(1)->SetHP(c.TeammateHP);
        Left(0)->SetST(c.ST);
        if (c.Orders) Left(0)->UpdateCommandCustom(New(*c.Orders));
        UnitUseSkillData action {.Attacker = Left(0)->UniqueId};
        Model->UseSkillJudge(action);
        ASSERT_TRUE(action.Skill) << c.Name;
        EXPECT_EQ(action.Skill->SkillId(), c.Skill) << c.Name;
        const Ref<OrderUnit> target = Model->GetBattleOrderUnit(action.Target);
        EXPECT_EQ((target->Kind == OrderUnit::UnitKind::Left ? "L" : "R") + std::to_string(target->Position), c.Target) << c.Name;
    }
}

TEST_F(BattleFlow, SurvivesStepsThatMakeNoSense) {
    Start({2}, {1});
    // This model skips WaveInitialize, so nobody stands on the field. Steps out of order must
    // still return a result: without enemies the ruling asks for the next right wave, and the
    // battle counts as running.
    BattleModel early(Settings, Model->BattleData());
    early.CalculateBattleOrder(New<BattleOrder>({.Order = OrderType::Round_Initialize}));
    EXPECT_EQ(early.CalculateBattleOrder(New<BattleOrder>({.Order = OrderType::After_Action_Ruling})), RulingResult::Next_Right_Wave);
    EXPECT_EQ(early.GetBattleEndResult(), M2C_BattleEnd::ResultType::Runing);

    const auto place = [](OrderUnit::UnitKind kind, uint8_t position) { return New<OrderUnit>({.Kind = kind, .Position = position}); };
    const auto left = OrderUnit::UnitKind::Left;
    // Entries that are null, lack an attacker or name a slot that is out of range or empty are
    // dropped. The last one stays because its attacker exists; its unknown skill 77 becomes null
    // and its unknown target kind an empty Guid.
    const Array<UnitUseSkillData> actions = Model->ToUnitUseSkillData(
        {nullptr, New<BattleOrder::UseSkillData>(), New<BattleOrder::UseSkillData>({.Attacker = place(left, 200)}),
         New<BattleOrder::UseSkillData>({.Attacker = place(left, 4)}),  // nobody stands there
         New<BattleOrder::UseSkillData>(
             {.Attacker = place(left, 1), .Target = place(static_cast<OrderUnit::UnitKind>(9), 0), .SkillId = 77})});
    ASSERT_EQ(actions.Count(), 1u);
    EXPECT_EQ(actions[0].Attacker, Left(1)->UniqueId);
    EXPECT_FALSE(actions[0].Skill);
    EXPECT_TRUE(actions[0].Target.IsEmpty());
}

TEST_F(BattleFlow, MergesRewards) {
    MergedItems items;
    // The ratio adds half of the amount, cut down: 3 x 0.5 = 1.5 gives 1. The null entry is
    // skipped, and the 2 added next join the entry of item 1.
    items.Add({New<BaseItem>({.ItemId = 1, .Amount = 3}), nullptr, New<BaseItem>({.ItemId = 2, .Amount = 1})}, 0.5f);
    items.Add(1, 2);
    ASSERT_EQ(items.Items().Count(), 2u);
    EXPECT_EQ(items.Items()[0]->Amount, 6u);  // 3 + 1 + 2

    Stage.Money = 10;
    // Both drops are item 5 and certain at probability 1, so one run gives 2 + 3 = 5. Two runs
    // give 10 items and 20 money, and the entry with a null stage adds nothing.
    Stage.ItemDropIds = {5, 5};
    Stage.ItemDropAmounts = {2, 3};
    Stage.ItemDropProbs = {1, 1};
    Start({1}, {1});
    Fill(Settings.StageArea, {{.Id = 1}});
    const ActivityAddStageAdd bonus({New<ActivityAddData>({.AddType = ActivityAddType::Stage_Drop_Num_Ratio, .AddParameter1 = 1.5f})});
    Row<StageSetting> stage = Settings.Stage.Find(1);
    const BattleEndReslutData skipped = GetSkipBattleRewards(Settings, {{stage, 0}, {nullptr, 0}, {stage, 0}}, bonus, 1);
    EXPECT_EQ(skipped.AddMoney, 20u);
    EXPECT_EQ(skipped.StageDropItems[0]->Amount, 10u);  // without an area the bonus does not count
}

}  // namespace

}  // namespace game
