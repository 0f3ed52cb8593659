/*
 * Lists by name the fields and nested result enumerators of the session messages for the macros of
 * Fields.h; a message without data passes just its own name.
 */
#include "protocol/Login.h"

#include "protocol/Fields.h"

namespace protocol {

// M2C_CreateRole::ResultType starts with Success = 1, so a Result left at 0 matches none of its
// names, whereas 0 is Success in M2C_GetServerTime.
FIELDS(C2M_ClientLogin, ProtocolHash, Account, Token, LoginPwd, DeviceId, Platform, InviterId, ViewerId, ViewerSignature)
FIELDS(M2C_ClientLogin, Result, Data, ServerTime, ResultData)
FIELDS(C2M_ClientReconnect, ProtocolHash, AccountId, Account, DeviceId, Platform, LoginCheckKey, FullCheck)
FIELDS(M2C_ClientReconnect, Result, ResultData)
FIELDS(C2M_CreateRole, Name, Birthday_Month, Birthday_Day)
NESTED_ENUM_MEMBERS(M2C_CreateRole, ResultType, Success, Load_Db_Fail, Account_Not_Find, NameIsNull, BannedWord, NameLengthError,
                    BirthdayError)
FIELDS(M2C_CreateRole, Result, UpdateAccount, AccountExtension, UpdateGuide, UpdateHeros, UpdateTeam)
FIELDS(M2C_Disconnect, Reason)
FIELDS(C2M_GetServerTime)
NESTED_ENUM_MEMBERS(M2C_GetServerTime, ResultType, Success, DataError)
FIELDS(M2C_GetServerTime, ServerTime, Result)
FIELDS(M2C_ReloadXML)

}  // namespace protocol
