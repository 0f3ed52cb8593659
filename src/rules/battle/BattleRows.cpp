#include "rules/battle/BattleRows.h"

#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.Battles.Settings.SkillType", SkillType, None, As("普通攻擊", NormalAtk), As("主動技能", ActiveSkill),
           As("常駐技能", PassiveSkill), As("奧義", AceSkill), As("條件觸發", TriggerSkill))
ENUM_NAMES("GameCore.Battles.Settings.SkillElementType", SkillElementType, As("角色屬性", HeroElement), As("無", None), As("火", Fire),
           As("水", Water), As("木", Wood), As("混", Chaos), As("光", Light), As("暗", Dark))
ENUM_NAMES("GameCore.Battles.Settings.SkillTargetType", SkillTargetType, None, As("自己", Self), As("我方單體", My_One),
           As("敵方單體", Enemy_One), As("我方全體", My_All), As("敵方全體", Enemy_All), As("敵方十字", Enemy_十字),
           As("敵方X型", Enemy_X型), As("敵方直線", Enemy_直線), As("敵方橫排", Enemy_橫排), As("敵方斜向左下到右上", Enemy_斜向左下到右上),
           As("敵方斜向右下到左上", Enemy_斜向右下到左上), As("我方復數", My_復數), As("敵方復數", Enemy_復數))
ENUM_NAMES("GameCore.Battles.Settings.SkillConditionType", SkillConditionType, None, As("HP介於百分比", HP_Between_Percent),
           As("擁有狀態", Have_Buff), As("場上人數", Unit_Amount), As("指定怪物死亡", Set_Monster_Dead), As("獲得狀態", Get_Buff),
           As("回合開始前", Before_Round), As("使用技能後", After_Use_Skill), As("死亡", Death), As("解除狀態時", Release_Buff),
           As("回合前指定特性", Before_Round_Assignation_Feature))
ENUM_NAMES("GameCore.Battles.Settings.CoditionReferType", CoditionReferType, None, As("自身", Self), As("自身以外我方", Party),
           As("我方全體", My_All), As("敵方", Enemy))
ENUM_NAMES("GameCore.Battles.Settings.SkillTargetJudgeType", SkillTargetJudgeType, None, As("隨機", Random), As("指定站位", Position),
           As("ATK最高者", Atk_Highest), As("ATK最低者", Atk_Lowest), As("ST最高者", ST_Highest), As("ST最低者", ST_Lowest),
           As("HP最高者", HP_Highest), As("HP最低者", HP_Lowest), As("HP最滿者", HP_Percent_Highest), As("指定狀態效果", Buff_Effect),
           As("指定非狀態效果", Not_Buff_Effect), As("指定狀態群組ID", Buff_GroupId), As("指定非狀態群組ID", Not_Buff_GroupId),
           As("指定屬性", Element), As("指定特性", Feature))
ENUM_NAMES("GameCore.Battles.Settings.SkillEffectType", SkillEffectType, None, As("攻擊傷害", Attack), As("HP變動", HP_Change),
           As("ST恢復", ST_Recovery), As("賦予狀態", Add_Buff), As("技能冷卻減少", Skill_CD_Dec), As("狀態解除", Remove_Buff),
           As("延展屬性傷倍", Attack_Element_Add), As("延展特性傷倍", Attack_Feature_Add), As("延展狀態傷倍", Attack_Buff_Add),
           As("DeBuff數量傷倍", Attack_DeBuffNum_Add))

ROW_FIELDS("GameCore.Battles.Settings.SkillSetting", SkillSetting, Id, MaxLevel, Name, CommentFormat, Comment, Icon, SkillPath, NeedMove,
           AttackDistance, Element, TriggerCommentFormat, TargetDie_BuffTarget, TargetDie_Buff_Id, Type, Condition, ConditionHeroGroupId,
           Refer, ConditionParameter1, ConditionParameter2, DontActiveTrigger, Target, TargetJudge, TargeJudgeParameter1, EffectGroupId,
           CostST, MaterialGroupId, Times, CDRound, AddST, ShowPower)
ROW_REFERENCES(SkillSetting, {"EffectGroupId", "SkillEffect"}, {"MaterialGroupId", "Materials"},
               {"Icon", "DirectLinkData/Skill/Skill.spriteatlas#{0}"}, {"Icon", "DirectLinkData/SkillLarge/SkillLarge.spriteatlas#{0}"},
               {"SkillPath", "Skill/{0}.xml"}, {"ConditionHeroGroupId", "Monster", {"Condition", "Set_Monster_Dead"}},
               {"ConditionParameter1", "Feature", {"Condition", "Before_Round_Assignation_Feature"}},
               {"ConditionParameter1", "Skill", {"Condition", "After_Use_Skill"}},
               {"ConditionParameter2", "Buff.GroupId", {"Condition", "_Buff"}},
               {"TargeJudgeParameter1", "Buff.GroupId", {"TargetJudge", "GroupId"}},
               {"TargeJudgeParameter1", "Feature", {"TargetJudge", "Feature"}}, {"TargetDie_Buff_Id", "Buff"})

ROW_FIELDS("GameCore.Battles.Settings.SkillEffectSetting", SkillEffectSetting, GroupId, CommentFormat, Effect, Parameter1, Parameter2,
           Parameter3, Parameter4, Parameter5, LevelParameter1, LevelParameter2, LevelParameter3, LevelParameter4, LevelParameter5,
           ProficiencyParameter1, ProficiencyParameter2, ProficiencyParameter3, ProficiencyParameter4, ProficiencyParameter5)
ROW_REFERENCES(SkillEffectSetting, {"Parameter2", "Buff", {"Effect", "Add_Buff"}},
               {"Parameter2", "Feature", {"Effect", "Attack_Feature_Add"}})

ENUM_NAMES("GameCore.Battles.Settings.BuffType", BuffType, None, As("正向狀態", Positive), As("負面狀態", Negative),
           As("永久狀態", Resident))
ENUM_NAMES("GameCore.Battles.Settings.CostRuleType", CostRuleType, As("不消耗", None), As("受擊時消耗", Def), As("攻擊時消耗", Atk),
           As("攻擊或受擊時消耗", Atk_Or_Def), As("發動成功時消耗", Use_Success), As("觸發成功時消耗", Trigger_Success),
           As("援護成功時消耗", Cover_Success))
ENUM_NAMES("GameCore.Battles.Settings.BuffEffect", BuffEffect, None, As("攻擊力上升", Atk_Add), As("攻擊力下降", Atk_Dec),
           As("防禦力上升", Def_Add), As("防禦力下降", Def_Dec), As("暴擊上升", Crit_Add), As("暴擊下降", Crit_Dec),
           As("暴擊傷害上升", Crit_Damage_Add), As("奧義傷害上升", Ace_Damage_Add), As("奧義傷害下降", Ace_Damage_Dec),
           As("ST回復值上升", ST_Add), As("ST回復值下降", ST_Dec), As("冰凍", Frozen), As("石化", Petrochemical), As("睡眠", Sleep),
           As("麻痺", Paralysis), As("毒", Poison), As("猛毒", Vicious), As("燃燒", Combustion), As("生命流失", Cost_HP),
           As("無法恢復ST", Dont_Recover_ST), As("無法恢復HP", Dont_Recover_HP), As("死亡宣告", Death_Declaration), As("封技", Seal_Skill),
           As("目盲", Blind), As("狀態免疫", Buff_Immunology), As("狀態抗性上升", Anti_Buff_Add), As("狀態抗性下降", Anit_Buff_Dec),
           As("特性傷害上升", Feature_Damage_Add), As("特性防禦上升", Feature_Def_Add), As("屬性傷害上升", Element_Damage_Add),
           As("屬性傷害下降", Element_Damage_Dec), As("屬性防禦上升", Element_Def_Add), As("屬性防禦下降", Element_Def_Dec),
           As("狀態傷害上升", Buff_Damage_Add), As("狀態傷害下降", Buff_Dmagae_Dec), As("挑釁", Provocative), As("嘲諷", Ridicule),
           As("迴避", Flee), As("無敵", Invincible), As("必中", Hit), As("貫破", Break), As("HP自動恢復", HP_Recover),
           As("ST自動恢復", ST_Recover), As("再戰", Fight_Again), As("弱點揭露", Weakness), As("傷害減免", Damage_Dec),
           As("附加狀態", Add_Buff), As("仇恨值上升", Hate_Add), As("仇恨值下降", Hate_Dec), As("狀態命中上升", Buff_Hit_Add),
           As("狀態命中下降", Buff_Hit_Dec), As("HP最大上升", HP_Max_Add), As("HP最大下降", HP_Max_Dec), As("膽怯", Afraid),
           As("援護攻擊", CoverAttack), As("暴擊傷害下降", Crit_Damage_Dec), Positive, Negative, All)

ROW_FIELDS("GameCore.Battles.Settings.BuffSetting", BuffSetting, Id, GroupId, CanBeStacked, StackShow, Name, Icon, ShowIcon, BuffShow, Type,
           CostRule, Effect, Parameter1, Parameter1Add, Parameter2, Parameter2Add, Parameter3, Parameter3Add, Parameter4, Parameter4Add,
           Parameter5, Parameter5Add, CommentFormat, Comment)
ROW_REFERENCES(BuffSetting, {"Parameter2", "Buff", {"Effect", "Add_Buff"}}, {"Parameter2", "Feature", {"Effect", "Feature_"}},
               {"Parameter4", "Buff.GroupId", {"Effect", "Buff_"}}, {"BuffShow", "Buff/{0}/"},
               {"Icon", "DirectLinkData/Buff/Buff.spriteatlas#{0}"})

ROW_FIELDS("GameCore.Battles.Settings.ElementCounterSetting", ElementCounterSetting, Element, None, Fire, Water, Wood, Chaos, Light, Dark)

const Decimal& ElementCounterSetting::GetElementCounter(ElementType attack) const {
    switch (attack) {
        case ElementType::Fire: return Fire;
        case ElementType::Water: return Water;
        case ElementType::Wood: return Wood;
        case ElementType::Chaos: return Chaos;
        case ElementType::Light: return Light;
        case ElementType::Dark: return Dark;
        default: return None;
    }
}

}  // namespace game
