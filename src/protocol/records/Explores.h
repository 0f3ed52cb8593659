#pragma once

#include "protocol/Message.h"
#include "protocol/records/Rewards.h"

namespace protocol {

/// Proficiency that a hero gained in a skill.
struct ExploreShowAddProficiencyResult : ProtocolBase {
    uint32_t HeroId = 0;
    uint32_t SkillId = 0;
    int64_t AddValue = 0;
    MESSAGE(ExploreShowAddProficiencyResult)
};

/// The result of an explore that ended.
struct ExploreShowResult : ProtocolBase {
    bool BigSuccess = false;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    Array<Ref<ExploreShowAddProficiencyResult>> ShowAddProficiencyResult = Empty;
    MESSAGE(ExploreShowResult)
};

struct ExploreGoData : ProtocolBase {
    uint32_t ExploreId = 0;
    Array<Guid> HeroIds;
    MESSAGE(ExploreGoData)
};

/// What explores and those of a guild war have in common, so that windows and rules take either.
struct IExploreData : ProtocolBase {
    Array<Guid> HeroIds;
    DateTime StartTime;              // not set while no explore runs
    int32_t ReservationsAmount = 0;  // runs that are booked and not collected

    // Only the records that extend it are sent.
    static const TypeInfo& StaticType() = delete;
};

struct ExploreData : IExploreData {
    Guid AccountId;
    uint32_t ExploreId = 0;
    MESSAGE(ExploreData)
};

/// Also of the explores in a guild war.
enum class ExploreProtocolResultType : uint8_t {
    Success,
    Load_Db_Fail,
    Account_Not_Find,
    DataError,
    ExploreXmlNull,
    NotOpenOrClose,
    CondNotAchieved,
    DataIsRning,
    HeroNotExist,
    HeroInOtherExplore,
    DataNull,
    DataNotRuning,
    DataNotEnd,
    No_Guild,
    No_War_Xml,
    War_Not_Open,
    No_War_Boss,
    No_War_Explore,
    War_Boss_Alive,
    System_Error,
    No_Item_Xml,
    Item_Not_ExploreSkip,
    ItemAmountNotEnough,
    OverMaxReservationsAmount,
};
ENUM(ExploreProtocolResultType)

}  // namespace protocol
