/*
 * Checks the formulas of a battle one by one: damage of a hit, HP changes by skills, critical
 * hits, and the chance to put a buff on a unit. The tests are tables of cases; each case feeds a
 * ScriptedRandom with a chosen draw and compares the result with a number worked out by hand.
 * Where a result depends on chance, the number of draws is checked too, because one draw more or
 * less would shift the random values of everything that follows in a battle.
 */
#include "rules/battle/skills/BattleCalculation.h"
#include "tests/rules/battle/TestUnits.h"

namespace game {

namespace {

using enum BuffEffect;

/// The damage of one hit. The target has the element wood and the feature 3.
struct DamageCase {
    // Many cases fill the fields by position, so their order can't change without changing those
    // cases.
    const char* Name;
    int64_t Damage;
    int32_t TargetDef = 0;
    Array<TestBuff> AttackerBuffs = Empty, TargetBuffs = Empty;
    // Element of the hit, not of the attacker. Against the wood target, the expected numbers give
    // fire 125 % and water 75 %.
    ElementType Element = ElementType::None;
    SkillType Type = SkillType::ActiveSkill;
    Decimal Rate = 1;
    bool IgnoresDef = false;
    // A second effect that changes the hit; without a value the list of modifiers stays empty.
    std::optional<SkillEffectSetting> Modifier = std::nullopt;
    bool IsCover = false;
    double Draw = 0.5;  // 0 to 1 spread the damage from 95 % to 105 %
    int32_t Atk = 1000;
};

class Damage : public UnitTest {};

TEST_F(Damage, FollowsItsRule) {
    const TestBuff poison {.Effect = Poison, .Type = BuffType::Negative};
    // With 1000 attack, the defence cases fit 1000 * 3000 / (3000 + defence): 1000 gives 750 and
    // -1000 gives 1500, while -3000, where the divisor would be zero, leaves 1000. Attack and
    // defence rates are netted first, 1 + 0.2 - 0.5 = 0.7, and kept between 0.1 and 3. Fire with
    // 10 % element damage gives 1000 * 1.25 * 1.1 = 1375. Two poisons still earn the bonus of
    // Buff_Damage_Add once, whereas Attack_DeBuffNum_Add counts each bad buff up to Parameter2.
    // The result never falls below 1.
    const DamageCase cases[] {
        {"plain", 1000},
        {.Name = "lowest spread", .Damage = 950, .Draw = 0},
        {.Name = "highest spread", .Damage = 1050, .Draw = 0.9999999},
        {.Name = "rate", .Damage = 1500, .Rate = 1.5_d},
        {.Name = "rounded down", .Damage = 333, .Rate = 0.3339_d},
        {"defence", 750, 1000},
        {.Name = "defence ignored", .Damage = 1000, .TargetDef = 1000, .IgnoresDef = true},
        {"far negative defence", 1000, -3000},
        {"negative defence", 1500, -1000},
        {"attack against defence", 700, 0, {{Atk_Add, 0.2_d}}, {{Def_Add, 0.5_d}}},
        {"lowest net rate", 100, 0, {}, {{Def_Add, 5}}},
        {"highest net rate", 3000, 0, {{Atk_Add, 9}}},
        {"weak element", 1250, 0, {}, {}, ElementType::Fire},
        {"weak element and element damage", 1375, 0, {{Element_Damage_Add, 0.1_d, 1}}, {}, ElementType::Fire},
        {"element damage without weakness", 750, 0, {{Element_Damage_Add, 0.1_d, 2}}, {}, ElementType::Water},
        {"element defence", 625, 0, {}, {{Element_Def_Add, 0.5_d, 1}}, ElementType::Fire},
        {"feature damage", 1200, 0, {{Feature_Damage_Add, 0.2_d, 3}, {Feature_Damage_Add, 0.4_d, 4}}},
        {"damage to the poisoned", 1300, 0, {{Buff_Damage_Add, 0.3_d, 16}}, {poison, poison}},
        {"ace damage", 1400, 0, {{Ace_Damage_Add, 0.4_d}}, {}, ElementType::None, SkillType::AceSkill},
        {"ace damage of another skill", 1000, 0, {{Ace_Damage_Add, 0.4_d}}},
        {"flat reduction", 960, 0, {}, {{Damage_Dec, 0, 40}}},
        {"never nothing", 1, 0, {}, {{Damage_Dec, 0, 5000}}},
        {.Name = "harmless", .Damage = 1, .Atk = 0},
        {.Name = "cover", .Damage = 1500, .AttackerBuffs = {{CoverAttack, 1, 0, 0.5_d}}, .IsCover = true},
        {"no cover", 1000, 0, {{CoverAttack, 1, 0, 0.5_d}}, {}},
        {.Name = "modifier by element",
         .Damage = 1500,
         .Element = ElementType::Fire,
         .Modifier = SkillEffectSetting {.Effect = SkillEffectType::Attack_Element_Add, .Parameter1 = 0.2_d, .Parameter2 = 1}},
        {.Name = "modifier by feature",
         .Damage = 1200,
         .Modifier = SkillEffectSetting {.Effect = SkillEffectType::Attack_Feature_Add, .Parameter1 = 0.2_d, .Parameter2 = 3}},
        {.Name = "modifier by buff",
         .Damage = 1200,
         .TargetBuffs = {poison},
         .Modifier = SkillEffectSetting {.Effect = SkillEffectType::Attack_Buff_Add, .Parameter1 = 0.2_d, .Parameter2 = 16}},
        {.Name = "modifier by bad buffs",
         .Damage = 1200,
         .TargetBuffs = {poison, poison, {Crit_Add}},
         .Modifier = SkillEffectSetting {.Effect = SkillEffectType::Attack_DeBuffNum_Add, .Parameter1 = 0.1_d, .Parameter2 = 3}},
        {.Name = "modifier by fewer bad buffs",
         .Damage = 1100,
         .TargetBuffs = {poison, poison},
         .Modifier = SkillEffectSetting {.Effect = SkillEffectType::Attack_DeBuffNum_Add, .Parameter1 = 0.1_d, .Parameter2 = 1}},
    };
    for (const DamageCase& c : cases) {
        Ref<BattleUnit> attacker = MakeUnit({.InitialHP = 100, .InitialAtk = c.Atk});
        Ref<BattleUnit> target = MakeUnit({.Element = ElementType::Wood, .Features = {3}, .InitialHP = 100, .Def = c.TargetDef});
        PutOn(*attacker, c.AttackerBuffs);
        PutOn(*target, c.TargetBuffs);
        // For an attack, Parameter2 is the switch that ignores defence; the bool becomes 0 or 1.
        const SkillEffectSetting row {.Effect = SkillEffectType::Attack, .Parameter1 = c.Rate, .Parameter2 = c.IgnoresDef};
        Array<SkillEffectInfo> modifiers = Empty;
        // The pointer leads into the cases array, which outlives the loop body. Level 1 and
        // proficiency 0 leave the parameters of the row as they are.
        if (c.Modifier) modifiers.Add({&*c.Modifier, 1, 0});
        ScriptedRandom random {c.Draw};
        EXPECT_EQ(
            BattleCalculation::CalculateDamage(Settings, random, *attacker, *target, c.Element, c.Type, {&row, 1, 0}, modifiers, c.IsCover),
            c.Damage)
            << c.Name;
        // One draw for the spread, even when the damage ends at its minimum of 1.
        EXPECT_EQ(random.Draws, 1) << c.Name;
    }
}

// A limit of 0 means that there is no limit.
struct HPChangeCase {
    Decimal Rate;
    int32_t Add;
    Decimal RateLimit;
    int32_t AddLimit;
    int64_t Change;
};

TEST_F(Damage, LimitsHealsButNoLosses) {
    Ref<BattleUnit> target = MakeUnit({.InitialHP = 10000});
    // Of two limits the lower one counts: half of 10000 HP is 5000, the rate allows 3000 and the
    // fixed limit 2000, so 2000 remain. The last case adds before it rounds: 1.9 - 3 = -1.1, cut
    // towards zero to -1.
    for (const HPChangeCase& c :
         {HPChangeCase {0.5_d, 0, 0.3_d, 2000, 2000}, HPChangeCase {0.5_d, 0, 0.3_d, 0, 3000}, HPChangeCase {0.5_d, 0, 0, 4000, 4000},
          HPChangeCase {0.5_d, 7, 0, 0, 5007}, HPChangeCase {0.1_d, 0, 0.3_d, 2000, 1000}, HPChangeCase {-0.8_d, 0, -0.1_d, 0, -8000},
          HPChangeCase {0.00019_d, -3, 0, 0, -1}}) {
        const SkillEffectSetting row {.Effect = SkillEffectType::HP_Change,
                                      .Parameter1 = c.Rate,
                                      .Parameter2 = c.Add,
                                      .Parameter3 = c.RateLimit,
                                      .Parameter4 = c.AddLimit};
        EXPECT_EQ(BattleCalculation::CalculateHPChange(*target, {&row, 1, 0}), c.Change);
    }
    PutOn(*target, {{Dont_Recover_HP}});
    const SkillEffectSetting loss {.Effect = SkillEffectType::HP_Change, .Parameter1 = -0.5_d};
    // Dont_Recover_HP turns this loss of half the HP into 0 too, so the buff stops more than
    // heals.
    EXPECT_EQ(BattleCalculation::CalculateHPChange(*target, {&loss, 1, 0}), 0);
}

struct ChanceCase {
    Decimal Chance;
    double Draw;
    bool Happens;
    int Draws;
};

TEST_F(Damage, DrawsCritsOnlyWhenTheyAreUncertain) {
    // A chance of 0 or less, or of 1, is settled without a draw. Otherwise a draw equal to the
    // chance still hits, after it has been cut to seven digits: 0.30000001 counts as 0.3, but
    // 0.300001 is above it.
    for (const ChanceCase& c :
         {ChanceCase {0, 0, false, 0}, ChanceCase {-1, 0, false, 0}, ChanceCase {1, 0.9, true, 0}, ChanceCase {0.3_d, 0.3, true, 1},
          ChanceCase {0.3_d, 0.300001, false, 1}, ChanceCase {0.3_d, 0.30000001, true, 1}}) {  // seven digits count
        ScriptedRandom random {c.Draw};
        EXPECT_EQ(BattleCalculation::CalculateCrit(random, c.Chance), c.Happens) << c.Chance.ToText().View() << " " << c.Draw;
        EXPECT_EQ(random.Draws, c.Draws);
    }
}

/// An attempt to put a buff on a unit that resists bad buffs.
struct BuffHitCase {
    const char* Name;
    BuffType Type;
    Decimal HitRate;
    double Draw;
    AddResult Result;
    int Draws;
};

TEST_F(Damage, BuffsHitByChance) {
    Ref<BattleUnit> target = MakeUnit({.InitialHP = 100, .AntiNegativeBuff = 0.1_d});
    // For bad buffs with the effect Poison, these 20 % come on top of the 10 % that the unit
    // resists anyway.
    PutOn(*target, {{Anti_Buff_Add, 0.2_d, static_cast<int32_t>(Poison)}, {Buff_Immunology, 0, static_cast<int32_t>(Sleep)}});
    // The attacker adds 30 % and 5 % to the chance of bad buffs, and 10 % to that of good ones.
    for (const BuffHitCase& c : {BuffHitCase {"good", BuffType::Positive, 0.5_d, 0.6, AddResult::Success, 1},
                                 BuffHitCase {"good, missed", BuffType::Positive, 0.5_d, 0.61, AddResult::Fail, 1},
                                 BuffHitCase {"bad, resisted", BuffType::Negative, 0.5_d, 0.56, AddResult::Fail, 1},
                                 BuffHitCase {"bad", BuffType::Negative, 0.5_d, 0.55, AddResult::Success, 1},
                                 BuffHitCase {"neither", BuffType::None, 0.5_d, 0.51, AddResult::Fail, 1},
                                 BuffHitCase {"certain", BuffType::Positive, 0.9_d, 0.99, AddResult::Success, 0}}) {
        ScriptedRandom random {c.Draw};
        Row<BuffSetting> row = MakeRow({.Type = c.Type, .Effect = Poison});
        // A bad buff has 0.5 + 0.3 + 0.05 - 0.1 - 0.2 = 0.55, so a draw of 0.55 hits and 0.56
        // misses. A good one has 0.5 + 0.1 = 0.6 and ignores the resistance, although its effect
        // is Poison too. With a rate of 0.9 the sum reaches 1 and no draw is made.
        EXPECT_EQ(target->CanAddBuff(&random, c.HitRate, 0.3_d, 0.1_d, 0.05_d, row), c.Result) << c.Name;
        EXPECT_EQ(random.Draws, c.Draws) << c.Name;
    }
    ScriptedRandom random;
    // Immunity is decided before chance: even a hit rate of 1 fails, and no random number is used
    // up.
    EXPECT_EQ(target->CanAddBuff(&random, 1, 0, 0, 0, MakeRow({.Effect = Sleep})), AddResult::BuffImmunology);
    EXPECT_EQ(target->CanAddBuff(&random, 1, 0, 0, 0, nullptr), AddResult::Fail);
    EXPECT_EQ(random.Draws, 0);
}

}  // namespace

}  // namespace game
