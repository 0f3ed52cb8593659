/*
 * Gives the enumerations and the quest key their outside names: first the dotted full name of the
 * type, then its members. Where the outside name differs from the C++ one, As pairs the text with
 * the enumerator; a bare entry uses the same word for both. FLAG_NAMES serves the two enums whose
 * values are bits that can be combined, such as EquipRare, where All = 15 is N + R + SR + SSR = 1
 * + 2 + 4 + 8; ENUM_NAMES serves the rest.
 */
#include "protocol/SharedKeys.h"

namespace protocol {

// The texts here and below are data and have to stay exactly as they are. Enumerators of the same
// name may differ in text: NegativeBuffHit is 異常賦予 for HeroStimulatePotentialType but 負面狀態命中 for
// EnchantEffect.
ENUM_NAMES("GameCore.Heros.BattleCommandKind", BattleCommandKind, As("防守", Defence), As("攻擊", Attack), As("平衡", Balance),
           As("補師_輔助型", HealerSupport), As("補師_攻擊型", HealerAttack), As("法師_攻擊型", WizardAttack),
           As("法師_附魔型", WizardEnchant), As("戰士_猛攻型", WarriorAttack), As("戰士_技巧型", WarriorSkill))
ENUM_NAMES("GameCore.Heros.BattleTargetType", BattleTargetType, As("無", None), As("單體", Solo), As("全體", All), As("多體", Many))
ENUM_NAMES("GameCore.Heros.BattlePositionType", BattlePositionType, As("無", None), As("前排", Front), As("中排", Middle), As("後排", Back))
ENUM_NAMES("GameCore.Heros.MonsterPositionType", MonsterPositionType, As("位置1", Position1), As("位置2", Position2),
           As("位置3", Position3), As("位置4", Position4), As("位置5", Position5), As("位置6", Position6), As("位置7", Position7),
           As("位置8", Position8), As("位置9", Position9))
ENUM_NAMES("GameCore.Heros.HeroStimulatePotentialType", HeroStimulatePotentialType, None, As("HP", Hp), As("ATK", Atk), As("DEF", Def),
           As("CRI", Crit), As("CDMG", CritDamage), As("HP回復", HPRecoverAdd), As("ST回復", STRecoverAdd), As("ST増加", STAdd),
           As("異常賦予", NegativeBuffHit), As("異常耐性", AntiNegativeBuff))
FLAG_NAMES("GameCore.Equips.EquipRare", EquipRare, None, N, R, SR, SSR, All, NoUseRare)
FLAG_NAMES("GameCore.Equips.EquipKind", EquipKind, None, As("劍", Sword), As("長柄", Polearm), As("拳套", Fist), As("法杖", Wand),
           As("弓箭", Bow), As("槍械", Gun), As("特殊短程", Special_Short), As("特殊中程", Special_Medium),
           As("特殊遠程", Special_Remotely), As("裝飾品", Accessory), As("護身符", Amulet), AllAmrs, AllEquip)
ENUM_NAMES("GameCore.Equips.EnchantEffect", EnchantEffect, None, As("生命", HP), As("攻擊力", Atk), As("防禦力", Def), As("爆擊", Crit),
           As("爆擊傷害", CritDamage), As("HP自動恢復", HPRecover), As("ST自動恢復", STRecover), As("ST增加量", STAdd),
           As("負面狀態命中", NegativeBuffHit), As("負面狀態抵抗", AntiNegativeBuff), As("起始ST", InitialiST))
ENUM_NAMES("GameCore.Items.ArticleType", ArticleType, None, As("道具", Item), As("裝備", Equip), As("角色", Hero))
ENUM_NAMES("GameCore.MonthlyActivities.QuestPeriodType", QuestPeriodType, 期間, 周期間, 每日)

RECORD_FIELDS("GameCore.MonthlyActivities.MonthlyActivityQuestIndex", MonthlyActivityQuestIndex, Id, PeriodType, PeriodTarget)

}  // namespace protocol
