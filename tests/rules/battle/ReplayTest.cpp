#include "rules/battle/BattleModel.h"
#include "tests/battle/BattleWorld.h"

#include <gtest/gtest.h>
#include <set>

namespace game {

namespace {

const BattleWorld& World() {
    static const BattleWorld world;
    return world;
}

/// Everything of a battle that its steps may change.
std::string StateOf(BattleModel& model) {
    std::string state(Format("result {0}, round {1}, wave {2}, draws {3}, duels", static_cast<int32_t>(model.Result), model.Round,
                             model.NowWave(), model.Seed().Draws()));
    for (int32_t duel : model.PVPWaveResult) state += ' ' + std::to_string(duel);
    for (const auto* waves : {&model.LeftWaves, &model.RightWaves}) {
        for (const UnitWaveInfo& wave : *waves) {
            for (const Ref<BattleUnit>& unit : wave.Units) {
                state += Format("\n{0}: HP {1}, ST {2}, dealt {3}", unit->Id, unit->HP(), unit->ST(), unit->CumulativeDamage);
                for (const Ref<Buff>& buff : unit->Buffs()) {
                    state += Format(", buff {0} level {1} ({2}, {3})", buff->Id(), buff->Level(), buff->Round(), buff->Times());
                }
                for (const Ref<SkillInfo>& skill : unit->GetAllSkills()) state += ' ' + std::to_string(skill->CD());
            }
        }
    }
    return state;
}

/// What has taken part in the battles.
struct Coverage {
    std::set<BattleKind> Kinds;
    std::set<BuffEffect> Buffs;
    std::set<SkillTargetType> Targets;
    std::set<SkillTargetJudgeType> Judges;
    std::set<SkillEffectType> Effects;
    std::set<SkillConditionType> Triggers;
    std::set<BattleCommandKind> Commands;
    std::set<BattleUnitCommandCustom::SkillOrder> CustomCommands;

    void Count(const BattleModel& model) {
        Kinds.insert(model.Kind());
        for (const auto* units : {&model.LeftActionUnits, &model.RightActionUnits}) {
            for (const Ref<BattleUnit>& unit : *units) {
                if (!unit) continue;
                for (const Ref<Buff>& buff : unit->Buffs()) Buffs.insert(buff->Effect());
            }
        }
        const BattleModel::PerformedAction& action = model.LastAction();
        if (!action.Result || action.Result->DamageInfos.IsEmpty()) return;
        Targets.insert(action.Skill->TargetType());
        Judges.insert(action.Skill->TargetJudgeInfo.JudgeType);
        for (const SkillEffectInfo& effect : action.Skill->EffectInfos) Effects.insert(effect.Effect());
        for (const SkillEffectInfo& effect : action.Skill->AttackEffectInfos) Effects.insert(effect.Effect());
        if (action.Skill->Type() == SkillType::TriggerSkill) Triggers.insert(action.Skill->ConditionInfo.Condition);
        if (!action.Attacker->IsHero) return;
        Commands.insert(action.Attacker->CommandKind());
        const Ref<BattleUnitCommandCustom>& custom = action.Attacker->CommandCustom();
        if (custom && custom->useCustom && model.Kind() != BattleKind::PVP) CustomCommands.insert(custom->skillOrder);
    }
};

TEST(BattleReplay, EndsAsTheBattleDid) {
    Coverage coverage;
    std::set<RulingResult> results;
    for (int32_t number = 0; number < 450; ++number) {
        SCOPED_TRACE(number);
        const Ref<CreateBattleData> data = World().MakeBattle(number);
        BattleModel played(World().Settings(), data);
        played.SimulateBattle();
        ASSERT_NE(played.Result, RulingResult::None);

        BattleModel replayed(World().Settings(), data);
        for (const Ref<BattleOrder>& order : played.BattleOrders) {
            replayed.CalculateBattleOrder(order);
            coverage.Count(replayed);
        }
        ASSERT_EQ(StateOf(replayed), StateOf(played));
        results.insert(played.Result);
    }
    EXPECT_EQ(results.size(), 2u);
    EXPECT_EQ(coverage.Kinds.size(), 9u);
    EXPECT_EQ(coverage.Buffs.size(), 56u);
    EXPECT_EQ(coverage.Targets.size(), 13u);
    EXPECT_EQ(coverage.Judges.size(), 16u);
    EXPECT_EQ(coverage.Effects.size(), 10u);
    EXPECT_EQ(coverage.Triggers.size(), 8u);  // two conditions only serve the monsters' choice
    EXPECT_EQ(coverage.Commands.size(), 9u);
    EXPECT_EQ(coverage.CustomCommands.size(), 5u);
}

}  // namespace

}  // namespace game
