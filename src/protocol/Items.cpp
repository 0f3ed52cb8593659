/*
 * Lists by name the fields and result enumerators of the item messages, in the order of their
 * declaration, for the macros of Fields.h.
 */
#include "protocol/Items.h"

#include "protocol/Fields.h"

namespace protocol {

// The lists do not show an enum's width: M2C_SelectTreasureItem::ResultType is an int32_t,
// M2C_ItemSynthesis::ResultType a uint8_t.
FIELDS(C2M_ItemSynthesis, itemId, synthesisNum, synthesisId, selectMaterialItemId, transformNum, useSafe)
NESTED_ENUM_MEMBERS(M2C_ItemSynthesis, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, ItemXmlNull, ItemNoEnough)
FIELDS(M2C_ItemSynthesis, Result, CreateItemUpdateData, ShowGetResults)
FIELDS(M2C_LoadItem, Datas)
FIELDS(C2M_SelectTreasureItem, ItemUniqueId, SelectTargets)
NESTED_ENUM_MEMBERS(M2C_SelectTreasureItem, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, ItemXmlNull, TreasureXmlNull,
                    NoEnoughItems)
FIELDS(M2C_SelectTreasureItem, Result, CreateItemUpdateData, DrawResults, ShowGetResults)
FIELDS(M2C_UpdateItem, UpdateDatas)

}  // namespace protocol
