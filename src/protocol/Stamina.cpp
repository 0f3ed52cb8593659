/*
 * Lists the members and result values of the AP, BP and fatigue messages for the macros. The AP
 * and BP lists run in parallel but are not interchangeable: the third result is AP_Is_Full or
 * BP_Is_Full, and the amount is AddApAmount or AddBPAmount, with different capitals.
 */
#include "protocol/Stamina.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(C2M_AddAP, ItemUniqueId, Amount)
NESTED_ENUM_MEMBERS(M2C_AddAP, ResultType, Success, Coin_Not_Enough, AP_Is_Full, Item_Not_Find, Item_Feature_Error, Amount_Not_Enough,
                    Unknow_Use_Type, Item_Data_Error, Shop_Data_Error, Load_DB_Data_Fail, Account_Not_Find)
FIELDS(M2C_AddAP, Result, CreateItemUpdateData, UpdateFatigue, AddApAmount)
FIELDS(C2M_AddBP, ItemUniqueId, Amount)
NESTED_ENUM_MEMBERS(M2C_AddBP, ResultType, Success, Coin_Not_Enough, BP_Is_Full, Item_Not_Find, Item_Feature_Error, Amount_Not_Enough,
                    Unknow_Use_Type, Item_Data_Error, Shop_Data_Error, Load_DB_Data_Fail, Account_Not_Find)
FIELDS(M2C_AddBP, Result, CreateItemUpdateData, UpdateFatigue, AddBPAmount)
FIELDS(M2C_LoadFatigue, Data)

}  // namespace protocol
