#include "protocol/records/Residents.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(ResidentData, AccountId, ResidentId, HeroIds, StartTime, HeroInTime)
FIELDS(ResidentHeroResult, HeroXid, AddExp, AddFavorability, BonusAdd, OldLv, OldFavorabilityLv)
FIELDS(ResidentShowResult, ResidentId, ProcessCount, ShowHeroResult)
FIELDS(ResidentGoData, ResidentId, HeroIds)
ENUM_MEMBERS(ResidentProtocolResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, ResidentXmlNull, StageNotClear, PlayerLvNot,
             NeedMoneyOpen, NoEnoughMoney, HoroAmountOver, HeroLvNot, HeroFavorabilityNot, HeroRankNot, HeroNotExist, HeroInOtherResident,
             DataNull, DataNotRuning, DataNotEnd)

}  // namespace protocol
