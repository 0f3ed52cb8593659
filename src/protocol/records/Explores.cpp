#include "protocol/records/Explores.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(ExploreShowAddProficiencyResult, HeroId, SkillId, AddValue)
FIELDS(ExploreShowResult, BigSuccess, ShowResult, ShowAddProficiencyResult)
FIELDS(ExploreGoData, ExploreId, HeroIds)
FIELDS(ExploreData, AccountId, ExploreId, HeroIds, StartTime, ReservationsAmount)
ENUM_MEMBERS(ExploreProtocolResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, ExploreXmlNull, NotOpenOrClose, CondNotAchieved,
             DataIsRning, HeroNotExist, HeroInOtherExplore, DataNull, DataNotRuning, DataNotEnd, No_Guild, No_War_Xml, War_Not_Open,
             No_War_Boss, No_War_Explore, War_Boss_Alive, System_Error, No_Item_Xml, Item_Not_ExploreSkip, ItemAmountNotEnough,
             OverMaxReservationsAmount)

}  // namespace protocol
