#pragma once

#include "protocol/Message.h"

namespace protocol {

/// The player's votes for one target.
struct VoteData : ProtocolBase {
    Guid AccountId;
    uint32_t VoteSetId = 0;
    uint32_t VoteTargetId = 0;
    uint32_t Num = 0;
    DateTime NumTime;
    bool Favor = false;
    bool Guess = false;
    uint32_t OriginalNum = 0;  // without the votes that points added
    MESSAGE(VoteData)
};

enum class VoteRankingTimeType : int32_t { MiddleTime = 1, FinalTime };
ENUM(VoteRankingTimeType)

struct VoteRankingData : ProtocolBase {
    uint32_t VoteSetId = 0;
    uint32_t VoteTargetId = 0;
    VoteRankingTimeType TimeType {};
    int32_t Ranking = 0;
    int64_t TotalNum = 0;
    MESSAGE(VoteRankingData)
};

struct VoteRankingPlayerData : ProtocolBase {
    uint32_t VoteTargetId = 0;
    Guid AccountId;
    int32_t Ranking = 0;
    int64_t Num = 0;
    Text Name;
    int32_t Lv = 0;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t DesignationId = 0;
    int64_t Power = 0;
    MESSAGE(VoteRankingPlayerData)
};

}  // namespace protocol
