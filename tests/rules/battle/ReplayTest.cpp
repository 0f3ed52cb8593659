/*
 * Checks that a battle can be repeated from its recorded orders. PlayTwice simulates a battle,
 * feeds the resulting BattleOrders one by one to a second model built from the same data, and
 * compares both end states as text. Along the way Coverage collects which kinds, effects, targets
 * and commands occurred, so that the tests also notice when their battles no longer exercise a
 * rule. One test takes generated battles, the other builds battles from the stages of the sample
 * settings.
 */
#include "rules/arrive/ArriveRows.h"
#include "rules/battle/BattleModel.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/guilds/GuildWarRows.h"
#include "rules/pvp/PVPRows.h"
#include "rules/raids/RaidRows.h"
#include "rules/temples/TempleRows.h"
#include "rules/towers/TowerRows.h"
#include "settings/SettingLoader.h"
#include "tests/battle/BattleWorld.h"

#include <gtest/gtest.h>
#include <set>

namespace game {

namespace {

/// Everything of a battle that its steps may change.
std::string StateOf(BattleModel& model) {
    // The number of random draws is part of the state, so a replay that draws once too often fails
    // even if all HP match.
    std::string state(Format("result {0}, round {1}, wave {2}, draws {3}, duels", static_cast<int32_t>(model.Result), model.Round,
                             model.NowWave(), model.Seed().Draws()));
    for (int32_t duel : model.PVPWaveResult) state += ' ' + std::to_string(duel);
    // Goes through the waves of both sides, not just the units now in action, so units of earlier
    // and later waves are compared as well.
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

/// What has occurred in the battles so far.
struct Coverage {
    std::set<RulingResult> Results;
    std::set<BattleKind> Kinds;
    std::set<BuffEffect> Buffs;
    std::set<SkillTargetType> Targets;
    std::set<SkillTargetJudgeType> Judges;
    std::set<SkillEffectType> Effects;
    std::set<SkillConditionType> Triggers;
    std::set<BattleCommandKind> Commands;
    std::set<BattleUnitCommandCustom::SkillOrder> CustomCommands;

    // Has to run after each order, because it sees only the buffs held at that moment and the last
    // action. A buff that comes and goes within one order isn't counted.
    void Count(const BattleModel& model) {
        Kinds.insert(model.Kind());
        for (const auto* units : {&model.LeftActionUnits, &model.RightActionUnits}) {
            for (const Ref<BattleUnit>& unit : *units) {
                // Places among the action units can be empty.
                if (!unit) continue;
                for (const Ref<Buff>& buff : unit->Buffs()) Buffs.insert(buff->Effect());
            }
        }
        const BattleModel::PerformedAction& action = model.LastAction();
        // A skill counts only if it left at least one damage info; the buffs above are counted
        // either way.
        if (!action.Result || action.Result->DamageInfos.IsEmpty()) return;
        Targets.insert(action.Skill->TargetType());
        Judges.insert(action.Skill->TargetJudgeInfo.JudgeType);
        for (const SkillEffectInfo& effect : action.Skill->EffectInfos) Effects.insert(effect.Effect());
        for (const SkillEffectInfo& effect : action.Skill->AttackEffectInfos) Effects.insert(effect.Effect());
        if (action.Skill->Type() == SkillType::TriggerSkill) Triggers.insert(action.Skill->ConditionInfo.Condition);
        if (!action.Attacker->IsHero) return;
        Commands.insert(action.Attacker->CommandKind());
        const Ref<BattleUnitCommandCustom>& custom = action.Attacker->CommandCustom();
        // Custom orders don't count in PVP battles, even if the hero has them switched on.
        if (custom && custom->useCustom && model.Kind() != BattleKind::PVP) CustomCommands.insert(custom->skillOrder);
    }
};

/// Plays a battle, replays its steps and compares the ends.
void PlayTwice(const GameSettingContext& settings, const Ref<CreateBattleData>& data, Coverage& coverage) {
    // Both models share one data object, so the simulation must leave it unchanged, or the replay
    // would start from something else.
    BattleModel played(settings, data);
    played.SimulateBattle();
    ASSERT_NE(played.Result, RulingResult::None);

    BattleModel replayed(settings, data);
    for (const Ref<BattleOrder>& order : played.BattleOrders) {
        replayed.CalculateBattleOrder(order);
        coverage.Count(replayed);
    }
    // An ASSERT leaves only this function; callers need ASSERT_NO_FATAL_FAILURE to stop their
    // loops as well.
    ASSERT_EQ(StateOf(replayed), StateOf(played));
    coverage.Results.insert(played.Result);
}

TEST(BattleReplay, EndsAsTheBattleDid) {
    const BattleWorld world;
    Coverage coverage;
    for (int32_t number = 0; number < 450; ++number) {
        SCOPED_TRACE(number);
        ASSERT_NO_FATAL_FAILURE(PlayTwice(world.Settings(), world.MakeBattle(number), coverage));
    }
    // The sizes are exact, so they may need adjusting when the generated battles, their number or
    // the enums change. Here 2 means that battles ended both ways, as None is ruled out in
    // PlayTwice.
    EXPECT_EQ(coverage.Results.size(), 2u);
    EXPECT_EQ(coverage.Kinds.size(), 9u);
    EXPECT_EQ(coverage.Buffs.size(), 56u);
    EXPECT_EQ(coverage.Targets.size(), 13u);
    EXPECT_EQ(coverage.Judges.size(), 16u);
    EXPECT_EQ(coverage.Effects.size(), 10u);
    EXPECT_EQ(coverage.Triggers.size(), 8u);  // two conditions only serve the monsters' choice
    EXPECT_EQ(coverage.Commands.size(), 9u);
    EXPECT_EQ(coverage.CustomCommands.size(), 5u);
}

/// Every stage of the sample world, by every kind of battle that leads to it.
class SampleWorld : public testing::Test {
protected:
    GameSettingContext Settings;
    Array<Ref<CreateBattleData>> Battles;

    SampleWorld() {
        // The path is relative, so the test must start in the directory that holds content.
        // Loading comes first because Add looks up its stages in these settings.
        SettingLoader::LoadGameSetting(Settings, "content/Assets/Resources/setting/tw", {});
        for (Row<StageSetting> stage : Settings.Stage) Add(BattleKind::Normal, stage->Id, 0, stage->Id);
        AddAll(BattleKind::Tower, Settings.TowerStage);
        AddAll(BattleKind::Expedition, Settings.ExpeditionStage);
        AddAll(BattleKind::Raid, Settings.RaidBoss);
        AddAll(BattleKind::ArriveBoss, Settings.ArriveBoss);
        AddAll(BattleKind::DamageBattle, Settings.DamageBattle);
        AddAll(BattleKind::Temple, Settings.TempleStages);
        for (Row<GuildWarBossSetting> boss : Settings.GuildWarBosses) Add(BattleKind::GuildWar, boss->Id, boss->SerialNo, boss->StageId);
        for (Row<PVPSetSetting> set : Settings.PVPSets) Add(BattleKind::PVP, 0, set->Id, set->StageId);
    }

private:
    // Serves tables whose rows have both Id and StageId; the loops around its calls handle those
    // that need other parameters.
    template <class T>
    void AddAll(BattleKind kind, const T& table) {
        for (auto row : table) Add(kind, row->Id, 0, row->StageId);
    }

    void Add(BattleKind kind, uint32_t parameter1, uint32_t parameter2, uint32_t stageId) {
        Row<StageSetting> stage = Settings.Stage.Find(stageId);
        // Leaves before any team is made, so a skipped row uses up neither a seed nor heroes.
        if (!stage) return;  // expeditions have places without a battle
        auto data = New<CreateBattleData>({.Kind = kind, .Parameter1 = parameter1, .Parameter2 = parameter2});
        // The seed is the index of the battle, so a new stage in the middle shifts the seeds and
        // teams of the battles after it.
        data->Seed = static_cast<int32_t>(Battles.Count());
        // Braced lists are evaluated from left to right, so the first battle gets the heroes 0 to
        // 4, 5 to 9 and 10 to 14 as its waves.
        data->HeroWaves = {MakeTeam(), MakeTeam(), MakeTeam()};
        if (kind == BattleKind::PVP) data->RivalWaves = {MakeTeam(), MakeTeam(), MakeTeam()};
        if (stage->MonsterGroup) data->MonsterWaves = MonsterWave::GenerateMonsterWave(Settings, stage->MonsterGroup);
        Battles.Add(data);
    }

    /// The next five heroes of the table.
    Ref<HeroWave> MakeTeam() {
        auto team = New<HeroWave>();
        for (uint8_t position = 1; position <= 5; ++position) {
            // Starts again at the first hero after the last one; the table must not be empty, or
            // the modulo would divide by zero.
            Row<HeroSetting> row = Settings.Hero.All()[_next++ % Settings.Hero.Count()];
            auto hero = New<HeroData>({.UniqueId = Guid::NewGuid(), .HeroId = row->Id, .Level = 30, .RankLevel = 3});
            team->Heros.Add(New<CreateBattleHero>({.Hero = hero, .Position = position}));
        }
        return team;
    }
    uint32_t _next = 0;
};

TEST_F(SampleWorld, ReplaysEveryBattle) {
    Coverage coverage;
    for (const Ref<CreateBattleData>& data : Battles) {
        SCOPED_TRACE(testing::Message() << "kind " << static_cast<int>(data->Kind) << ", " << data->Parameter1 << ", " << data->Parameter2);
        ASSERT_NO_FATAL_FAILURE(PlayTwice(Settings, data, coverage));
    }
    // Demands at least one playable stage for each of the nine kinds added in the constructor.
    EXPECT_EQ(coverage.Kinds.size(), 9u);
    EXPECT_EQ(coverage.Results.size(), 2u);
}

}  // namespace

}  // namespace game
