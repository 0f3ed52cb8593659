/*
 * Names the fields of the login gift records, and the results of their refresh across days, for
 * the macros of Fields.h.
 */
#include "protocol/records/LoginGifts.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(LoginGiftOpenData, GroupId, Title, IsCycle, StartTime, EndTime, PicId, Logo, Background, Comment)
FIELDS(LoginGiftData, AccountId, GroupId, LoginGiftTime, LoginGiftCount)
ENUM_MEMBERS(CrossDayRefreshLoginGiftResultType, Success, Load_Db_Fail, Account_Not_Find, NoOpenLoginGift, NoLoginGiftCanGet,
             LoginGiftXmlError)

}  // namespace protocol
