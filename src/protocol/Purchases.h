#pragma once

#include "protocol/DrawCards.h"
#include "protocol/Message.h"
#include "protocol/records/Coins.h"
#include "protocol/records/DrawCards.h"
#include "protocol/records/Gifts.h"
#include "protocol/records/MonthlyActivities.h"
#include "protocol/records/Purchases.h"
#include "protocol/records/Rewards.h"
#include "protocol/records/Stamina.h"

namespace protocol {

/// Asks whether a purchase is allowed now, before the store is opened.
struct C2M_CheckIAPShop : M2CBack<struct M2C_CheckIAPShop> {
    uint32_t IAPId = 0;
    MESSAGE(C2M_CheckIAPShop, M2CBack)
};

struct M2C_CheckIAPShop : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        LoginCheckKeyError,
        HaveProcessIAP,
        IAPXmlError,
        OverLimit,
        NoOpenShop,
        ShopTabCondNotAchieved,
        OpenCondNotFin,
        OverCanBuyLimitTime,
        IsBuyExpire,
        NotAvailableBuyExpireTime,
        DrawXmlNull,
        DrawSetIdError,
        DrawXmlNotOpen,
        DrawTreasureNull,
        DrawExtraItemNull,
        DrawGuaranteeTreasureNull,
        DrawGuaranteeTreasureIsItem,
        GroupLimit,
    };

    ResultType Result {};
    uint32_t IAPId = 0;
    MESSAGE(M2C_CheckIAPShop)
};
ENUM(M2C_CheckIAPShop::ResultType)

/// Registers a payment of the web publisher.
struct C2M_CreateQTMPayment : M2CBack<struct M2C_CreateQTMPayment> {
    Text payment_id;
    Ref<QTMPaymentItem> item;
    MESSAGE(C2M_CreateQTMPayment, M2CBack)
};

struct M2C_CreateQTMPayment : ProtocolBase {
    Text payment_id;
    bool success = false;
    MESSAGE(M2C_CreateQTMPayment)
};

/// Sent when a payment of the web publisher is complete. The client then sends `C2M_ReceiveQTMPayment`.
struct M2C_CheckIap : ProtocolBase {
    MESSAGE(M2C_CheckIap)
};

/// Completes a purchase whose price is 0.
struct C2M_IAPFree : M2CBack<struct M2C_IAPResult> {
    uint32_t IAPId = 0;
    Text PayCheckId;  // never set by the client
    MESSAGE(C2M_IAPFree, M2CBack)
};

/// Completes payments of the web publisher that the server has not applied yet.
struct C2M_ReceiveQTMPayment : M2CBack<struct M2C_IAPResult> {
    MESSAGE(C2M_ReceiveQTMPayment, M2CBack)
};

/// Completes a purchase by the receipt of a store.
struct C2M_IAPResult : M2CBack<struct M2C_IAPResult> {
    Text Receipt;  // JSON: an `IAPResult`
    MESSAGE(C2M_IAPResult, M2CBack)
};

/// Answers every way to complete a purchase.
struct M2C_IAPResult : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        CheckNoData,
        SavePaymentError,
        SaveDBFail,
        Load_Db_Fail,
        Account_Not_Find,
        TransactionIdRepeat,
        TestModeClose,
        UnknownPlatform,
        ReceiptConvertError,
        IAPXmlError,
        IAPDataCheckError,
        GiftPackageTreasureError,
        VerifyFail,
        VerifyFailCanRetry,
        ChargePointFail,
        UnknownProduct,
        OrderInfoError,
        GiveItem_ItemError,
        DrawXmlNull,
        DrawSetIdError,
        DrawTreasureNull,
        DrawExtraItemNull,
        PointNotEnough,
    };

    M2C_CheckIAPShop::ResultType CheckResult {};
    ResultType Result {};
    Text TransactionId;
    uint32_t IAPId = 0;
    Array<Ref<CumulativeStoredData>> UpdateCumulativeStoreds;
    Ref<IAPShopData> UpdateIAPShop;
    Ref<VIPData> UpdateVIP;
    Array<Ref<GiftBoxData>> UpdateGiftBoxs = Empty;
    Ref<ChargeRewardData> UpdateChargeRewardData;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Ref<FatigueData> UpdateFatigueData;
    Array<Ref<AccountChargeData>> UpdateCharges;
    Array<Ref<MonthlyActivityClient>> UpdateMonthlyActivitys;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    Ref<M2C_DrawCard> RecvDrawCard;  // for a purchase that includes draws
    MESSAGE(M2C_IAPResult)
};
ENUM(M2C_IAPResult::ResultType)

struct M2C_LoadIAPShop : ProtocolBase {
    Array<Ref<IAPShopData>> Datas = Empty;
    Array<Ref<IAPShopTimeOpenData>> OpenTimeDatas = Empty;
    Ref<protocol::ChargeRewardData> ChargeRewardData;
    MESSAGE(M2C_LoadIAPShop)
};

/// Asks the server to bring the subscriptions up to date. The home screen sends it once a day while one has run out.
struct C2M_CrossDayRefreshVIP : M2CBack<struct M2C_CrossDayRefreshVIP> {
    MESSAGE(C2M_CrossDayRefreshVIP, M2CBack)
};

struct M2C_CrossDayRefreshVIP : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find };

    ResultType Result {};
    Array<Ref<VIPData>> UpdateVIPs = Empty;
    Array<Ref<GiftBoxData>> UpdateGiftBoxs = Empty;
    MESSAGE(M2C_CrossDayRefreshVIP)
};
ENUM(M2C_CrossDayRefreshVIP::ResultType)

struct M2C_LoadVIP : ProtocolBase {
    Array<Ref<VIPData>> Datas = Empty;
    MESSAGE(M2C_LoadVIP)
};

/// Takes a reward for the amount spent.
struct C2M_CumulativeStoredGet : M2CBack<struct M2C_CumulativeStoredGet> {
    uint32_t CumulativeStoredId = 0;
    uint32_t RewardListId = 0;
    MESSAGE(C2M_CumulativeStoredGet, M2CBack)
};

struct M2C_CumulativeStoredGet : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoXml,
        NotOpen,
        TimeEnd,
        NoRewardXml,
        NoRewardData,
        NoRequiredToGet,
        IsGet,
    };

    ResultType Result {};
    Ref<CumulativeStoredData> UpdateCumulativeStoredReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<DrawCardResultData>> DrawResults = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_CumulativeStoredGet)
};
ENUM(M2C_CumulativeStoredGet::ResultType)

struct M2C_LoadCumulativeStored : ProtocolBase {
    Array<Ref<CumulativeStoredData>> Datas;
    MESSAGE(M2C_LoadCumulativeStored)
};

}  // namespace protocol
