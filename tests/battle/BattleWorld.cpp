/*
 * Builds a made-up set of game tables and draws battles from it, with a seeded generator in place
 * of real data. The constructor passes one `Dice` through the `Make...` functions, which fill the
 * tables of a settings object, and then closes the load with `OnLoadFinished`. The tables refer to
 * each other by number only, so the id ranges in the constants below are what keeps skills, buffs,
 * monsters and stages in step. `MakeBattle` and `MakeLongBattle` start a new `Dice` from their
 * argument and read the finished settings without changing them. Since each draw moves the
 * generator on, an added, removed or reordered draw changes what is drawn after it.
 */
#include "tests/battle/BattleWorld.h"

#include "libs/utilities/Random.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/asmr/ASMRRows.h"
#include "rules/battle/BattleRows.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/equips/EquipRows.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/guilds/GuildWarRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/pvp/PVPRows.h"
#include "rules/raids/RaidRows.h"
#include "rules/stages/StageRows.h"
#include "rules/temples/TempleRows.h"
#include "rules/towers/TowerRows.h"
#include "settings/EnvironmentVariableSetting.h"
#include "settings/ParameterSetting.h"
#include "tests/rules/Tables.h"

namespace game {

namespace {

// Heroes, monsters, groups, equips and features are numbered from 1 to these counts. A draw such
// as `dice.From(1, HeroCount)` therefore hits an existing row.
constexpr uint32_t HeroCount = 40, MonsterCount = 60, GroupCount = 40, EquipCount = 12, FeatureCount = 6;
// Both numbers lie just behind the ordinary ones: stages of the battle kinds use 0 to 8, and
// random monster groups 1 to 40, so a drawn battle never meets the long group 41.
constexpr uint32_t LongStage = 9, LongGroup = GroupCount + 1;
// The number of the last effect serves as the count, as `MakeBuffs` numbers effects from 1. An
// effect added behind it in the enumeration gets no buffs until this line names it.
constexpr uint32_t EffectCount = static_cast<uint32_t>(BuffEffect::Crit_Damage_Dec);

/// The ids of all skills of one type.
struct SkillBlock {
    SkillType Type;
    uint32_t First, Count;
};
// The blocks must not overlap, because the id alone tells a skill in the table. Active skills take
// 2000 to 2239, for example, and a block could grow to 1000 skills before it ran into the next.
constexpr SkillBlock NormalAtks {SkillType::NormalAtk, 1000, 15}, ActiveSkills {SkillType::ActiveSkill, 2000, 240},
    AceSkills {SkillType::AceSkill, 3000, 40}, TriggerSkills {SkillType::TriggerSkill, 4000, 200},
    PassiveSkills {SkillType::PassiveSkill, 5000, 120};

// Takes whole percents, so `Percent(20)` is 0.2 and `Percent(-5)` is -0.05. Larger arguments serve
// as plain decimals with two places: `Percent(5000)` is 50.
Decimal Percent(int32_t value) {
    return Decimal(value) / 100;
}

// A source of choices that depend only on the seed and on the order of the calls. Each call moves
// the shared generator on, so it is passed by reference; a copy would repeat the same draws.
class Dice {
public:
    explicit Dice(int seed) : _random(seed) {}

    // Both ends are included: `From(1, 6)` adds 0 to 5 to 1. `least` must not be above `most`.
    int32_t From(int32_t least, int32_t most) { return least + _random.Next(most - least + 1); }
    bool Chance(int32_t percent) { return _random.Next(100) < percent; }
    // A value listed more than once is drawn more often: `{0, 0, 0, 3}` gives 0 three times out of
    // four. The list must not be empty.
    template <class T>
    T Any(std::initializer_list<T> values) {
        return values.begin()[_random.Next(static_cast<int>(values.size()))];
    }
    // Draws from the numbers between two enumerators, both included, so the result depends on
    // their order in the enumeration and takes in whatever stands between them.
    template <class E>
    E Any(E first, E last) {
        return static_cast<E>(From(static_cast<int32_t>(first), static_cast<int32_t>(last)));
    }
    uint32_t Id(const SkillBlock& skills) { return skills.First + static_cast<uint32_t>(_random.Next(static_cast<int>(skills.Count))); }
    // The draws are independent, so an id can appear twice in one list. A count of 0 gives an
    // empty list and takes no draw.
    Array<uint32_t> Ids(const SkillBlock& skills, int32_t count) {
        Array<uint32_t> ids = Empty;
        while (count-- > 0) ids.Add(Id(skills));
        return ids;
    }
    Guid MakeGuid() {
        Guid guid;
        _random.NextBytes(guid.Bytes);
        return guid;
    }

private:
    MersenneTwister _random;
};

// Puts the variant in the last digit: effect 12 in variant 3 is buff 123. Ids stay unique as long
// as there are at most ten variants.
uint32_t BuffId(uint32_t effect, uint32_t variant) {
    return effect * 10 + variant;
}

/// A buff whose parameters let its effect do something.
BuffSetting MeaningfulBuff(BuffEffect effect, Dice& dice) {
    // These values stand for effects without a case below, and a case replaces only the parameters
    // it names.
    BuffSetting buff {.Effect = effect, .Parameter1 = Percent(20), .Parameter2 = 40, .Parameter3 = Percent(10)};
    switch (effect) {
        case BuffEffect::Buff_Immunology: buff.Parameter2 = dice.Any({998, 16, 12, 0}); break;
        case BuffEffect::Anti_Buff_Add:
        case BuffEffect::Anit_Buff_Dec:
        case BuffEffect::Buff_Damage_Add:
        case BuffEffect::Buff_Dmagae_Dec:
            // Both parameters hold the number of an effect, not the id of a buff, so they stay
            // within `EffectCount` and do not go through `BuffId`.
            buff.Parameter2 = dice.From(1, EffectCount);
            buff.Parameter4 = dice.From(1, EffectCount);
            break;
        case BuffEffect::Feature_Damage_Add:
        // The same range from which heroes and monsters get their features, so that the bonus can
        // find a match.
        case BuffEffect::Feature_Def_Add: buff.Parameter2 = dice.From(1, FeatureCount); break;
        case BuffEffect::Element_Damage_Add:
        case BuffEffect::Element_Damage_Dec:
        case BuffEffect::Element_Def_Add:
        case BuffEffect::Element_Def_Dec: buff.Parameter2 = dice.From(0, 6); break;
        case BuffEffect::Fight_Again:
            // Buff 10, the plain variant of the first effect. `MakeBuffs` creates it, so the
            // reference is valid.
            buff.Parameter4 = static_cast<int32_t>(BuffId(1, 0));
            buff.Parameter5 = 2;
            break;
        case BuffEffect::Add_Buff:
            buff.Parameter1 = Percent(60);
            // Points to variant 1 of a random effect, the one that `MakeBuffs` lets stack, so
            // adding it repeatedly exercises stacking.
            buff.Parameter2 = static_cast<int32_t>(BuffId(static_cast<uint32_t>(dice.From(1, EffectCount)), 1));
            buff.Parameter4 = 2;
            break;
        case BuffEffect::Ridicule: buff.Parameter1 = Percent(50); break;
        case BuffEffect::Buff_Hit_Add:
        case BuffEffect::Buff_Hit_Dec: buff.Parameter1 = dice.Any({1, 2}); break;
        case BuffEffect::CoverAttack:
            buff.Parameter1 = Percent(70);
            buff.Parameter2 = dice.Any({0, 0, 1, 2});
            buff.Parameter3 = Percent(50);
            break;
        case BuffEffect::Poison:
        case BuffEffect::Vicious:
        case BuffEffect::Combustion:
        case BuffEffect::Cost_HP:
        case BuffEffect::Frozen: buff.Parameter1 = Percent(5); break;
        case BuffEffect::Afraid: buff.Parameter5 = 1; break;
        default: break;
    }
    return buff;
}

// Makes four buffs for each effect. Variant 0 has no special trait, 1 can be stacked, 2 may be
// resident and 3 shares its group with other effects. A fifth variant would also need the ranges
// that draw a variant to be widened.
Array<BuffSetting> MakeBuffs(Dice& dice) {
    Array<BuffSetting> buffs;
    for (uint32_t effect = 1; effect <= EffectCount; ++effect) {
        for (uint32_t variant = 0; variant < 4; ++variant) {
            BuffSetting buff = MeaningfulBuff(static_cast<BuffEffect>(effect), dice);
            buff.Id = BuffId(effect, variant);
            // Variants 0 to 2 of an effect share a group of their own, such as 112 for effect 12.
            // Variant 3 falls into one of the groups 1 to 7, where different effects meet: 5 and
            // 12 both land in group 6.
            buff.GroupId = variant == 3 ? effect % 7 + 1 : 100 + effect;
            buff.CanBeStacked = variant == 1;
            buff.StackShow = variant == 1;
            // The chance is drawn for variant 2 alone, as `&&` stops before it for the others. If
            // it fails, the type is drawn like theirs.
            buff.Type = variant == 2 && dice.Chance(30) ? BuffType::Resident : dice.Any(BuffType::Positive, BuffType::Negative);
            // Cover attacks and second fights have fixed cost rules that match their effects; only
            // the remaining effects draw one.
            buff.CostRule = effect == static_cast<uint32_t>(BuffEffect::CoverAttack) ? CostRuleType::Cover_Success
                            : effect == static_cast<uint32_t>(BuffEffect::Fight_Again)
                                ? CostRuleType::Use_Success
                                : dice.Any(CostRuleType::None, CostRuleType::Trigger_Success);
            buff.Parameter1Add = Percent(1);
            buffs.Add(buff);
        }
    }
    return buffs;
}

// Makes one row of an effect group. The two growth parameters are drawn before the switch for each
// type, even where a case overwrites them, and their draws count in the sequence.
SkillEffectSetting MakeEffect(uint32_t groupId, SkillEffectType type, Dice& dice) {
    SkillEffectSetting effect {.GroupId = groupId, .Effect = type};
    effect.LevelParameter1 = Percent(dice.From(0, 3));
    effect.ProficiencyParameter1 = Percent(dice.From(0, 2));
    switch (type) {
        case SkillEffectType::Attack:
            effect.Parameter1 = Percent(dice.From(40, 180));
            // The outcome of the chance is stored as a number: 1 in a fifth of the cases,
            // otherwise 0.
            effect.Parameter2 = dice.Chance(20);
            effect.Parameter3 = Percent(dice.From(0, 30));
            break;
        case SkillEffectType::HP_Change:
            effect.Parameter1 = Percent(dice.Any({10, 20, 30, -5, -10}));
            // The fixed amount follows the sign of the share, so one effect does not heal and hurt
            // at once: 0.2 goes with 100, and -0.05 with -100.
            effect.Parameter2 = effect.Parameter1 > 0 ? 100 : -100;
            // Drops the growth drawn above, which is never negative and would work against a
            // negative share at higher levels.
            effect.LevelParameter1 = 0;
            effect.Parameter4 = dice.Any({0, 3000});
            break;
        case SkillEffectType::ST_Recovery: effect.Parameter2 = dice.Any({50, 100, 200, -50, -100}); break;
        case SkillEffectType::Add_Buff:
            effect.Parameter1 = Percent(dice.Any({50, 80, 100, 120}));
            // Effect and variant stay within what `MakeBuffs` creates, so the id has a row.
            effect.Parameter2 =
                static_cast<int32_t>(BuffId(static_cast<uint32_t>(dice.From(1, EffectCount)), static_cast<uint32_t>(dice.From(0, 3))));
            effect.Parameter4 = dice.From(0, 3);
            effect.Parameter5 = dice.Any({0, 1, 3});
            // Keeps the two parameters from both being 0: a draw of 0 and 0 becomes 2 and 0. For
            // passive skills `AddEffects` sets `Parameter4` back to 0 afterwards.
            if (!effect.Parameter4 && !effect.Parameter5) effect.Parameter4 = 2;
            break;
        case SkillEffectType::Skill_CD_Dec: effect.Parameter2 = dice.From(1, 2); break;
        case SkillEffectType::Remove_Buff:
            effect.Parameter1 = Percent(dice.Any({50, 100}));
            effect.Parameter2 = dice.Any({997, 998, 999, 16, 1});  // positive, negative, all, or one effect
            effect.Parameter4 = dice.From(0, 2);
            break;
        default:
            effect.Parameter1 = Percent(15);
            effect.Parameter2 = dice.From(1, 6);
            break;
    }
    return effect;
}

// Appends the effects of a skill to the list shared by all skills. They are tied to it by
// `EffectGroupId`, which must be set before the call. Passive skills and normal attacks get
// exactly one effect, the other types one to four.
void AddEffects(const SkillSetting& skill, Array<SkillEffectSetting>& effects, Dice& dice) {
    auto add = [&](SkillEffectType type) { effects.Add(MakeEffect(skill.EffectGroupId, type, dice)); };
    switch (skill.Type) {
        case SkillType::PassiveSkill:
            add(SkillEffectType::Add_Buff);
            // Changes the row that `add` has just appended, so it has to follow that call
            // directly.
            effects.Last().Parameter4 = 0;
            return;
        case SkillType::NormalAtk: add(SkillEffectType::Attack); return;
        default: break;
    }
    if (dice.Chance(60)) add(SkillEffectType::Attack);
    // The one effect that is not left to chance. It keeps a skill from ending up with an empty
    // group when the other draws fail.
    add(dice.Any(SkillEffectType::HP_Change, SkillEffectType::Remove_Buff));
    if (dice.Chance(50)) add(SkillEffectType::Add_Buff);
    if (dice.Chance(40)) add(dice.Any(SkillEffectType::Attack_Element_Add, SkillEffectType::Attack_DeBuffNum_Add));
}

// Spreads conditions by number instead of drawing them, so that each one is sure to occur. The
// last digit picks the condition and the tens pick whom it refers to, which gives 50 pairs: number
// 37 has condition 8 and reference 3.
void MakeCondition(SkillSetting& skill, uint32_t number, Dice& dice) {
    skill.Condition = static_cast<SkillConditionType>(number % 10 + 1);
    skill.Refer = static_cast<CoditionReferType>(number / 10 % 5);
    switch (skill.Condition) {
        case SkillConditionType::HP_Between_Percent: skill.ConditionParameter1 = dice.Any({30, 50, 80}); break;
        case SkillConditionType::Unit_Amount: skill.ConditionParameter2 = dice.From(0, 3); break;
        case SkillConditionType::Have_Buff:
        case SkillConditionType::Get_Buff:
        case SkillConditionType::Release_Buff: skill.ConditionParameter1 = dice.Any({997, 998, 999}); break;
        case SkillConditionType::Before_Round: skill.ConditionParameter2 = dice.From(0, 3); break;
        default: break;
    }
    skill.DontActiveTrigger = dice.Chance(20);
}

// Fills the skills and their effects together, so that each effect group has its skill. Target,
// judge and condition follow from the place in the block and the rest is drawn.
void MakeSkills(GameSettingContext& settings, Dice& dice) {
    constexpr SkillTargetType targets[] {SkillTargetType::Self,
                                         SkillTargetType::My_One,
                                         SkillTargetType::Enemy_One,
                                         SkillTargetType::My_All,
                                         SkillTargetType::Enemy_All,
                                         SkillTargetType::Enemy_十字,
                                         SkillTargetType::Enemy_X型,
                                         SkillTargetType::Enemy_直線,
                                         SkillTargetType::Enemy_橫排,
                                         SkillTargetType::Enemy_斜向左下到右上,
                                         SkillTargetType::Enemy_斜向右下到左上,
                                         SkillTargetType::My_復數,
                                         SkillTargetType::Enemy_復數};
    // Counts the judges from 0 up to `Feature`, so one added behind it would not be used.
    constexpr uint32_t judges = static_cast<uint32_t>(SkillTargetJudgeType::Feature) + 1;
    Array<SkillSetting> skills;
    Array<SkillEffectSetting> effects;
    for (const SkillBlock& block : {NormalAtks, ActiveSkills, AceSkills, TriggerSkills, PassiveSkills}) {
        for (uint32_t i = 0; i < block.Count; ++i) {
            SkillSetting skill {.Id = block.First + i, .MaxLevel = 10, .Type = block.Type};
            skill.Element = dice.Any(SkillElementType::HeroElement, SkillElementType::Dark);
            // The group has the id of the skill, so no two skills share effects.
            skill.EffectGroupId = skill.Id;
            // There are 13 targets and 10 conditions, which have no common factor, so 130 skills
            // in a row meet each pair once. The active and the trigger block are long enough for
            // that. Normal attacks aim at one enemy.
            skill.Target = block.Type == SkillType::NormalAtk ? SkillTargetType::Enemy_One : targets[i % std::size(targets)];
            // The halved index holds a judge for two skills in a row, so it does not move in step
            // with the target.
            skill.TargetJudge = static_cast<SkillTargetJudgeType>(i / 2 % judges);
            skill.TargeJudgeParameter1 = static_cast<uint32_t>(dice.From(1, 6));
            if (block.Type != SkillType::NormalAtk) MakeCondition(skill, i, dice);
            if (block.Type == SkillType::ActiveSkill) skill.CostST = dice.Any({0, 50, 100});
            if (block.Type == SkillType::AceSkill) skill.CostST = dice.Any({300, 600, 1000});
            // A trigger skill without a cooldown could fire itself for ever.
            skill.CDRound = block.Type == SkillType::NormalAtk ? 0 : dice.From(1, 3);
            skill.Times = dice.Any({0, 0, 0, 3});
            skill.AddST = dice.Any({0, 50});
            AddEffects(skill, effects, dice);
            skills.Add(skill);
        }
    }
    Fill(settings.Skill, skills);
    Fill(settings.SkillEffect, effects);
}

// The three growth tables have the same columns, so one template serves them. Groups 1 to 3 are
// the ones `MakeHeroes` draws for the effect ids, with rows for levels 1 to 5 in each.
template <class R>
Array<R> MakeGrowth(Dice& dice) {
    Array<R> rows;
    for (uint32_t group = 1; group <= 3; ++group) {
        for (int32_t level = 1; level <= 5; ++level) {
            R row;
            row.GroupId = group;
            row.Level = level;
            // One draw is shared by the three columns, and another by the four below.
            row.HP = row.Atk = row.Def = Percent(dice.From(0, 3));
            row.Crit = row.CritDamage = row.NegativeBuffHit = row.AntiNegativeBuff = Percent(dice.From(0, 1));
            row.HPRecover = dice.From(0, 10);
            row.STRecover = row.STAdd = dice.From(0, 3);
            row.InitialST = dice.From(0, 40);
            rows.Add(row);
        }
    }
    return rows;
}

// The commands, targets and positions of the heroes cycle with the id, so 40 heroes cover them
// evenly: hero 13 gets command 4, target 1 and position 2. Each eighth hero names the one before
// it as its origin, such as hero 8 with 7, and the others have 0. The remaining fields are drawn
// in the order they are written, since a braced list is evaluated from left to right.
void MakeHeroes(GameSettingContext& settings, Dice& dice) {
    Array<HeroSetting> heroes;
    Array<HeroBookSetting> books;
    for (uint32_t id = 1; id <= HeroCount; ++id) {
        heroes.Add({.Id = id,
                    .Rare = dice.Any(RareType::R, RareType::SSR),
                    .ExHeroOriId = id % 8 ? 0 : id - 1,
                    .BattleCommand = static_cast<BattleCommandKind>(id % 9),
                    .BattleTarget = static_cast<BattleTargetType>(id % 4),
                    .BattlePosition = static_cast<BattlePositionType>(id / 2 % 4),
                    .Features = {static_cast<uint32_t>(dice.From(1, FeatureCount)), static_cast<uint32_t>(dice.From(1, FeatureCount))},
                    .NormalAtk = dice.Id(NormalAtks),
                    .ActiveSkills = dice.Ids(ActiveSkills, 3),
                    .TriggerSkills = dice.Ids(TriggerSkills, 2),
                    .AceSkill = dice.Id(AceSkills),
                    .PassiveSkills = dice.Ids(PassiveSkills, 3),
                    .InitialHP = dice.From(3000, 6000),
                    .HPAdd = Percent(dice.From(5000, 9000)),
                    .InitialAtk = dice.From(400, 900),
                    .AtkAdd = Percent(dice.From(500, 1500)),
                    .InitialDef = dice.From(200, 900),
                    .DefAdd = Percent(dice.From(300, 900)),
                    .FavorabilityEffectId = static_cast<uint32_t>(dice.From(1, 3)),
                    .RankUpEffectId = static_cast<uint32_t>(dice.From(1, 3)),
                    .BreakthroughLevelEffectId = static_cast<uint32_t>(dice.From(1, 3))});
        // The element is set here and not in the hero's row, so a hero needs a book row under the
        // same id.
        books.Add({.Id = id, .Name = "Hero", .Element = dice.Any(ElementType::Fire, ElementType::Dark)});
    }
    Fill(settings.Hero, heroes);
    Fill(settings.HeroBook, books);
    Fill(settings.FavorabilityEffect, MakeGrowth<FavorabilityEffectSetting>(dice));
    Fill(settings.RankUpEffect, MakeGrowth<RankUpEffectSetting>(dice));
    Fill(settings.BreakthroughLevelEffect, MakeGrowth<BreakthroughLevelEffectSetting>(dice));
    Fill(settings.HeroStimulatePotential,
         {{.GroupId = 1, .PotentialType = HeroStimulatePotentialType::Hp, .PotentialLevel = 1, .addValue = 300},
          {.GroupId = 1, .PotentialType = HeroStimulatePotentialType::Crit, .PotentialLevel = 1, .addValue = Percent(3)}});
    Fill(settings.ASMRItemSettings, {{.Id = 1, .TargetHeroId = 1, .UnlockHeroEffectId = 1}});
    Fill(settings.ASMRUnlockHeroEffectSettings, {{.Id = 1, .HP = Percent(5), .InitialST = 100}});
}

// Equips 1 to 12 are exclusive to the heroes of the same number, so a hero that draws his own
// piece is rare but possible. All of them share the enchant group 1, and the first three form the
// only set.
void MakeEquips(GameSettingContext& settings, Dice& dice) {
    Array<EquipSetting> equips;
    for (uint32_t id = 1; id <= EquipCount; ++id) {
        equips.Add({.Id = id,
                    .LvLimit = 20,
                    .EnchantId = 1,
                    .PassiveSkills = dice.Ids(PassiveSkills, dice.From(0, 1)),
                    .TriggerSkills = dice.Ids(TriggerSkills, dice.From(0, 1)),
                    .ExclusiveHero = id,
                    .ExclusiveSkills = dice.Ids(PassiveSkills, 1),
                    .InitialAtk = dice.From(0, 100),
                    .InitialAtkAdd = Percent(dice.From(0, 500)),
                    .HP = Percent(dice.From(0, 10)),
                    .CritAdd = Percent(1) / 10,
                    .InitialST = dice.From(0, 50)});
    }
    Fill(settings.Equip, equips);
    // `MakeWornEquips` refers to the row with index 1, so that index and its effect have to agree
    // in both places.
    Fill(settings.Enchant, {{.Id = 1, .Index = 1, .Effect = EnchantEffect::Atk, .MaxValue = 1},
                            {.Id = 1, .Index = 2, .Effect = EnchantEffect::STAdd, .MaxValue = 9}});
    Fill(settings.EquipSet, {{.Id = 1, .EquipIds = {1, 2, 3}, .Effect_2_Id = 1, .Effect_3_Id = 2}});
    Fill(settings.EquipSetEffect,
         {{.Id = 1, .PassiveSkills = dice.Ids(PassiveSkills, 1), .InitialHP = 100}, {.Id = 2, .Atk = Percent(10)}});
}

void MakeMonsters(GameSettingContext& settings, Dice& dice) {
    Array<MonsterSetting> monsters;
    for (uint32_t id = 1; id <= MonsterCount; ++id) {
        // Lists may come out empty and the ace skill may be 0, so monsters without such skills
        // take part too.
        monsters.Add({.Id = id,
                      .Name = "Monster",
                      .Element = dice.Any(ElementType::None, ElementType::Dark),
                      .Features = {static_cast<uint32_t>(dice.From(1, FeatureCount))},
                      .ActionTimes = dice.Chance(15) ? 2u : 1u,
                      .NormalAtk = dice.Id(NormalAtks),
                      .ActiveSkills = dice.Ids(ActiveSkills, dice.From(0, 4)),
                      .TriggerSkills = dice.Ids(TriggerSkills, dice.From(0, 3)),
                      .AceSkill = dice.Chance(40) ? dice.Id(AceSkills) : 0,
                      .PassiveSkills = dice.Ids(PassiveSkills, dice.From(0, 3)),
                      .InitialHP = dice.From(1500, 7000),
                      .HPAdd = dice.From(30, 120),
                      .InitialAtk = dice.From(300, 800),
                      .AtkAdd = dice.From(3, 12),
                      .Def = dice.From(0, 1500),
                      .HPRecover = dice.From(0, 40),
                      .STRecover = dice.From(0, 40),
                      .STAdd = dice.From(-5, 10),
                      .NegativeBuffHit = Percent(dice.From(0, 30)),
                      .AntiNegativeBuff = Percent(dice.From(0, 30))});
    }
    // The monster of the long battles is hard to kill and harmless.
    monsters.Add({.Id = MonsterCount + 1,
                  .Element = ElementType::Water,
                  .NormalAtk = NormalAtks.First,
                  .ActiveSkills = {ActiveSkills.First + 2, ActiveSkills.First + 3, ActiveSkills.First + 4},
                  .TriggerSkills = {TriggerSkills.First + 5},
                  .PassiveSkills = {PassiveSkills.First},
                  .InitialHP = 100000000,
                  .InitialAtk = 1,
                  .Def = 500});
    Fill(settings.Monster, monsters);

    Array<MonsterGroupSetting> places;
    // Adds one monster to a wave of a group. The id is counted over all groups, so it stays
    // unique, while group, wave and position say where the monster stands.
    auto place = [&](uint32_t group, int32_t wave, int32_t position, uint32_t monster) {
        places.Add({.Id = places.Count() + 1,
                    .GroupId = group,
                    .Wave = wave,
                    .MonsterId = monster,
                    .Boss = dice.Chance(15) ? Solution::Yes : Solution::No,
                    .Position = static_cast<MonsterPositionType>(position),
                    .Level = dice.From(1, 30),
                    .DropItemId = static_cast<uint32_t>(dice.From(0, 3)),
                    .DropRate = dice.Any({0.25f, 0.5f, 1.0f}),
                    .DropAmount = 2});
    };
    for (uint32_t group = 1; group <= GroupCount; ++group) {
        // The number of waves is drawn once, as the loop starts. In the condition it would be
        // drawn anew on each pass.
        for (int32_t wave = 1, waves = dice.From(1, 3); wave <= waves; ++wave) {
            for (int32_t position = 0; position < 9; ++position) {
                // Fills about four of the nine positions on average. The chance is drawn before
                // the monster and the details of its row, and an empty position takes no further
                // draw.
                if (dice.Chance(45)) place(group, wave, position, static_cast<uint32_t>(dice.From(1, MonsterCount)));
            }
        }
    }
    // One wave with five copies of the tough monster, in a group that the random loop above does
    // not reach.
    for (int32_t position = 0; position < 5; ++position) place(LongGroup, 1, position, MonsterCount + 1);
    Fill(settings.MonsterGroup, places);
}

/// The stage of each kind of battle has the id 100 + the kind.
void MakeStages(GameSettingContext& settings) {
    Array<StageSetting> stages;
    // Counts the kinds from 0 to 8. This has to agree with the `number % 9` in `MakeBattle`, or a
    // kind would lack its stage.
    for (uint32_t kind = 0; kind < LongStage; ++kind) {
        stages.Add({.Id = kind + 100, .Name = "Stage", .AreaStage = 1, .MaxRound = 12, .BGM = "bgm", .BossBGM = kind % 2 ? "boss" : ""});
        // Item 7 stands twice, with amounts 1 and 3, so the rewards include a repeated id. Both
        // lists must have the same length, because an amount belongs to the id at the same index.
        stages.Last().FirstPassItemIds = {7, 8, 7};
        stages.Last().FirstPassItemAmounts = {1, 2, 3};
        stages.Last().Money = 50;
        stages.Last().PlayerExp = 5;
    }
    // Stage 109, used by `MakeLongBattle` alone. It has no rewards or music and ends after 10
    // rounds instead of 12.
    stages.Add({.Id = LongStage + 100, .MaxRound = 10});
    Fill(settings.Stage, stages);
    Fill(settings.StageArea, {{.Id = 1, .AreaType = StageAreaType::Main}});

    // Other kinds reach their stage through row 1 of their own table, which is why `MakeBattle`
    // can pass 1 as the parameter for nearly all of them.
    auto stageOf = [](BattleKind kind) { return static_cast<uint32_t>(kind) + 100; };
    Fill(settings.TowerStage, {{.Id = 1, .StageId = stageOf(BattleKind::Tower)}});
    Fill(settings.ExpeditionStage, {{.Id = 1, .StageId = stageOf(BattleKind::Expedition)}});
    // Two rows, since `MakeBattle` draws 1 or 2 as the second parameter of a PVP battle.
    Fill(settings.PVPSets, {{.Id = 1, .StageId = stageOf(BattleKind::PVP)},
                            {.Id = 2, .StageId = stageOf(BattleKind::PVP), .BattleType = PVPBattleType::_3v3}});
    GuildWarBossSetting boss {.Id = 1, .SerialNo = 1, .StageId = stageOf(BattleKind::GuildWar)};
    // The chained assignment gives the four lists the same length, so an index valid in one is
    // valid in the others.
    boss.NormalItemId = boss.NormalItemNum = boss.KillItemId = boss.KillItemNum = Array<uint32_t>(5);
    Fill(settings.GuildWarBosses, {boss});
    Fill(settings.RaidBoss, {{.Id = 1, .StageId = stageOf(BattleKind::Raid)}});
    ArriveBossSetting arrive {.Id = 1, .StageId = stageOf(BattleKind::ArriveBoss)};
    arrive.FirstPassItemIds = arrive.FirstPassItemNums = Array<uint32_t>(3);
    Fill(settings.ArriveBoss, {arrive});
    Fill(settings.DamageBattle, {{.Id = 1, .StageId = stageOf(BattleKind::DamageBattle)}});
    // The three condition lists have one entry each and must stay equally long.
    Fill(settings.TempleStages,
         {{.Id = 1, .StageId = stageOf(BattleKind::Temple), .StarCondTypes = {{}}, .StarCondTargets = {0}, .StarCondNums = {0}}});
}

void MakeNumbers(GameSettingContext& settings, Dice& dice) {
    Fill(settings.EnvironmentVariable,
         {{.Id = EnvironmentVariableDefine::TimeZone, .Value = "8"}, {.Id = EnvironmentVariableDefine::TimeReset, .Value = "4:00"}});
    // `MakeHero` draws levels from 1 to 60 and ranks from 1 to 6, so heroes fall on both sides of
    // the last two limits.
    Fill(settings.Parameter, {{.Id = ParameterDefine::MaxDef, .Value = 80},
                              {.Id = ParameterDefine::MaxBuffRate, .Value = 200},
                              {.Id = ParameterDefine::MiniBuffRate, .Value = -90},
                              {.Id = ParameterDefine::ActiveSkill3_Hero_Level, .Value = 10},
                              {.Id = ParameterDefine::PassiveSkill3_Rank_Level, .Value = 3}});
    Array<ElementCounterSetting> counters;
    // One row for each element from 0 to 6, the range the element buffs draw from as well. Half of
    // the rates are 0 on average, and the others are 0.25 or -0.25.
    for (int32_t element = 0; element <= 6; ++element) {
        auto rate = [&] { return Percent(dice.Any({0, 0, 25, -25})); };
        counters.Add({static_cast<ElementType>(element), 0, rate(), rate(), rate(), rate(), rate(), rate()});
    }
    Fill(settings.ElementCounter, counters);
}

// Makes the orders a hero fights by. The custom part is drawn in full even when it is then left
// out, so that choice does not shift the draws before it.
Ref<BattleUnitCommand> MakeCommand(Dice& dice) {
    using Custom = BattleUnitCommandCustom;
    Custom custom {.useCustom = dice.Chance(80),
                   .useOrder = dice.Any(Custom::UseOrder::Ace, Custom::UseOrder::Skill),
                   .targetPositionOrder = dice.Any(Custom::TargetPositionOrder::Front, Custom::TargetPositionOrder::Rear),
                   .targetTypeOrder = dice.Any(Custom::TargetTypeOrder::Boss, Custom::TargetTypeOrder::Monster),
                   .targetHPOrder = dice.Any(Custom::TargetHPOrder::Highest, Custom::TargetHPOrder::Lowest),
                   .skillOrder = dice.Any(Custom::SkillOrder::OnlyDmg, Custom::SkillOrder::HaveRemoveBuff),
                   .hpAddType = dice.Any(Custom::HPAddType::UseUnder_70P, Custom::HPAddType::UseUnder_30P)};
    if (dice.Chance(50)) custom.noUseTypes = {dice.Any(Custom::NoUseType::None, Custom::NoUseType::STAddAce)};
    return New<BattleUnitCommand>({.Kind = dice.Any(BattleCommandKind::Defence, BattleCommandKind::WarriorSkill),
                                   .Target = dice.Any(BattleTargetType::None, BattleTargetType::Many),
                                   .Position = dice.Any(BattlePositionType::None, BattlePositionType::Back),
                                   .Custom = dice.Chance(60) ? New(custom) : nullptr});
}

// Gives a hero up to three pieces. The same equip may come twice, and then only the drawn
// `UniqueId` tells the pieces apart.
Array<Ref<EquipData>> MakeWornEquips(Dice& dice) {
    Array<Ref<EquipData>> equips = Empty;
    for (int32_t i = dice.From(0, 3); i > 0; --i) {
        equips.Add(New<EquipData>({.UniqueId = dice.MakeGuid(),
                                   .EquipId = static_cast<uint32_t>(dice.From(1, EquipCount)),
                                   .Level = dice.From(1, 20),
                                   .Rank = dice.From(0, 4)}));
        equips.Last()->Enchants = {New<EquipEnchantData>({.SettingIndex = 1, .Effect = EnchantEffect::Atk, .EffectValue = Percent(4)})};
    }
    return equips;
}

// Makes a hero with his state at the start of the battle. About 60 percent get a command, and of
// those about 60 percent a custom one; the others have null there, so both cases occur.
Ref<CreateBattleHero> MakeHero(uint8_t position, Dice& dice) {
    HeroData hero {.UniqueId = dice.MakeGuid(),
                   .HeroId = static_cast<uint32_t>(dice.From(1, HeroCount)),
                   .Level = dice.From(1, 60),
                   .FavorabilityLevel = dice.From(1, 6),
                   .RankLevel = dice.From(1, 6),
                   .BreakthroughLevel = dice.From(0, 5),
                   .Hp_PotentialLevel = dice.From(0, 2),
                   .Crit_PotentialLevel = dice.From(0, 1),
                   .ARMS_Add = "1#x"};
    return New<CreateBattleHero>({.Hero = New(hero),
                                  .Position = position,
                                  .StartHP = dice.Any({-1, -1, -1, 2000}),
                                  .StartST = dice.From(0, 500),
                                  .Equips = MakeWornEquips(dice),
                                  .Command = dice.Chance(60) ? MakeCommand(dice) : nullptr});
}

// Positions of heroes count from 1, unlike those of monsters, which start at 0. Each team gets
// newly drawn heroes, and the same hero id can occur more than once.
Array<Ref<HeroWave>> MakeTeams(int32_t teams, int32_t heroes, Dice& dice) {
    Array<Ref<HeroWave>> waves = Empty;
    for (int32_t i = 0; i < teams; ++i) {
        waves.Add(New<HeroWave>());
        for (int32_t position = 1; position <= heroes; ++position) waves.Last()->Heros.Add(MakeHero(static_cast<uint8_t>(position), dice));
    }
    return waves;
}

Array<Ref<MonsterWave>> MakeMonsterWaves(const GameSettingContext& settings, uint32_t group, Dice& dice) {
    Array<Ref<MonsterWave>> waves = MonsterWave::GenerateMonsterWave(settings, group);
    for (const Ref<MonsterWave>& wave : waves) {
        // The ids are set from the dice, so they are the same each time a battle is made from the
        // same number.
        for (const Ref<CreateBattleMonster>& monster : wave->Monsters) monster->UniqueId = dice.MakeGuid();
    }
    return waves;
}

}  // namespace

// The order of these calls is part of the data, because they share one generator: moving one
// changes the tables that follow. `OnLoadFinished` comes last, when the tables are filled.
BattleWorld::BattleWorld() {
    Dice dice(1);
    MakeNumbers(_settings, dice);
    Fill(_settings.Buff, MakeBuffs(dice));
    MakeSkills(_settings, dice);
    MakeHeroes(_settings, dice);
    MakeEquips(_settings, dice);
    MakeMonsters(_settings, dice);
    MakeStages(_settings);
    _settings.OnLoadFinished();
}

// Makes the same battle for the same number, which also becomes the seed of the battle itself.
// Nine numbers in a row go through the nine kinds: 13 is kind 4. The number must not be negative,
// as the remainder would then be no valid kind.
Ref<CreateBattleData> BattleWorld::MakeBattle(int32_t number) const {
    Dice dice(number);
    const auto kind = static_cast<BattleKind>(number % 9);
    const bool isPVP = kind == BattleKind::PVP, hasThreeTeams = isPVP || kind == BattleKind::Temple;
    Ref<CreateBattleData> data = New<CreateBattleData>({.Seed = number, .Kind = kind, .Parameter1 = 1, .Parameter2 = 1});
    // A normal battle names its stage directly, where the other kinds name a row of their own
    // table.
    if (kind == BattleKind::Normal) data->Parameter1 = 100;
    if (isPVP) data->Parameter2 = static_cast<uint32_t>(dice.From(1, 2));
    const int32_t teams = hasThreeTeams ? 3 : dice.From(1, 2);
    // The team size is drawn once for a side, so its teams are equally large. PVP draws another
    // for the rivals.
    data->HeroWaves = MakeTeams(teams, dice.From(2, 5), dice);
    if (isPVP) {
        data->RivalWaves = MakeTeams(teams, dice.From(2, 5), dice);
    } else {
        data->MonsterWaves = MakeMonsterWaves(_settings, static_cast<uint32_t>(dice.From(1, GroupCount)), dice);
    }
    for (uint32_t i = 0; i < 2; ++i) {
        data->ExtraSkills.Add(New<ExtraSkill>({.Type = dice.Any(ExtraSkill::ExtraType::All, ExtraSkill::ExtraType::HeroElement),
                                               .Target = static_cast<uint32_t>(dice.From(1, 6)),
                                               .SkillId = dice.Id(i ? TriggerSkills : PassiveSkills),
                                               .Level = 2}));
    }
    return data;
}

// One team of five heroes meets the five tough monsters of group 41 on stage 109. The kind keeps
// its default, and the stage is given directly. Heroes are drawn before the monsters' ids, in the
// order of the fields.
Ref<CreateBattleData> BattleWorld::MakeLongBattle(int32_t seed) const {
    Dice dice(seed);
    return New<CreateBattleData>({.Seed = seed,
                                  .Parameter1 = LongStage + 100,
                                  .HeroWaves = MakeTeams(1, 5, dice),
                                  .MonsterWaves = MakeMonsterWaves(_settings, LongGroup, dice)});
}

}  // namespace game
