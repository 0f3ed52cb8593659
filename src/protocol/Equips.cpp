/*
 * Registers the members and result codes of the equipment messages, from locking and enchanting to
 * selling and strengthening. Each reply that has a result code gets two entries, one for its
 * nested enum and one for its members. The names and their order follow the header, so both places
 * have to change together.
 */
#include "protocol/Equips.h"

#include "protocol/Fields.h"

namespace protocol {

// The names must be kept as they are declared, even where the spelling is unusual, as in
// RankUpCostEeuipIds. The strengthen reply also differs from its neighbours: it has Load_DB_Fail
// and DbAccount_Not_Find where they have Load_Db_Fail and Account_Not_Find. Copying a list from
// another message would therefore name enumerators that do not exist in it.
FIELDS(C2M_EnchantLock, EquipId, EnchantId, IsLock)
NESTED_ENUM_MEMBERS(M2C_EnchantLock, ResultType, Success, Load_Db_Fail, Account_Not_Find, Equip_Not_Find, Enchant_Not_Find, Lock_Is_Same,
                    Item_Amount_Not_Enough)
FIELDS(M2C_EnchantLock, Result, UpdateEquip, CreateItemUpdateData)
FIELDS(C2M_EnchantRestore, EquipId)
NESTED_ENUM_MEMBERS(M2C_EnchantRestore, ResultType, Success, Load_Db_Fail, Account_Not_Find, Equip_Not_Find)
FIELDS(M2C_EnchantRestore, Result, UpdateEquip)
FIELDS(C2M_EquipEnchant, EquipId)
NESTED_ENUM_MEMBERS(M2C_EquipEnchant, ResultType, Success, Load_Db_Fail, Account_Not_Find, Equip_Not_Find, EquipSetting_Not_Find,
                    Can_Not_Enchant, No_Enchant_Count, Item_Amount_Not_Enough)
FIELDS(M2C_EquipEnchant, Result, OldEquip, UpdateEquip, CreateItemUpdateData, UpdateQuest, CostItemId)
FIELDS(C2M_EquipLock, Id)
NESTED_ENUM_MEMBERS(M2C_EquipLock, ResultType, Success, Load_Db_Fail, Account_Not_Find, Data_Null)
FIELDS(M2C_EquipLock, Result, Data)
FIELDS(C2M_EquipOutAllTeam, Id)
NESTED_ENUM_MEMBERS(M2C_EquipOutAllTeam, ResultType, Success, Load_Db_Fail, Account_Not_Find, Data_Null)
FIELDS(M2C_EquipOutAllTeam, Result, Data, DamageBattleTeams, ExpeditionTeams, GuildWarTeams, PVPTeams, RaidTeams, Teams, TowerTeams)
FIELDS(C2M_EquipSell, Ids)
NESTED_ENUM_MEMBERS(M2C_EquipSell, ResultType, Success, Load_Db_Fail, Account_Not_Find, Ids_Null, No_Datas, No_Xml)
FIELDS(M2C_EquipSell, Result, RemoveIds, GetMoneyAmount, GetItemAmount, CreateItemUpdateData, ShowResult)
FIELDS(C2M_EquipStrengthen, EquipId, CostExpItems, RankUpLevel, RankUpCostEeuipIds)
NESTED_ENUM_MEMBERS(M2C_EquipStrengthen, ResultType, Success, Load_DB_Fail, DbAccount_Not_Find, DataError, Equip_Not_Find,
                    EquipSetting_Not_Find, Level_Not_Max, MaterialSettings_Not_Find, Rank_Max, Money_Not_Enough, Item_Amount_Not_Enough,
                    Level_Max, ItemSetting_Not_Find, ItemFeature_Error, RankUp_PlayerLv_Limit, RankUp_RankUpEeuipIds_Error)
FIELDS(M2C_EquipStrengthen, Result, OldEquip, UpdateEquip, RemoveEquipIds, CreateItemUpdateData, UpdateCoin, UpdateQuest)
FIELDS(M2C_LoadEquip, Datas, BookDatas)
FIELDS(M2C_UpdateEquip, UpdateDatas, RemoveDatas)

}  // namespace protocol
