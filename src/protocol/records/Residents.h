#pragma once

#include "protocol/Message.h"

namespace protocol {

/// The heroes in one room, who gain experience and favourability.
struct ResidentData : ProtocolBase {
    Guid AccountId;
    uint32_t ResidentId = 0;
    Array<Guid> HeroIds;
    DateTime StartTime;   // up to when the gains were taken; not set for an empty room
    DateTime HeroInTime;  // when the heroes moved in
    MESSAGE(ResidentData)
};

struct ResidentHeroResult : ProtocolBase {
    uint32_t HeroXid = 0;  // the hero's row
    int64_t AddExp = 0;
    int64_t AddFavorability = 0;
    bool BonusAdd = false;
    int32_t OldLv = 0;
    int32_t OldFavorabilityLv = 0;
    MESSAGE(ResidentHeroResult)
};

struct ResidentShowResult : ProtocolBase {
    uint32_t ResidentId = 0;
    int64_t ProcessCount = 0;
    Array<Ref<ResidentHeroResult>> ShowHeroResult = Empty;
    MESSAGE(ResidentShowResult)
};

struct ResidentGoData : ProtocolBase {
    uint32_t ResidentId = 0;
    Array<Guid> HeroIds;
    MESSAGE(ResidentGoData)
};

enum class ResidentProtocolResultType : uint8_t {
    Success,
    Load_Db_Fail,
    Account_Not_Find,
    DataError,
    ResidentXmlNull,
    StageNotClear,
    PlayerLvNot,
    NeedMoneyOpen,
    NoEnoughMoney,
    HoroAmountOver,
    HeroLvNot,
    HeroFavorabilityNot,
    HeroRankNot,
    HeroNotExist,
    HeroInOtherResident,
    DataNull,
    DataNotRuning,
    DataNotEnd,
};
ENUM(ResidentProtocolResultType)

}  // namespace protocol
