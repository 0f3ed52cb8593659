/*
 * Checks how buffs behave on one battle unit: how their parameters add up, which places new ones
 * take, how a buff merges with one of its group, when uses and rounds run out, and which icons
 * they share. The tests put buffs on the fixture's unit, through PutOn or AddBuff, and then read
 * totals, ids, HP or returned infos. The order of calls matters, because each removal, round
 * decrement or recalculation changes what the next call finds.
 */
#include "rules/battle/BuffForIcon.h"
#include "tests/rules/battle/TestUnits.h"

namespace game {

namespace {

using enum BuffEffect;

class Buffs : public UnitTest {
protected:
    // GoogleTest builds a new fixture for each test, so no buff carries over from one test to the
    // next.
    Ref<BattleUnit> Unit = MakeUnit({.InitialHP = 1000});

    // Keeps the order in which Buffs() yields them and puts a space after each id, so a non-empty
    // result ends in a space.
    std::string HeldIds() const {
        std::string ids;
        for (const Ref<Buff>& buff : Unit->Buffs()) ids += std::to_string(buff->Id()) + " ";
        return ids;
    }
};

TEST_F(Buffs, AddUpWhatTheyDo) {
    PutOn(*Unit, {{Atk_Add, 0.1_d},
                  {Atk_Add, 0.15_d},
                  {Atk_Dec, 0.05_d},
                  {Petrochemical, 0.5_d},
                  {Sleep, 0, 100},
                  {Afraid, 0.1_d, 0, 0.2_d, 0, 1},
                  {Buff_Hit_Add, 0.3_d},
                  {Buff_Hit_Add, 1},
                  {Buff_Hit_Dec, 2},
                  {Anti_Buff_Add, 0.2_d, 16, 0.1_d, 0},
                  {Feature_Damage_Add, 0.1_d, 3}});
    const BuffTotals& totals = Unit->Totals();
    // 0.1 + 0.15 - 0.05: increases and decreases of the same value end up in one signed total.
    EXPECT_EQ(totals.Atk, 0.2_d);
    EXPECT_EQ(totals.Def, 0.5_d);
    EXPECT_EQ(totals.HPRecoverAdd, 100);
    EXPECT_EQ(totals.Crit, -0.1_d);
    EXPECT_EQ(totals.CritDamageRate, -0.2_d);
    EXPECT_EQ(totals.ActionTimes, -1);
    EXPECT_EQ(totals.PositiveBuffHitAdd, 1);
    EXPECT_EQ(totals.NegativeBuffHitAdd, -2);
    EXPECT_EQ(Unit->GetBuffResistance({.GroupId = 5, .Effect = Poison}), 0.2_d);
    // Feature 3 is in the list twice, so its 0.1 counts twice; feature 4 adds nothing.
    EXPECT_EQ(Unit->GetFeatureDamageRate({3, 4, 3}), 0.2_d);
    EXPECT_EQ(Unit->ActionTimes(), 1);
    EXPECT_TRUE(Unit->DontActive() && Unit->Sleep() && !Unit->Frozen());
}

TEST_F(Buffs, TakeThePlacesOfRemovedOnes) {
    // The qualified call runs the AddBuff of BuffAttribute itself, whatever BattleUnit declares
    // under that name.
    auto add = [&](uint32_t group, int32_t rounds, bool stacks = false) {
        Unit->BuffAttribute::AddBuff(Guid(), MakeRow({.GroupId = group, .CanBeStacked = stacks, .Effect = Atk_Add}), 1, rounds, 0);
    };
    // The group number doubles as the number of rounds, so id 4 lasts longest among these four.
    for (uint32_t group : {1u, 2u, 3u, 4u}) add(group, static_cast<int32_t>(group));
    add(9, 1, true);
    add(9, 5, true);
    EXPECT_EQ(HeldIds(), "1 2 3 4 5 6 ");
    // Of the stackable and of the other buffs, the longest lasting ones go first.
    EXPECT_EQ(Unit->RemoveBuff({.Success = true, .Effect = All, .Number = 1}).Count(), 2u);
    EXPECT_EQ(HeldIds(), "1 2 3 5 ");
    // The limit of 2 holds separately for both kinds: ids 3 and 2 go from the others, id 5 from
    // the stackable ones, and id 1 with its single round stays.
    Unit->RemoveBuff({.Success = true, .Effect = Atk_Add, .Number = 2});
    EXPECT_EQ(HeldIds(), "1 ");
    // The place that was freed last is taken first.
    add(7, 9);
    add(8, 9);
    EXPECT_EQ(HeldIds(), "1 7 8 ");
    Unit->RemoveBuff({.Success = false, .Effect = All});
    EXPECT_EQ(HeldIds(), "1 7 8 ");
}

TEST_F(Buffs, MergeWithTheOneOfTheirGroup) {
    const Row<BuffSetting> first = MakeRow({.GroupId = 1, .Effect = Atk_Add, .Parameter1 = 0.1_d, .Parameter1Add = 0.01_d});
    const Row<BuffSetting> second = MakeRow({.GroupId = 1, .Effect = Atk_Add, .Parameter1 = 0.2_d, .Parameter1Add = 0.01_d});
    Unit->AddBuff(Guid(), first, 5, 1, 0);
    EXPECT_EQ(Unit->BuffAttribute::CanAddBuff(*second), AddResult::Success);
    Unit->AddBuff(Guid(), second, 3, 2, 0);
    ASSERT_EQ(Unit->Buffs().Count(), 1u);
    // The values come from the new row but the level from the old buff: 0.2 + 4 * 0.01 at level 5.
    EXPECT_EQ(Unit->Buffs()[0]->Parameter1(), 0.24_d);  // the higher level stays
    Unit->DecBuffRound();
    Unit->DecBuffRound();
    EXPECT_EQ(Unit->BuffAttribute::CanAddBuff(*second), AddResult::NoEffect);  // until the next recalculation
    Unit->ReCalculateBuff();
    EXPECT_EQ(Unit->BuffAttribute::CanAddBuff(*second), AddResult::Success);

    const Row<BuffSetting> doom = MakeRow({.GroupId = 2, .Effect = Death_Declaration});
    Unit->AddBuff(Guid(), doom, 1, 2, 0);
    Unit->DecBuffRound();
    // Adding it again with 5 rounds doesn't extend the countdown: the second decrement still
    // brings death.
    Unit->AddBuff(Guid(), doom, 1, 5, 0);
    Unit->DecBuffRound();
    EXPECT_EQ(Unit->GetDeathDeclaration(), 1000);
    EXPECT_EQ(Unit->HP(), 0);
}

TEST_F(Buffs, CountTheirUsesByTheirRule) {
    struct Case {
        CostRuleType Own, Event;
        BuffEffect Effect;
        bool Counts;
    };
    for (const Case& c :
         {Case {CostRuleType::None, CostRuleType::Atk, None, false}, Case {CostRuleType::Atk_Or_Def, CostRuleType::Atk, None, true},
          Case {CostRuleType::Atk_Or_Def, CostRuleType::Def, None, true}, Case {CostRuleType::Def, CostRuleType::Atk, None, false},
          Case {CostRuleType::Use_Success, CostRuleType::Use_Success, Weakness, true},
          Case {CostRuleType::Use_Success, CostRuleType::Use_Success, Poison, false},
          Case {CostRuleType::Trigger_Success, CostRuleType::Trigger_Success, None, true}}) {
        // The buff has a single use, so one event that counts makes it invalid. Use_Success also
        // needs the buff's own effect, hence Weakness counts and Poison doesn't.
        Buff buff(Guid(), MakeRow({.CostRule = c.Own, .Effect = Weakness}), 1, 0, 1);
        buff.DecTimes(c.Event, c.Effect);
        EXPECT_EQ(buff.Valid(), !c.Counts);
    }
}

TEST_F(Buffs, ActAtTheEndOfARound) {
    Unit = MakeUnit({.InitialHP = 1000, .HPRecover = 100, .STRecover = 30, .STAdd = -40});
    Unit->SetHP(500);
    PutOn(*Unit, {{BuffEffect::Poison, 0.1_d, 5}, {Cost_HP, 0.05_d}});
    const Array<DamageInfo> infos = Unit->RoundEnd();
    ASSERT_EQ(infos.Count(), 3u);
    EXPECT_EQ(infos[0].Value, 100);
    // 30 - 40 would be -10, but the info reports 0.
    EXPECT_EQ(infos[1].Value, 0);
    EXPECT_EQ(infos[2].Value, 95);  // 65 + 30 of the 600 HP after the recovery
    EXPECT_EQ(Unit->HP(), 505);
    Unit->SetHP(0);
    EXPECT_TRUE(Unit->RoundEnd().IsEmpty());
    EXPECT_EQ(Unit->Buffs()[0]->Round(), 2);
}

TEST_F(Buffs, ShareIcons) {
    const Row<BuffSetting> shared = MakeRow({.CanBeStacked = true, .StackShow = true, .Effect = Atk_Add, .Parameter1 = 0.1_d});
    const Row<BuffSetting> hidden = MakeRow({.ShowIcon = Solution::No, .Effect = Atk_Add});
    Unit->AddBuff(Guid(), MakeRow({.Effect = Atk_Add}), 1, 1, 0);
    Unit->AddBuff(Guid(), hidden, 1, 1, 0);
    for (int32_t rounds : {3, 1, 2}) Unit->AddBuff(Guid(), shared, 1, rounds, 0);
    const Array<Buff_ForIcon> icons = Buff_ForIcon::CalStackShow(Unit->ShowIconBuffs());
    ASSERT_EQ(icons.Count(), 2u);
    // Three buffs of 0.1 share this icon, which shows their sum and the shortest of their rounds.
    EXPECT_EQ(icons[0].Parameter1, 0.3_d);
    EXPECT_EQ(icons[0].Round, 1);
}

}  // namespace

}  // namespace game
