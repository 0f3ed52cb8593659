/*
 * Defines the messages for voting: marking favourites, casting votes, and reading the rankings of
 * targets and of voters. A request names its reply as the argument of M2CBack, and that reply
 * carries a Result next to the data that changed or was asked for. M2C_LoadVote stands apart: no
 * request here names it, and it has no Result.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Coins.h"
#include "protocol/records/Rewards.h"
#include "protocol/records/Votes.h"

namespace protocol {

struct M2C_LoadVote : ProtocolBase {
    Array<Ref<VoteData>> Datas = Empty;
    MESSAGE(M2C_LoadVote)
};

/// Marks a target as a favourite, or no longer.
struct C2M_VoteFavor : M2CBack<struct M2C_VoteFavor> {
    uint32_t VoteSetId = 0;
    uint32_t VoteTargetId = 0;
    bool Favor = false;
    MESSAGE(C2M_VoteFavor, M2CBack)
};

// The request above already declares this type through the struct keyword in its base, which is
// why the reply can be defined after it.
struct M2C_VoteFavor : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError, SystemError, NotOpen, NoXml };

    // Value-initialized to 0, which is Success, so a handler that fails has to set another value.
    ResultType Result {};
    Array<Ref<VoteData>> VoteDatas;
    MESSAGE(M2C_VoteFavor)
};
// Stands after the struct because a nested enum can be named from outside only once its struct is
// complete.
ENUM(M2C_VoteFavor::ResultType)

/// Loads a page of the players who voted for a target.
struct C2M_VoteLoadPlayerRanking : M2CBack<struct M2C_VoteLoadPlayerRanking> {
    // A constant of the type, not of a message: it is absent from the field list, so a request
    // carries LoadRank but no page size.
    static constexpr int32_t RankPlayerTake = 20;

    uint32_t VoteTargetId = 0;
    int32_t LoadRank = 0;  // the index of the last row that is loaded; 0 for the first page
    MESSAGE(C2M_VoteLoadPlayerRanking, M2CBack)
};

struct M2C_VoteLoadPlayerRanking : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError, NotOpen, NoXml };

    ResultType Result {};
    uint32_t TargetId = 0;
    Ref<VoteRankingPlayerData> SelfData;
    Array<Ref<VoteRankingPlayerData>> RankingDatas;
    bool LoadEnd = false;  // there is no further page
    MESSAGE(M2C_VoteLoadPlayerRanking)
};
ENUM(M2C_VoteLoadPlayerRanking::ResultType)

struct C2M_VoteLoadRanking : M2CBack<struct M2C_VoteLoadRanking> {
    VoteRankingTimeType TimeType {};
    uint32_t VoteSetId = 0;
    MESSAGE(C2M_VoteLoadRanking, M2CBack)
};

struct M2C_VoteLoadRanking : ProtocolBase {
    // The numbers are specific to each reply and must not be cast across: without DataError and
    // SystemError, NotOpen is 3 here, while it is 4 in M2C_VoteLoadPlayerRanking and 5 in
    // M2C_VoteFavor.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, NotOpen, NoXml };

    ResultType Result {};
    Array<Ref<VoteRankingData>> RankingDatas = Empty;
    MESSAGE(M2C_VoteLoadRanking)
};
ENUM(M2C_VoteLoadRanking::ResultType)

struct C2M_VoteTarget : M2CBack<struct M2C_VoteTarget> {
    uint32_t VoteSetId = 0;
    uint32_t VoteTargetId = 0;
    uint32_t Num = 0;
    bool IsVoteAddUsePoint = false;  // also pays points, for more votes
    MESSAGE(C2M_VoteTarget, M2CBack)
};

struct M2C_VoteTarget : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        SystemError,
        NotOpen,
        NoXml,
        Amount_Not_Enough,
        NoEnoughPoint,
    };

    ResultType Result {};
    Array<Ref<VoteData>> VoteDatas;
    Ref<CoinData> UpdateCoin;
    // The type is qualified because the member has the same name, which would otherwise change its
    // meaning inside the struct.
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<AccountChargeData>> UpdateCharges;
    MESSAGE(M2C_VoteTarget)
};
ENUM(M2C_VoteTarget::ResultType)

}  // namespace protocol
