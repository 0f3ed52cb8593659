#include "protocol/records/Stages.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(StageData, AccountId, StageId, Star, WinTimes, DailyTimes, DailyUpdateTime, UpdateTime)
FIELDS(StageAreaData, AccountId, StageAreaId, DailyTimes, DailyUpdateTime, DailyBuyTimes, DailyBuyUpdateTime)
FIELDS(WeekAreaSkip, StageArea, Times)

}  // namespace protocol
