#include "rules/asmr/ASMRRows.h"
#include "tests/rules/battle/TestUnits.h"

namespace game {

namespace {

class UnitStats : public UnitTest {
protected:
    /// A hero with something from every source.
    UnitStats() {
        Fill(Settings.Hero, {{.Id = 5,
                              .NormalAtk = 1,
                              .ActiveSkills = {2, 3},
                              .AceSkill = 4,
                              .InitialHP = 1000,
                              .HPAdd = 10,
                              .InitialAtk = 200,
                              .AtkAdd = 2.55_d,
                              .InitialDef = 100,
                              .DefAdd = 1,
                              .FavorabilityEffectId = 1,
                              .RankUpEffectId = 1,
                              .BreakthroughLevelEffectId = 1}});
        Fill(Settings.HeroBook, {{.Id = 5}});
        Fill(Settings.Skill, {{.Id = 1}, {.Id = 2}, {.Id = 3}, {.Id = 4, .CostST = 500}});
        Fill(Settings.Parameter,
             {{.Id = ParameterDefine::MaxDef, .Value = 80}, {.Id = ParameterDefine::ActiveSkill2_Hero_Level, .Value = 20}});
        Fill(Settings.FavorabilityEffect,
             {Growth<FavorabilityEffectSetting>(1, {.HP = 0.01_d, .Crit = 0.02_d, .HPRecover = 5}),
              Growth<FavorabilityEffectSetting>(2, {.HP = 0.02_d}), Growth<FavorabilityEffectSetting>(3, {.HP = 0.5_d})});
        Fill(Settings.RankUpEffect, {Growth<RankUpEffectSetting>(3, {.Atk = 0.1_d, .InitialST = 100})});
        Fill(Settings.BreakthroughLevelEffect,
             {Growth<BreakthroughLevelEffectSetting>(1, {.Def = 0.2_d, .CritDamage = 0.25_d, .STAdd = 3})});
        Fill(Settings.ASMRItemSettings,
             {{.Id = 12, .TargetHeroId = 5, .UnlockHeroEffectId = 1}, {.Id = 15, .TargetHeroId = 6, .UnlockHeroEffectId = 1}});
        Fill(Settings.ASMRUnlockHeroEffectSettings, {{.Id = 1, .HP = 0.005_d, .AntiNegativeBuff = 0.1_d}});
        auto potential = [](HeroStimulatePotentialType type, int32_t level, int32_t value) {
            return HeroStimulatePotentialSetting {.GroupId = 1, .PotentialType = type, .PotentialLevel = level, .addValue = value};
        };
        Fill(Settings.HeroStimulatePotential,
             {potential(HeroStimulatePotentialType::Hp, 5, 40), potential(HeroStimulatePotentialType::Hp, 2, 30),
              potential(HeroStimulatePotentialType::Atk, 1, 10)});
        Fill(Settings.Equip, {{.Id = 7,
                               .EnchantId = 1,
                               .InitialHP = 100.9_d,
                               .InitialAtk = 100,
                               .InitialAtkAdd = 12.5_d,
                               .HP = 0.05_d,
                               .HPRecover = 10.9_d}});
        Fill(Settings.Enchant,
             {{.Id = 1, .Index = 3, .Effect = EnchantEffect::HPRecover}, {.Id = 1, .Index = 4, .Effect = EnchantEffect::HP}});
    }

    template <class R>
    static R Growth(int32_t level, HeroGrowthEffect effect) {
        R row;
        static_cast<HeroGrowthEffect&>(row) = effect;
        row.GroupId = 1;
        row.Level = level;
        return row;
    }

    const Ref<HeroData> Hero = New<HeroData>({.HeroId = 5,
                                              .Level = 11,
                                              .Skills = {New<HeroSkill>({.SkillId = 4, .Level = 4})},
                                              .FavorabilityLevel = 2,
                                              .RankLevel = 3,
                                              .BreakthroughLevel = 1,
                                              .Hp_PotentialLevel = 2,
                                              .Atk_PotentialLevel = 1,
                                              .ARMS_Add = " 12#abc##15"});
    const Ref<EquipData> Equip = New<EquipData>(
        {.EquipId = 7,
         .Level = 11,
         .Enchants = {New<EquipEnchantData>({.SettingIndex = 3, .Effect = EnchantEffect::HPRecover, .EffectValue = 3.7_d}),
                      New<EquipEnchantData>({.SettingIndex = 3, .Effect = EnchantEffect::HP, .EffectValue = 9})}});  // has no row
};

TEST_F(UnitStats, AddUpAllSources) {
    BattleUnit unit(Settings, Hero);
    unit.InitializeEquip(Settings, {nullptr, Equip});
    unit.InitializeBattlePower();
    EXPECT_EQ(unit.MaxHP(), 1342);         // (1100 + 100) x 1.085 + 40
    EXPECT_EQ(unit.BaseAtk(), 506);        // (225 + 225 + 10) x 1.1
    EXPECT_EQ(unit.BaseDef(), 132);        // 110 x 1.2
    EXPECT_EQ(unit.Crit(), 0.07_d);        // 0.05 + 0.02
    EXPECT_EQ(unit.CritDamage(), 1.75_d);  // 1.5 + 0.25
    EXPECT_EQ(unit.HPRecoverAdd(), 18);    // 5 + 10 + 3
    EXPECT_EQ(unit.STAdd(), 3);
    EXPECT_EQ(unit.AntiNegativeBuff(), 0.1_d);
    // 187.88 + 860.2 + 198 + 56 + 350 + 6.12 + 21 + (1 + 4) x 45 + 3 x 50; the second active skill is locked.
    EXPECT_EQ(unit.BattlePower, 2054);
    unit.AddInitialST();
    EXPECT_EQ(unit.ST(), 100);
    EXPECT_EQ(unit.AceSTRate(), 0.2_d);
    PutOn(unit, {{BuffEffect::HP_Max_Add, 0.1_d}});
    EXPECT_EQ(unit.MaxHP(), 1476);
}

TEST_F(UnitStats, LimitTheDefenceRate) {
    struct Case {
        Decimal Sum;
        int32_t Most, Least;
        Decimal Rate;
    };
    for (const Case& c : {Case {1.2_d, 80, 0, 0.8_d}, Case {-0.3_d, 80, 0, 0}, Case {0.5_d, 5, 10, 0.1_d}, Case {0.5_d, 80, 10, 0.5_d}}) {
        Fill(Settings.BreakthroughLevelEffect, {Growth<BreakthroughLevelEffectSetting>(1, {.Def = c.Sum})});
        Fill(Settings.Parameter, {{.Id = ParameterDefine::MaxDef, .Value = c.Most}, {.Id = ParameterDefine::MiniDef, .Value = c.Least}});
        EXPECT_EQ(BattleUnit(Settings, Hero).DefRate(), c.Rate);
    }
}

TEST_F(UnitStats, StartABattleWithinTheirLimits) {
    struct Case {
        int64_t StartHP, HP;
        int32_t StartST, ST;
    };
    for (const Case& c :
         {Case {-1, 1178, 0, 0}, Case {5000, 1178, 1500, 1000}, Case {0, 0, -5, 0}, Case {-7, 0, 300, 300}, Case {200, 200, 0, 0}}) {
        BattleUnit unit(Settings, New<CreateBattleHero>({.Hero = Hero, .StartHP = c.StartHP, .StartST = c.StartST}), 2, Empty);
        EXPECT_EQ(unit.HP(), c.HP);
        EXPECT_EQ(unit.StartHP, c.HP);
        EXPECT_EQ(unit.ST(), c.ST);
    }
    EXPECT_EQ(BattleUnit(Settings, New<HeroData>({.HeroId = 99})).MaxHP(), 0);
}

TEST_F(UnitStats, AnEXHerosSecondTriggerSkillIsOpenUnlessItsRecordBarsIt) {
    Fill(Settings.Hero, {{.Id = 5, .ExHeroOriId = 6, .NormalAtk = 1, .TriggerSkills = {2, 3}, .AceSkill = 4}});
    Fill(Settings.Parameter, {{.Id = ParameterDefine::TriggerSkill2_Rank_level, .Value = 4}});
    auto isOpen = [&](int32_t rank, int32_t rankOfOriginal) {
        const BattleUnit unit(Settings, New<HeroData>({.HeroId = 5, .RankLevel = rank, .RankLevelForExOri = rankOfOriginal}));
        return unit.TriggerSkills()[1]->IsOpenUse();
    };
    EXPECT_TRUE(isOpen(1, 0));
    EXPECT_FALSE(isOpen(1, -1));
    EXPECT_TRUE(isOpen(4, -1));
}

TEST_F(UnitStats, IncludeTheSetAndTheHerosExclusiveSkills) {
    Fill(Settings.Skill, {{.Id = 21, .MaxLevel = 3, .Type = SkillType::PassiveSkill},
                          {.Id = 22, .MaxLevel = 9, .Type = SkillType::TriggerSkill},
                          {.Id = 23, .MaxLevel = 0, .Type = SkillType::PassiveSkill}});
    Fill(Settings.Equip, {{.Id = 7, .PassiveSkills = {21, 99}, .ExclusiveHero = 5, .ExclusiveSkills = {22}}, {.Id = 8}});
    Fill(Settings.EquipSet, {{.Id = 1, .EquipIds = {7, 8}, .Effect_2_Id = 1}});
    Fill(Settings.EquipSetEffect, {{.Id = 1, .PassiveSkills = {23}, .InitialAtk = 30, .Atk = 0.5_d}});
    Fill(Settings.EnvironmentVariable,
         {{.Id = EnvironmentVariableDefine::TimeZone, .Value = "0"}, {.Id = EnvironmentVariableDefine::TimeReset, .Value = "0:0"}});
    Settings.OnLoadFinished();
    const Array<Ref<EquipData>> worn {New<EquipData>({.EquipId = 7, .Rank = 5}), New<EquipData>({.EquipId = 8})};
    EquipAttributte own, others;
    own.Initialize(Settings, worn, 5);
    others.Initialize(Settings, worn, 6);
    EXPECT_EQ(own.InitialAtk, 30);
    EXPECT_EQ(own.AtkRate, 0.5_d);
    ASSERT_EQ(own.PassiveSkills.Count(), 2u);
    EXPECT_EQ(own.PassiveSkills[0]->Level, 3);
    EXPECT_EQ(own.PassiveSkills[1]->Level, 1);  // of the set, whatever its row says
    ASSERT_EQ(own.TriggerSkills.Count(), 1u);
    EXPECT_EQ(own.TriggerSkills[0]->Level, 6);
    EXPECT_TRUE(others.TriggerSkills.IsEmpty());
}

}  // namespace

}  // namespace game
