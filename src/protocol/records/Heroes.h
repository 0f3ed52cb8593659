#pragma once

#include "protocol/Message.h"
#include "protocol/SharedKeys.h"

namespace protocol {

/// A skill that a battle gives to all heroes, one hero or one element.
struct ExtraSkill : ProtocolBase {
    enum class ExtraType : uint8_t { All, HeroId, HeroElement };

    ExtraType Type {};
    uint32_t Target = 0;  // the hero or element
    uint32_t SkillId = 0;
    int32_t Level = 0;
    Text Info;
    MESSAGE(ExtraSkill)
};
ENUM(ExtraSkill::ExtraType)

struct HeroSkill : ProtocolBase {
    Guid UniqueId;
    Guid HeroId;  // the hero's `UniqueId`
    uint32_t SkillId = 0;
    int32_t Level = 1;
    int32_t Proficiency = 0;
    MESSAGE(HeroSkill)
};

/// One hero that the player owns.
struct HeroData : ProtocolBase {
    enum class HeroFlag : uint32_t { None = 0, Init_Hero = 1 };

    Guid UniqueId;
    Guid AccountId;
    uint32_t HeroId = 0;  // its row
    uint32_t Flag = 0;
    int32_t Level = 1;
    int64_t Exp = 0;
    Array<Ref<HeroSkill>> Skills = Empty;
    int32_t FavorabilityLevel = 1;
    int64_t FavorabilityExp = 0;
    int32_t RankLevel = 1;
    int64_t RankLevelExp = 0;
    int32_t BreakthroughLevel = 0;
    uint32_t ExploreId = 0;  // 0 when it is at home
    DateTime LastGuildCrusadeBatteTime;
    int32_t Hp_PotentialLevel = 0;
    int32_t Atk_PotentialLevel = 0;
    int32_t Def_PotentialLevel = 0;
    int32_t Crit_PotentialLevel = 0;
    int32_t CritDamage_PotentialLevel = 0;
    int32_t HPRecoverAdd_PotentialLevel = 0;
    int32_t STRecoverAdd_PotentialLevel = 0;
    int32_t STAdd_PotentialLevel = 0;
    int32_t NegativeBuffHit_PotentialLevel = 0;
    int32_t AntiNegativeBuff_PotentialLevel = 0;
    Text ARMS_Add;  // ids of its extra attributes, joined by "#"
    bool FaceMaskUse = false;
    int32_t RankLevelForExOri = 0;

    void SetFlag(HeroFlag flag, bool isSet) { Flag = isSet ? Flag | uint32_t(flag) : Flag & ~uint32_t(flag); }
    bool HasFlag(HeroFlag flag) const { return Flag & uint32_t(flag); }

    MESSAGE(HeroData)
};
ENUM(HeroData::HeroFlag)
FLAG_OPERATORS(HeroData::HeroFlag)

struct HeroStimulatePotentialLevelAdd {
    HeroStimulatePotentialType PotentialType {};
    int32_t TargetLevel = 0;
    RECORD(HeroStimulatePotentialLevelAdd)
};

struct HeroStrengthenParameter : ProtocolBase {
    uint32_t ItemId = 0;
    Guid SkillId;
    uint32_t Data = 0;
    int32_t SkillTargetLevel = 0;
    MESSAGE(HeroStrengthenParameter)
};

enum class HeroStrengthenKind : uint8_t { Level, Rank, Skill, Favorability };
ENUM(HeroStrengthenKind)

/// One step of strengthening a hero.
struct HeroStrengthenData : ProtocolBase {
    HeroStrengthenKind Kind {};
    int32_t BreakthroughLevel = 0;
    Array<Ref<HeroStrengthenParameter>> Parameters = Empty;
    MESSAGE(HeroStrengthenData)
};

/// A hero's story dialog that was read or whose award was taken.
struct HeroGetDialogAwardData : ProtocolBase {
    Guid AccountId;
    uint32_t HeroDialogId = 0;
    bool IsRead = false;
    MESSAGE(HeroGetDialogAwardData)
};

/// The heroes that the player chose for growth support.
struct HeroSelectGrowSpData : ProtocolBase {
    Guid AccountId;
    uint32_t GroupId = 0;
    Text Selects;  // JSON: their rows
    MESSAGE(HeroSelectGrowSpData)
};

enum class HeroStrengthenResultType : int32_t {
    Success,
    Load_DB_Fail,
    DbAccount_Not_Find,
    Hero_Not_Find,
    Item_Amount_Not_Enough,
    ItemSetting_Not_Find,
    ItemFeature_Error,
    Level_Max,
    Level_DataError,
    Breakthrough_PlayerLv_Limit,
    Rank_Level_Max,
    HeroSetting_Not_Find,
    Illegal_Item,
    Skill_Level_Max,
    SkillXml_Not_Find,
    BreakthroughLevel_Not_Met,
    MaterialXml_Not_Find,
    Material_Not_Enough,
    Money_Not_Enough,
    Favorability_Level_Max,
};
ENUM(HeroStrengthenResultType)

}  // namespace protocol
