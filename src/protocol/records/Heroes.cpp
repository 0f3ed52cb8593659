/*
 * Names the fields and enum values of the hero records for the macros of Fields.h, covering owned
 * heroes, their skills, strengthening requests and dialog awards. Each list has to be extended by
 * hand when Heroes.h gains a member.
 */
#include "protocol/records/Heroes.h"

#include "protocol/Fields.h"

namespace protocol {

// Enums declared inside a struct use the NESTED forms, which take the owner and the enum as
// separate arguments. HeroFlag has the FLAG form because its values are bits combined in one
// number. HeroData's Flag is listed under the name "_Flag", so renaming the C++ field need not
// change that name.
NESTED_ENUM_MEMBERS(ExtraSkill, ExtraType, All, HeroId, HeroElement)
FIELDS(ExtraSkill, Type, Target, SkillId, Level, Info)
FIELDS(HeroSkill, UniqueId, HeroId, SkillId, Level, Proficiency)
NESTED_FLAG_MEMBERS(HeroData, HeroFlag, None, Init_Hero)
FIELDS(HeroData, UniqueId, AccountId, HeroId, Named("_Flag", Flag), Level, Exp, Skills, FavorabilityLevel, FavorabilityExp, RankLevel,
       RankLevelExp, BreakthroughLevel, ExploreId, LastGuildCrusadeBatteTime, Hp_PotentialLevel, Atk_PotentialLevel, Def_PotentialLevel,
       Crit_PotentialLevel, CritDamage_PotentialLevel, HPRecoverAdd_PotentialLevel, STRecoverAdd_PotentialLevel, STAdd_PotentialLevel,
       NegativeBuffHit_PotentialLevel, AntiNegativeBuff_PotentialLevel, ARMS_Add, FaceMaskUse, RankLevelForExOri)
FIELDS(HeroStimulatePotentialLevelAdd, PotentialType, TargetLevel)
FIELDS(HeroStrengthenParameter, ItemId, SkillId, Data, SkillTargetLevel)
ENUM_MEMBERS(HeroStrengthenKind, Level, Rank, Skill, Favorability)
FIELDS(HeroStrengthenData, Kind, BreakthroughLevel, Parameters)
FIELDS(HeroGetDialogAwardData, AccountId, HeroDialogId, IsRead)
FIELDS(HeroSelectGrowSpData, AccountId, GroupId, Selects)
ENUM_MEMBERS(HeroStrengthenResultType, Success, Load_DB_Fail, DbAccount_Not_Find, Hero_Not_Find, Item_Amount_Not_Enough,
             ItemSetting_Not_Find, ItemFeature_Error, Level_Max, Level_DataError, Breakthrough_PlayerLv_Limit, Rank_Level_Max,
             HeroSetting_Not_Find, Illegal_Item, Skill_Level_Max, SkillXml_Not_Find, BreakthroughLevel_Not_Met, MaterialXml_Not_Find,
             Material_Not_Enough, Money_Not_Enough, Favorability_Level_Max)

}  // namespace protocol
