#pragma once

#include "rules/heroes/HeroKinds.h"
#include "settings/Solution.h"

namespace NX {
class Random;
}

namespace game {

enum class SkillType : uint8_t { None, NormalAtk, ActiveSkill, PassiveSkill, AceSkill, TriggerSkill };
ENUM(SkillType)

/// An `ElementType`, or with `HeroElement` that of the skill's owner.
enum class SkillElementType : int32_t { HeroElement = -1, None, Fire, Water, Wood, Chaos, Light, Dark };
ENUM(SkillElementType)

enum class SkillTargetType : int32_t {
    None,
    Self,
    My_One,
    Enemy_One,
    My_All,
    Enemy_All,
    Enemy_十字,            // a cross
    Enemy_X型,             // an X
    Enemy_直線,            // a column
    Enemy_橫排,            // a rank
    Enemy_斜向左下到右上,  // from bottom left to top right
    Enemy_斜向右下到左上,  // from bottom right to top left
    My_復數 = 21,          // several
    Enemy_復數,            // several
};
ENUM(SkillTargetType)

/// What makes a trigger skill fire, or lets a monster choose any other skill.
enum class SkillConditionType : uint8_t {
    None,
    HP_Between_Percent,
    Have_Buff,
    Unit_Amount,
    Set_Monster_Dead,
    Get_Buff,
    Before_Round,
    After_Use_Skill,
    Death,
    Release_Buff,
    Before_Round_Assignation_Feature,
};
ENUM(SkillConditionType)

/// Whose state a condition looks at.
enum class CoditionReferType : uint8_t { None, Self, Party, My_All, Enemy };
ENUM(CoditionReferType)

/// Which of the possible targets a skill prefers.
enum class SkillTargetJudgeType : int32_t {
    None,
    Random,
    Position,
    Atk_Highest,
    Atk_Lowest,
    ST_Highest,
    ST_Lowest,
    HP_Highest,
    HP_Lowest,
    HP_Percent_Highest,
    Buff_Effect,
    Not_Buff_Effect,
    Buff_GroupId,
    Not_Buff_GroupId,
    Element,
    Feature,
};
ENUM(SkillTargetJudgeType)

enum class SkillEffectType : uint8_t {
    None,
    Attack,
    HP_Change,
    ST_Recovery,
    Add_Buff,
    Skill_CD_Dec,
    Remove_Buff,
    Attack_Element_Add = 11,
    Attack_Feature_Add,
    Attack_Buff_Add,
    Attack_DeBuffNum_Add,
};
ENUM(SkillEffectType)

struct SkillSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"skill_hero.xml"}, {"skill_monster.xml"}};

    uint32_t Id = 0;
    int32_t MaxLevel = 0;
    Text Name, CommentFormat, Comment, Icon;
    Text SkillPath;  // the timeline that the battle screen plays
    bool NeedMove = false;
    float AttackDistance = 0;  // how far from the target a moving attacker stops
    SkillElementType Element = SkillElementType::HeroElement;
    Text TriggerCommentFormat;
    SkillTargetType TargetDie_BuffTarget {};  // who gets the buff when a target of this skill dies
    uint32_t TargetDie_Buff_Id = 0;
    SkillType Type {};
    SkillConditionType Condition {};
    uint32_t ConditionHeroGroupId = 0;  // 0 for any unit
    CoditionReferType Refer {};
    int32_t ConditionParameter1 = 0, ConditionParameter2 = 0;
    bool DontActiveTrigger = false;  // fires even while its owner cannot act
    SkillTargetType Target {};
    SkillTargetJudgeType TargetJudge {};
    uint32_t TargeJudgeParameter1 = 0;
    uint32_t EffectGroupId = 0;
    int32_t CostST = 0;
    uint32_t MaterialGroupId = 0;
    int32_t Times = 0;  // uses in one battle; 0 or less for unlimited
    int32_t CDRound = 0;
    int32_t AddST = 0;
    Text ShowPower;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(SkillSetting)
};

/// One effect of the skills whose `EffectGroupId` is its `GroupId`.
struct SkillEffectSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"skill_effect_hero.xml"}, {"skill_effect_monster.xml"}};

    uint32_t GroupId = 0;
    Text CommentFormat;
    SkillEffectType Effect {};
    Decimal Parameter1;
    int32_t Parameter2 = 0;
    Decimal Parameter3;
    int32_t Parameter4 = 0, Parameter5 = 0;
    Decimal LevelParameter1, LevelParameter2, LevelParameter3, LevelParameter4, LevelParameter5;
    Decimal ProficiencyParameter1, ProficiencyParameter2, ProficiencyParameter3, ProficiencyParameter4, ProficiencyParameter5;

    uint32_t GroupKey() const { return GroupId; }
    bool OnLoadFinished() { return GroupId != 0; }
    ROW(SkillEffectSetting)
};

enum class BuffType : uint8_t { None, Positive, Negative, Resident };
ENUM(BuffType)

/// The event that takes one use from a buff.
enum class CostRuleType : uint8_t { None, Def, Atk, Atk_Or_Def, Use_Success, Trigger_Success, Cover_Success };
ENUM(CostRuleType)

/// What a buff does. The last three are for searches: all positive, all negative, or all buffs.
enum class BuffEffect : int32_t {
    None,
    Atk_Add,
    Atk_Dec,
    Def_Add,
    Def_Dec,
    Crit_Add,
    Crit_Dec,
    Crit_Damage_Add,
    Ace_Damage_Add,
    Ace_Damage_Dec,
    ST_Add,
    ST_Dec,
    Frozen,
    Petrochemical,
    Sleep,
    Paralysis,
    Poison,
    Vicious,
    Combustion,
    Cost_HP,
    Dont_Recover_ST,
    Dont_Recover_HP,
    Death_Declaration,
    Seal_Skill,
    Blind,
    Buff_Immunology,
    Anti_Buff_Add,
    Anit_Buff_Dec,
    Feature_Damage_Add,
    Feature_Def_Add,
    Element_Damage_Add,
    Element_Damage_Dec,
    Element_Def_Add,
    Element_Def_Dec,
    Buff_Damage_Add,
    Buff_Dmagae_Dec,
    Provocative,
    Ridicule,
    Flee,
    Invincible,
    Hit,
    Break,
    HP_Recover,
    ST_Recover,
    Fight_Again,
    Weakness,
    Damage_Dec,
    Add_Buff,
    Hate_Add,
    Hate_Dec,
    Buff_Hit_Add,
    Buff_Hit_Dec,
    HP_Max_Add,
    HP_Max_Dec,
    Afraid,
    CoverAttack,
    Crit_Damage_Dec,
    Positive = 997,
    Negative = 998,
    All = 999,
};
ENUM(BuffEffect)

struct BuffSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"buff.xml"}};

    uint32_t Id = 0;
    uint32_t GroupId = 0;  // a unit holds one buff of a group, unless it can be stacked
    bool CanBeStacked = false;
    bool StackShow = false;
    Text Name, Icon;
    Solution ShowIcon = Solution::Yes;
    Text BuffShow;
    BuffType Type {};
    CostRuleType CostRule {};
    BuffEffect Effect {};
    Decimal Parameter1, Parameter1Add;  // the second is added for each level above 1
    int32_t Parameter2 = 0;
    Decimal Parameter2Add, Parameter3, Parameter3Add;
    int32_t Parameter4 = 0;
    Decimal Parameter4Add;
    int32_t Parameter5 = 0;
    Decimal Parameter5Add;
    Text CommentFormat, Comment;

    bool IsShowIcon() const { return ShowIcon == Solution::Yes; }
    /// `effect` can also be `Positive`, `Negative` or `All`.
    bool IsSameEffect(BuffEffect effect) const;
    bool IsSameBuff(BuffEffect effect, uint32_t groupId) const { return (groupId && groupId == GroupId) || IsSameEffect(effect); }
    /// Draws with the chance `Parameter1`. False for any other effect.
    bool EffectProbability(Random& seed, BuffEffect effect) const;
    /// Cuts `addValue` to the smaller of the two limits. 0 is no limit.
    static int64_t RecoverCalculation(int64_t rateLimit, int64_t addLimit, int64_t addValue);
    /// Losses have no limit.
    static int64_t DecCalculation(int64_t rateLimit, int64_t decLimit, int64_t decValue) { return decValue; }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(BuffSetting)
};

/// How much more or less a unit of an element takes from attacks of each element.
struct ElementCounterSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"element_counter.xml"}};

    ElementType Element {};
    Decimal None, Fire, Water, Wood, Chaos, Light, Dark;

    const Decimal& GetElementCounter(ElementType attack) const;
    bool OnLoadFinished() { return true; }

    ElementType Index() const { return Element; }
    ROW(ElementCounterSetting)
};

}  // namespace game
