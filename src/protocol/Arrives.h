#pragma once

#include "protocol/Message.h"
#include "protocol/records/Arrives.h"
#include "protocol/records/Battles.h"
#include "protocol/records/Rewards.h"

namespace protocol {

/// Reads a chapter and takes its reward.
struct C2M_ArriveStory : M2CBack<struct M2C_ArriveStory> {
    uint32_t ArriveId = 0;
    uint32_t SerialNo = 0;
    MESSAGE(C2M_ArriveStory, M2CBack)
};

struct M2C_ArriveStory : ProtocolBase {
    enum class ResultType : uint8_t {
        NoArrive,
        Success,
        NoStory,
        AlreadyGet,
        PreStage,
        PreQuest,
        PreBoss,
        NotMatchSerialNo,
        SystemError,
        Load_Db_Fail,
        Account_Not_Find,
    };

    uint32_t ArriveId = 0;
    uint32_t SerialNo = 0;
    ResultType result {};
    Array<Ref<ArriveStroyData>> UpdateStories;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ArriveStory)
};
ENUM(M2C_ArriveStory::ResultType)

struct C2M_CreateArriveBossBattle : M2CBack<struct M2C_CreateArriveBossBattle> {
    uint32_t settingId = 0;
    MESSAGE(C2M_CreateArriveBossBattle, M2CBack)
};

struct M2C_CreateArriveBossBattle : ProtocolBase {
    enum class ResultType : uint8_t {
        No_Data,
        Success,
        No_Open,
        No_Pre,
        No_CostItem,
        No_Stage_Xml,
        Load_Db_Fail,
        Account_Not_Find,
        Team_Has_No_Hero,
    };

    ResultType Result {};
    Ref<ArriveBossData> bossData;
    Ref<CreateBattleData> battleData;
    Text otherHash;  // goes back to the server as it is
    MESSAGE(M2C_CreateArriveBossBattle)
};
ENUM(M2C_CreateArriveBossBattle::ResultType)

/// Completes an entry of the collection.
struct C2M_FinishArriveBook : M2CBack<struct M2C_FinishArriveBook> {
    uint32_t Id = 0;
    MESSAGE(C2M_FinishArriveBook, M2CBack)
};

struct M2C_FinishArriveBook : ProtocolBase {
    enum class ResultType : uint8_t { NoData, Success, NoOpen, AlreadyFinish, NoCollectHero, Load_Db_Fail, Account_Not_Find };

    ResultType result {};
    Array<Ref<ArriveBookData>> UpdateBooks;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_FinishArriveBook)
};
ENUM(M2C_FinishArriveBook::ResultType)

struct M2C_LoadArriveBook : ProtocolBase {
    Array<Ref<ArriveBookData>> Datas;
    MESSAGE(M2C_LoadArriveBook)
};

struct M2C_LoadArriveBoss : ProtocolBase {
    Array<Ref<ArriveBossData>> Datas;
    MESSAGE(M2C_LoadArriveBoss)
};

struct M2C_LoadArriveStory : ProtocolBase {
    Array<Ref<ArriveStroyData>> Datas;
    MESSAGE(M2C_LoadArriveStory)
};

/// Wins against the boss without fighting.
struct C2M_SkipArriveBoss : M2CBack<struct M2C_SkipArriveBoss> {
    uint32_t settingId = 0;
    uint32_t times = 0;
    MESSAGE(C2M_SkipArriveBoss, M2CBack)
};

struct M2C_SkipArriveBoss : ProtocolBase {
    enum class ResultType : uint8_t {
        No_Data,
        Success,
        No_Open,
        No_Pre,
        No_CostItem,
        CannotSkip,
        No_SkipNow,
        No_SkipItem,
        System_Error,
        No_Stage_Xml,
        Load_Db_Fail,
        Account_Not_Find,
    };

    ResultType result {};
    uint32_t times = 0;
    Ref<ArriveBossData> bossData;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_SkipArriveBoss)
};
ENUM(M2C_SkipArriveBoss::ResultType)

struct M2C_UpdateArriveBoss : ProtocolBase {
    Array<Ref<ArriveBossData>> Datas;
    MESSAGE(M2C_UpdateArriveBoss)
};

/// Ends a battle; `bossData`, `battleData` and `otherHash` come from `M2C_CreateArriveBossBattle`.
struct C2M_VerifyArriveBossBattle : M2CBack<struct M2C_VerifyArriveBossBattle> {
    bool IsWin = false;
    Array<Ref<BattleOrder>> Orders = Empty;
    Ref<ArriveBossData> bossData;
    Ref<CreateBattleData> battleData;
    Text otherHash;
    MESSAGE(C2M_VerifyArriveBossBattle, M2CBack)
};

struct M2C_VerifyArriveBossBattle : ProtocolBase {
    enum class ResultType : uint8_t {
        No_Data,
        Success,
        Verify_Failed,
        No_Open,
        No_Pre,
        No_CostItem,
        System_Error,
        No_Stage_Xml,
        Load_Db_Fail,
        Account_Not_Find,
    };

    ResultType result {};
    bool playerWin = false;
    Ref<ArriveBossData> bossData;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_VerifyArriveBossBattle)
};
ENUM(M2C_VerifyArriveBossBattle::ResultType)

}  // namespace protocol
