/*
 * Gives the field macros the member names of each vote message and the enumerator names of its
 * result enum. A request is followed by the names its reply can put in Result and then by the
 * reply's own fields, so both halves of an exchange stand together. A field or result added to the
 * header needs its name here too.
 */
#include "protocol/Votes.h"

#include "protocol/Fields.h"

namespace protocol {

// The lists follow the order in which the header declares the members.
FIELDS(M2C_LoadVote, Datas)
FIELDS(C2M_VoteFavor, VoteSetId, VoteTargetId, Favor)
NESTED_ENUM_MEMBERS(M2C_VoteFavor, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, SystemError, NotOpen, NoXml)
FIELDS(M2C_VoteFavor, Result, VoteDatas)
FIELDS(C2M_VoteLoadPlayerRanking, VoteTargetId, LoadRank)
NESTED_ENUM_MEMBERS(M2C_VoteLoadPlayerRanking, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NotOpen, NoXml)
FIELDS(M2C_VoteLoadPlayerRanking, Result, TargetId, SelfData, RankingDatas, LoadEnd)
FIELDS(C2M_VoteLoadRanking, TimeType, VoteSetId)
NESTED_ENUM_MEMBERS(M2C_VoteLoadRanking, ResultType, Success, Load_Db_Fail, Account_Not_Find, NotOpen, NoXml)
FIELDS(M2C_VoteLoadRanking, Result, RankingDatas)
FIELDS(C2M_VoteTarget, VoteSetId, VoteTargetId, Num, IsVoteAddUsePoint)
NESTED_ENUM_MEMBERS(M2C_VoteTarget, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, SystemError, NotOpen, NoXml,
                    Amount_Not_Enough, NoEnoughPoint)
FIELDS(M2C_VoteTarget, Result, VoteDatas, UpdateCoin, CreateItemUpdateData, UpdateCharges)

}  // namespace protocol
