#include "protocol/ASMR.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(M2C_LoadASMR, Datas)
FIELDS(C2M_UnlockASMR, ASMRItemId, SetId)
NESTED_ENUM_MEMBERS(M2C_UnlockASMR, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, ASMRXmlNull, ASMRXmlNotOpen, IsUnlock,
                    UnlockCondError, NoEnoughItem)
FIELDS(M2C_UnlockASMR, Result, UpdateASMRItemDatas, CreateItemUpdateData, ASMRItemId, SetId, ASMRItemConversionDatas)

}  // namespace protocol
