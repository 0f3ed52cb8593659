/*
 * Hands the macros of Fields.h, for each message of Heroes.h, the names of its data members and,
 * where a reply has a nested ResultType, the names of the enumerators. The lists are written by
 * hand and follow the order of the declarations, so a change to a struct or enum there has to be
 * repeated here. M2C_HeroStrengthen has no enumerator list because its result type is declared
 * outside the struct.
 */
#include "protocol/Heroes.h"

#include "protocol/Fields.h"

namespace protocol {

// FIELDS takes the message and then its members; NESTED_ENUM_MEMBERS takes the reply, the enum's
// name and then the enumerators, without their values. Similar lists are not interchangeable:
// ItemAmountNotEnough is 8 in M2C_HeroStimulatePotential but 7 in M2C_HeroStimulatePotentialReset,
// which has no NoEnoughMoney before it. Copying one list to the other would give names that the
// second enum lacks.
FIELDS(C2M_HeroStimulatePotential, HeroId, LevelAdds)
NESTED_ENUM_MEMBERS(M2C_HeroStimulatePotential, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoHero, NoGroupXmls,
                    NoLevelXml, NoEnoughMoney, ItemAmountNotEnough, HeroLvLimit, PlayerLvLimit)
FIELDS(M2C_HeroStimulatePotential, Result, OldHero, CreateItemUpdateData)
FIELDS(C2M_HeroStimulatePotentialReset, HeroId)
NESTED_ENUM_MEMBERS(M2C_HeroStimulatePotentialReset, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoHero, NoGroupXmls,
                    NoLevelXml, ItemAmountNotEnough)
FIELDS(M2C_HeroStimulatePotentialReset, Result, OldHero, CreateItemUpdateData)
FIELDS(C2M_HeroStrengthen, HeroId, Datas)
FIELDS(M2C_HeroStrengthen, Result, OldHero, UpdateCoin, UpdateHero, CreateItemUpdateData)
FIELDS(C2M_GetHeroDialogAward, HeroDialogIds)
NESTED_ENUM_MEMBERS(M2C_GetHeroDialogAward, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, HeroDialogXmlNull, NoHero,
                    FavorabilityLevelNotReached)
FIELDS(M2C_GetHeroDialogAward, Result, HeroGetDialogAwards, CreateItemUpdateData, ShowResult)
FIELDS(C2M_GetHeroDialogRead, HeroDialogId)
NESTED_ENUM_MEMBERS(M2C_GetHeroDialogRead, ResultType, Success, Load_Db_Fail, Account_Not_Find, HeroDialogXmlNull, NoHero,
                    FavorabilityLevelNotReached, IsRead)
FIELDS(M2C_GetHeroDialogRead, Result, HeroGetDialogAwards, CreateItemUpdateData, ShowResult)
FIELDS(C2M_HeroMainFavorability, HeroId, SpTouch)
NESTED_ENUM_MEMBERS(M2C_HeroMainFavorability, ResultType, Success, Load_Db_Fail, Account_Not_Find, Hero_Not_Find, AmountNotEnough,
                    Favorability_Level_Max)
FIELDS(M2C_HeroMainFavorability, Result, AccountExtension, UpdateHero, UpdateQuest, OldFavorabilityLevel, SpTouch)
FIELDS(C2M_HeroUseFaceMask, HeroId, UseFaceMask)
NESTED_ENUM_MEMBERS(M2C_HeroUseFaceMask, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, Hero_Not_Find)
FIELDS(M2C_HeroUseFaceMask, Result, UpdateHeros)
FIELDS(M2C_LoadHero, Heros, HeroGetDialogAwards, HeroSelectGrowSps)
FIELDS(C2M_SetHeroCommandCustom, Datas)
NESTED_ENUM_MEMBERS(M2C_SetHeroCommandCustom, ResultType, Success, Load_Db_Fail, Account_Not_Find, Hero_Not_Find)
FIELDS(M2C_SetHeroCommandCustom, Result)
FIELDS(C2M_SetHeroSelectGrowSp, GroupId, SelectHeroIds)
NESTED_ENUM_MEMBERS(M2C_SetHeroSelectGrowSp, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoGroupXml, XmlTimeNotOpen, DataError,
                    HaveHeroNotIn, NoHero, HeroIsUse, OverNum)
FIELDS(M2C_SetHeroSelectGrowSp, Result, HeroSelectGrowSps)
FIELDS(M2C_UpdateHero, UpdateDatas, RemoveDatas)

}  // namespace protocol
