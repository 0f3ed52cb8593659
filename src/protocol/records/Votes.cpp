#include "protocol/records/Votes.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(VoteData, AccountId, VoteSetId, VoteTargetId, Num, NumTime, Favor, Guess, OriginalNum)
ENUM_MEMBERS(VoteRankingTimeType, MiddleTime, FinalTime)
FIELDS(VoteRankingData, VoteSetId, VoteTargetId, TimeType, Ranking, TotalNum)
FIELDS(VoteRankingPlayerData, VoteTargetId, AccountId, Ranking, Num, Name, Lv, MainHeroBookId, MainStickersId, DesignationId, Power)

}  // namespace protocol
