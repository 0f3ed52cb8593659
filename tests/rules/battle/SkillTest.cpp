/*
 * Checks the parts of a skill that decide what it does and whom it hits: growth of its parameters,
 * its automatic kind, its trigger conditions, the shape of its area and the choice of targets. The
 * target tests build rows of units with Line, let the selection functions pick some of them, and
 * compare the slots as a short string made by Slots. Scripted random numbers fix the outcome where
 * chance takes part, and the draws are counted.
 */
#include "rules/battle/skills/TargetSelection.h"
#include "tests/rules/battle/TestUnits.h"

namespace game {

namespace {

class Skills : public UnitTest {
protected:
    /// Units in the slots 0 to 8 with these HP; 0 leaves the slot empty.
    Units Line(const Array<int64_t>& hps) {
        Units units = Empty;
        for (uint32_t i = 0; i < hps.Count(); ++i) {
            if (!hps[i]) continue;
            // The slot number also sets the feature and, modulo 3, the attack, so that the rules
            // for targets can tell the units apart.
            units.Add(MakeUnit({.Features = {i}, .InitialHP = 1000, .InitialAtk = i % 3}));
            units.Last()->SetHP(hps[i]);
            units.Last()->InitialPosition = static_cast<int32_t>(i);
        }
        return units;
    }
    // Keeps the order of the units and writes a dash for an empty reference, so both a wrong order
    // and a missing unit show up.
    static std::string Slots(const Units& units) {
        std::string slots;
        for (const Ref<BattleUnit>& unit : units) slots += unit ? std::to_string(unit->InitialPosition) : "-";
        return slots;
    }
};

TEST_F(Skills, GrowWithLevelAndProficiency) {
    const SkillEffectSetting row {.Parameter1 = 1,
                                  .Parameter2 = 10,
                                  .LevelParameter1 = 0.1_d,
                                  .LevelParameter2 = -1.25_d,
                                  .ProficiencyParameter1 = 0.1_d,
                                  .ProficiencyParameter2 = 3,
                                  .ProficiencyParameter3 = 0.5_d,
                                  .ProficiencyParameter5 = 3};
    struct Case {
        int32_t Level, Proficiency;
        Decimal Parameter1;
        int32_t Parameter2;
        Decimal Parameter3;
        int32_t Parameter5;
    };
    for (const Case& c :
         {Case {0, 0, 1, 10, 0, 0}, Case {1, 250, 1.2_d, 17, 1, 7}, Case {3, 0, 1.2_d, 8, 0, 0}, Case {5, 99, 1.4_d, 8, 0, 2}}) {
        // Level 1 adds nothing. Proficiency 250 counts as two whole hundreds for Parameter1 and
        // Parameter3, but as 2.5 for the integers: 3 * 2.5 = 7.5 is cut to 7. For Parameter2 the
        // growth is summed and cut before the base is added: at level 5 and proficiency 99 it is
        // -5 + 2.97 = -2.03, cut to -2, so 10 becomes 8.
        const SkillEffectInfo effect(&row, c.Level, c.Proficiency);
        EXPECT_EQ(effect.Parameter1, c.Parameter1) << c.Level;
        EXPECT_EQ(effect.Parameter2, c.Parameter2) << c.Level;
        EXPECT_EQ(effect.Parameter3, c.Parameter3) << c.Level;
        EXPECT_EQ(effect.Parameter5, c.Parameter5) << c.Level;
    }
}

TEST_F(Skills, GetTheirKindFromTheirEffects) {
    using Kind = SkillInfo::AutoSkillKind;
    const SkillEffectSetting attack {.GroupId = 1, .Effect = SkillEffectType::Attack},
        st {.GroupId = 1, .Effect = SkillEffectType::ST_Recovery},
        heal {.GroupId = 1, .Effect = SkillEffectType::HP_Change, .Parameter2 = 1},
        loss {.GroupId = 1, .Effect = SkillEffectType::HP_Change, .Parameter2 = -1},
        buff {.GroupId = 1, .Effect = SkillEffectType::Add_Buff};
    // The order of the effects doesn't matter: a heal outranks ST, and ST outranks damage. The
    // sign decides whether HP_Change counts as a heal or as damage.
    const std::pair<Array<SkillEffectSetting>, Kind> cases[] {
        {{buff}, Kind::None}, {{buff, loss}, Kind::Damage}, {{st, attack}, Kind::AddST}, {{attack, heal, st}, Kind::AddHP}};
    Fill(Settings.Skill, {{.Id = 1, .EffectGroupId = 1}});
    for (const auto& [effects, kind] : cases) {
        Fill(Settings.SkillEffect, effects);
        EXPECT_EQ(SkillInfo(Settings, 1, ElementType::Wood, 1, 0).AutoKind, kind);
    }
    EXPECT_EQ(SkillInfo::ToElementType(SkillElementType::None, ElementType::Fire), ElementType::None);
    EXPECT_EQ(SkillInfo::ToElementType(SkillElementType::HeroElement, ElementType::Fire), ElementType::Fire);
    // No skill has the id 99, so the element stays None although the hero's is fire.
    EXPECT_EQ(SkillInfo(Settings, 99, ElementType::Fire, 1, 0).Element, ElementType::None);
}

TEST_F(Skills, TriggerOnTheirCondition) {
    using enum SkillConditionType;
    // Get_Buff receives the id of a buff and looks up its row here. It fires if Parameter1 matches
    // the effect or Parameter2 the group, so 17 fails by effect but passes with group 4; an
    // unknown id never fires.
    Fill(Settings.Buff, {{.Id = 8, .GroupId = 4, .Effect = BuffEffect::Poison}});
    struct Case {
        SkillConditionType Condition;
        int32_t Parameter1, Parameter2, Value;
        bool Fires;
    };
    // Both bounds of the HP range are given as percent, the upper one first, and 50 itself still
    // fits. Before_Round with 0 and 3 fires in round 6, a multiple of 3, while 2 and 0 don't fire
    // in round 4.
    for (const Case& c : {Case {HP_Between_Percent, 50, 20, 50, true}, Case {HP_Between_Percent, 50, 20, 19, false},
                          Case {Unit_Amount, 0, 3, 2, false}, Case {Before_Round, 0, 3, 6, true}, Case {Before_Round, 2, 0, 4, false},
                          Case {After_Use_Skill, 7, 0, 7, true}, Case {After_Use_Skill, 7, 0, 8, false}, Case {Get_Buff, 16, 0, 8, true},
                          Case {Get_Buff, 17, 4, 8, true}, Case {Get_Buff, 17, 0, 8, false}, Case {Get_Buff, 999, 0, 9, false},
                          Case {Before_Round_Assignation_Feature, 0, 1, 0, false}, Case {Death, 9, 9, 0, true}}) {
        const SkillConditionInfo condition {.Condition = c.Condition, .Parameter1 = c.Parameter1, .Parameter2 = c.Parameter2};
        EXPECT_EQ(condition.IsTrigger(Settings, c.Value), c.Fires) << static_cast<int>(c.Condition) << " " << c.Value;
    }
}

TEST_F(Skills, HitTheirShape) {
    // The slots form a grid of three rows, 012, 345 and 678. Shapes are cut off at its edges and
    // don't wrap: the cross around slot 3 is 0346, without slot 2 at the end of the row above.
    const Units all = Line({1, 1, 1, 1, 1, 1, 1, 1, 1});
    // The slots that are hit, for the chosen slots 0 to 8.
    const std::pair<SkillTargetType, std::array<const char*, 9>> shapes[] {
        {SkillTargetType::Enemy_十字, {"013", "0124", "125", "0346", "13457", "2458", "367", "4678", "578"}},
        {SkillTargetType::Enemy_X型, {"04", "135", "24", "137", "02468", "157", "46", "357", "48"}},
        {SkillTargetType::Enemy_直線, {"036", "147", "258", "036", "147", "258", "036", "147", "258"}},
        {SkillTargetType::Enemy_橫排, {"012", "012", "012", "345", "345", "345", "678", "678", "678"}},
        {SkillTargetType::Enemy_斜向左下到右上, {"0", "13", "246", "13", "246", "57", "246", "57", "8"}},
        {SkillTargetType::Enemy_斜向右下到左上, {"048", "15", "2", "37", "048", "15", "6", "37", "048"}},
        {SkillTargetType::Enemy_One, {"0", "1", "2", "3", "4", "5", "6", "7", "8"}}};
    for (const auto& [type, hits] : shapes) {
        for (uint32_t i = 0; i < 9; ++i)
            EXPECT_EQ(Slots(GetSkillTarget(all, all[i], type)), hits[i]) << static_cast<int>(type) << " at " << i;
    }
}

TEST_F(Skills, PreferTheirTargets) {
    using enum SkillTargetJudgeType;
    const Units candidates = Line({900, 100, 0, 100, 300});  // with an attack of 0, 1, 0 and 1
    // Slot 2 is empty, so index and slot differ from here on: candidates[2] stands in slot 3 and
    // candidates[3] in slot 4.
    candidates[2]->SetST(70);
    PutOn(*candidates[3], {{BuffEffect::Poison}});
    struct Case {
        SkillTargetJudgeType Rule;
        uint32_t Parameter;
        const char *Picked, *OrAll;  // `OrAll`: all when none fits
        int Draws = 0;
    };
    // Ties are all kept, as with slots 1 and 4 for the highest attack. Where no unit fits, the
    // first function returns an empty list and the second all candidates; Position 9 gives all in
    // both.
    for (const Case& c : {Case {None, 0, "", "0134"}, Case {Random, 0, "4", "4", 1}, Case {Position, 3, "3", "3"},
                          Case {Position, 0, "0", "0"}, Case {Position, 9, "0134", "0134"}, Case {Atk_Highest, 0, "14", "14"},
                          Case {Atk_Lowest, 0, "03", "03"}, Case {ST_Highest, 0, "3", "3"}, Case {HP_Highest, 0, "0", "0"},
                          Case {HP_Lowest, 0, "13", "13"}, Case {HP_Percent_Highest, 0, "0", "0"}, Case {Buff_Effect, 16, "4", "4"},
                          Case {Not_Buff_Effect, 16, "013", "013"}, Case {Element, 1, "", "0134"}, Case {Feature, 1, "1", "1"}}) {
        ScriptedRandom random;
        EXPECT_EQ(Slots(FindTargetWithJudge_CanNoUnit(random, candidates, c.Rule, c.Parameter)), c.Picked) << static_cast<int>(c.Rule);
        // Must be read before the second call, which shares the same random source. Random is the
        // one rule here that draws.
        EXPECT_EQ(random.Draws, c.Draws);
        EXPECT_EQ(Slots(FindTargetWithJudge(random, candidates, c.Rule, c.Parameter)), c.OrAll) << static_cast<int>(c.Rule);
    }
}

TEST_F(Skills, DrawTheirTargetByHateAndRidicule) {
    const Units candidates = Line({100, 100, 100});
    PutOn(*candidates[0], {{BuffEffect::Hate_Dec, 0, 100}});
    PutOn(*candidates[2], {{BuffEffect::Hate_Add, 0, 100}});
    // The weights are 0, 100 and 200; a draw counts modulo their sum.
    for (auto [draw, slot] :
         {std::pair(0.0, 1), std::pair(99.5 / INT32_MAX, 1), std::pair(100.5 / INT32_MAX, 2), std::pair(299.5 / INT32_MAX, 2)}) {
        ScriptedRandom random {draw};
        EXPECT_EQ(FindTargetWithHate(random, candidates)->InitialPosition, slot);
    }
    PutOn(*candidates[1], {{BuffEffect::Ridicule, 0.5_d}, {BuffEffect::Ridicule, 0.5_d}});
    PutOn(*candidates[2], {{BuffEffect::Ridicule, 0.5_d}});
    // Each ridicule works with a chance of 50 %. Only the draw of 0.4 succeeds, which is the
    // second buff of slot 1, so one failed buff doesn't rule out the unit.
    ScriptedRandom random {0.9, 0.4, 0.9};
    EXPECT_EQ(FindRidiculeTarget(random, candidates), candidates[1]);
    EXPECT_EQ(random.Draws, 3);
    // Now slots 1 and 2 both succeed and slot 1 is the one expected, again after three draws.
    ScriptedRandom both {0.4, 0.4, 0.0};
    EXPECT_EQ(FindRidiculeTarget(both, candidates), candidates[1]);
    EXPECT_EQ(both.Draws, 3);
}

}  // namespace

}  // namespace game
