#include "protocol/records/Beforehand.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(BeforehandDrawData, AccountName, DayDrawCount, TwitterUse, SelectHeroId, BoxHeroId)
ENUM_MEMBERS(BeforehandResultType, None, Load_Db_Fail, DataError, RejectServerNotOpen, RejectProtocolMismatch, RejectSystemError,
             RejectEmptyAcc, RejectTokenError, SelectError, TwitterUseError, TargetBeforehandError, MakeBeforeHandHeroError, DayLimitError,
             NoBeforehandData)

}  // namespace protocol
