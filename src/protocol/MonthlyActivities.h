/*
 * Carries the traffic of monthly activities: three requests that buy levels, take the bonus for
 * finished quests and take rewards, each tied to its reply by the M2CBack base, and one message
 * that loads the activities. Each reply pairs a Result with the records that changed, so the
 * client can update what it holds without loading everything again. The replies about a single
 * activity send one MonthlyActivityClient, the quest bonus sends an array of them.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Coins.h"
#include "protocol/records/DrawCards.h"
#include "protocol/records/MonthlyActivities.h"
#include "protocol/records/Quests.h"
#include "protocol/records/Rewards.h"
#include "protocol/records/Shops.h"

namespace protocol {

/// Buys all levels up to `Level`.
struct C2M_BuyMonthlyActivityLevel : M2CBack<struct M2C_BuyMonthlyActivityLevel> {
    uint32_t SettingId = 0;
    // A target, not a count: for a player at level 5, the value 8 asks for levels 6, 7 and 8.
    uint32_t Level = 0;
    MESSAGE(C2M_BuyMonthlyActivityLevel, M2CBack)
};

struct M2C_BuyMonthlyActivityLevel : ProtocolBase {
    // The values are implicit and count from 0, so a member put in the middle shifts all later
    // ones. New members also go into the list in MonthlyActivities.cpp.
    enum class ResultType : uint8_t {
        Success,
        NoData,
        AlreadyEnd,
        CurrentNoOpen,
        ErrorLevel,
        NoTargetLevel,
        NoShopOpen,
        ShopCoinTypeNoSame,
        NoEnoughPoint,
        NoEnoughChargePoint,
        NoEnoughMoney,
        NoEnoughBuyItems,
        ShopCoinTypeError,
        SystemError,
        Load_Db_Fail,
        Account_Not_Find,
    };

    // Value-initialised to 0, which is Success here; a reply whose Result was never filled in
    // looks like a success.
    ResultType Result {};
    Ref<MonthlyActivityClient> UpdateMonthlyActivity;
    Array<Ref<ShopData>> UpdateShops = Empty;
    Ref<CoinData> UpdateCoin;
    // Qualified because the field shares the name of its type.
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Ref<UpdateQuestData> UpdateQuest;
    Array<Ref<AccountChargeData>> UpdateCharges;
    MESSAGE(M2C_BuyMonthlyActivityLevel)
};
// Stands after the struct, at namespace scope, because the nested enumeration can be named from
// outside only once the struct is complete.
ENUM(M2C_BuyMonthlyActivityLevel::ResultType)

/// Takes the bonus for periods whose quests are all done.
struct C2M_GetMonthlyActivityQuestAllFin : M2CBack<struct M2C_GetMonthlyActivityQuestAllFin> {
    // One request can name several periods, but the reply has a single Result for all of them.
    Array<Ref<GetMonthlyActivityQuestAllFinIndex>> QuestIndexs;
    MESSAGE(C2M_GetMonthlyActivityQuestAllFin, M2CBack)
};

struct M2C_GetMonthlyActivityQuestAllFin : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError, NoQuistXml, NoActivityXml, NotAllFin, IsGet };

    ResultType Result {};
    Array<Ref<MonthlyActivityClient>> UpdateMonthlyActivities;
    Array<Ref<MonthlyActivityGet>> MonthlyActivityGets;
    MESSAGE(M2C_GetMonthlyActivityQuestAllFin)
};
ENUM(M2C_GetMonthlyActivityQuestAllFin::ResultType)

/// Takes every reward that is due.
struct C2M_GetMonthlyActivityReward : M2CBack<struct M2C_GetMonthlyActivityReward> {
    // The struct named in the base clause is declared there and defined below; M2CBack holds no
    // object of it, so an incomplete type is enough.
    uint32_t SettingId = 0;
    bool OnlyGetLoopReward = false;  // the one that repeats after the last level
    MESSAGE(C2M_GetMonthlyActivityReward, M2CBack)
};

struct M2C_GetMonthlyActivityReward : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        NoData,
        AlreadyEnd,
        CurrentNoOpen,
        NoRewardData,
        NoReward,
        SystemError,
        Load_Db_Fail,
        Account_Not_Find,
    };

    ResultType Result {};
    Ref<MonthlyActivityClient> UpdateMonthlyActivity;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    bool hasElder = false;
    bool hasHigher = false;
    bool hasTotal = false;
    // Results are split into three lists, with draw results in a fourth, so code that shows
    // everything gained has to read them all.
    Array<Ref<ShowGetResult>> BaseResults;
    Array<Ref<ShowGetResult>> ElderResults;
    Array<Ref<ShowGetResult>> HigherResults;
    Array<Ref<DrawCardResultData>> DrawCardResultDatas;
    // Has the name and type of the flag in the request, while GetLoop exists only in the reply.
    bool OnlyGetLoopReward = false;
    bool GetLoop = false;
    MESSAGE(M2C_GetMonthlyActivityReward)
};
ENUM(M2C_GetMonthlyActivityReward::ResultType)

struct M2C_LoadMonthlyActivity : ProtocolBase {
    // The only message here without a Result, so it has no way to report a failure.
    Array<Ref<MonthlyActivityClient>> Datas;
    MESSAGE(M2C_LoadMonthlyActivity)
};

}  // namespace protocol
