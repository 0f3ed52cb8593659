/*
 * Lists the fields and result names of the event messages, one entry per struct, for the macros
 * that come from `protocol/Fields.h`.
 */
#include "protocol/Activities.h"

#include "protocol/Fields.h"

namespace protocol {

// A macro sees only the names it is given, so a member or enumerator added in the header has to be
// added here too, in the same order.
FIELDS(M2C_LoadActivityAdd, Datas)
FIELDS(M2C_UpdateActivityAdd, UpdateDatas, RemoveDatas)
FIELDS(C2M_ActivityDialogRecordAdd, DialogType, SettingId)
NESTED_ENUM_MEMBERS(M2C_ActivityDialogRecordAdd, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen, TimeEnd)
FIELDS(M2C_ActivityDialogRecordAdd, Result, UpdateDatas)
FIELDS(M2C_LoadActivityDialogRecord, Datas)

}  // namespace protocol
