#pragma once

#include "libs/utilities/Values.h"

// Enumerations and keys of the game rules that messages carry too, so they stand below the rules.

namespace protocol {

using namespace NX;

/// How a hero fights when the battle runs by itself.
enum class BattleCommandKind : uint8_t {
    Defence,
    Attack,
    Balance,
    HealerSupport,
    HealerAttack,
    WizardAttack,
    WizardEnchant,
    WarriorAttack,
    WarriorSkill,
};
ENUM(BattleCommandKind)

enum class BattleTargetType : uint8_t { None, Solo, All, Many };
ENUM(BattleTargetType)

enum class BattlePositionType : uint8_t { None, Front, Middle, Back };
ENUM(BattlePositionType)

/// The nine places of the enemy's side.
enum class MonsterPositionType : int32_t {
    Position1,
    Position2,
    Position3,
    Position4,
    Position5,
    Position6,
    Position7,
    Position8,
    Position9,
};
ENUM(MonsterPositionType)

enum class HeroStimulatePotentialType : int32_t {
    None,
    Hp,
    Atk,
    Def,
    Crit,
    CritDamage,
    HPRecoverAdd,
    STRecoverAdd,
    STAdd,
    NegativeBuffHit,
    AntiNegativeBuff,
};
ENUM(HeroStimulatePotentialType)

enum class EquipRare : uint32_t {
    None = 0,
    N = 1,
    R = 2,
    SR = 4,
    SSR = 8,
    All = 15,
    NoUseRare = 128,
};
ENUM(EquipRare)
FLAG_OPERATORS(EquipRare)

enum class EquipKind : uint32_t {
    None = 0,
    Sword = 1,
    Polearm = 2,
    Fist = 4,
    Wand = 8,
    Bow = 16,
    Gun = 32,
    Special_Short = 64,
    Special_Medium = 128,
    Special_Remotely = 256,
    Accessory = 512,
    Amulet = 1024,
    AllAmrs = 511,
    AllEquip = 1599,
};
ENUM(EquipKind)
FLAG_OPERATORS(EquipKind)

enum class EnchantEffect : uint8_t {
    None,
    HP,
    Atk,
    Def,
    Crit,
    CritDamage,
    HPRecover,
    STRecover,
    STAdd,
    NegativeBuffHit,
    AntiNegativeBuff,
    InitialiST,
};
ENUM(EnchantEffect)

enum class ArticleType : uint8_t { None, Item, Equip, Hero };
ENUM(ArticleType)

/// A fixed period, every week, every day.
enum class QuestPeriodType : uint8_t { 期間, 周期間, 每日 };
ENUM(QuestPeriodType)

/// The key of the monthly pass's quest table.
struct MonthlyActivityQuestIndex {
    uint32_t Id = 0;
    QuestPeriodType PeriodType {};
    uint32_t PeriodTarget = 0;

    friend constexpr auto operator<=>(const MonthlyActivityQuestIndex&, const MonthlyActivityQuestIndex&) = default;
    RECORD(MonthlyActivityQuestIndex)
};

}  // namespace protocol
