/*
 * Names the fields and result members of the return-call messages for the macros of
 * protocol/Fields.h. Every message of the header has its own list, and every nested ResultType has
 * one too. The order is that of the declarations, which the server shares, so neither side can
 * reorder a list alone.
 */
#include "protocol/NewReturnCalls.h"

#include "protocol/Fields.h"

namespace protocol {

// The enumerations start with SystemError and have Success at 1, unlike those of monthly
// activities, quests and purchases, where Success is 0. They agree from DataError at 2 to TimeEnd
// at 4, except for M2C_NewReturnCallFindPlayer: its CD takes 2 and pushes DataError to 3, NotOpen
// to 4 and TimeEnd to 5. Field names that begin with a small letter, such as client and
// playerInfo, are the real member names and must match them.
FIELDS(C2M_LoadNewReturnCall, ActivityId)
NESTED_ENUM_MEMBERS(M2C_LoadNewReturnCall, ResultType, SystemError, Success, DataError, NotOpen, TimeEnd, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_LoadNewReturnCall, Result, client)
FIELDS(C2M_CreateNewReturnCallLink, ActivityId, TargetInviteId)
NESTED_ENUM_MEMBERS(M2C_CreateNewReturnCallLink, ResultType, SystemError, Success, DataError, NotOpen, TimeEnd, SelfError, NotReturnOrNew,
                    MaxLink, AlreadyCreate, AlreadyLink, NoLinkTarget, TargetMaxBeLink, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_CreateNewReturnCallLink, Result, client, playerInfo)
FIELDS(C2M_ConfirmNewReturnCallLink, ActivityId, TargetAccountId)
NESTED_ENUM_MEMBERS(M2C_ConfirmNewReturnCallLink, ResultType, SystemError, Success, DataError, NotOpen, TimeEnd, NoLink, AlreadyLink,
                    MaxBeLink, TargetMaxLink, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_ConfirmNewReturnCallLink, Result, client)
FIELDS(C2M_RejectNewReturnCallLink, ActivityId, TargetAccountId)
NESTED_ENUM_MEMBERS(M2C_RejectNewReturnCallLink, ResultType, SystemError, Success, DataError, NotOpen, TimeEnd, NoLink, AlreadyLink,
                    Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_RejectNewReturnCallLink, Result, client)
FIELDS(C2M_NewReturnCallFindPlayer, ActivityId, TargetInviteId)
NESTED_ENUM_MEMBERS(M2C_NewReturnCallFindPlayer, ResultType, SystemError, Success, CD, DataError, NotOpen, TimeEnd, SelfError,
                    NotReturnOrNew, MaxLink, NoLinkTarget, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_NewReturnCallFindPlayer, Result, playerInfos)
FIELDS(C2M_HelpNewReturnCallLink, ActivityId, TargetAccountId)
NESTED_ENUM_MEMBERS(M2C_HelpNewReturnCallLink, ResultType, SystemError, Success, DataError, NotOpen, TimeEnd, NoLink, AlreadyHelp,
                    Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_HelpNewReturnCallLink, Result, client, getResults)
FIELDS(C2M_LoadNewReturnCallHelp, ActivityId)
FIELDS(M2C_LoadNewReturnCallHelp, Hint)

}  // namespace protocol
