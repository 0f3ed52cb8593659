/*
 * Declares the purchase request with its reply, and the message that carries shop tabs and shops.
 * One request type covers both a single product and several: IsMutiBuy tells them apart by whether
 * ShopIds has entries. The reply has room for the various things a purchase can change, from
 * stamina and charges to stage areas, PVP data and drawn cards, next to one result code.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Coins.h"
#include "protocol/records/DrawCards.h"
#include "protocol/records/PVP.h"
#include "protocol/records/Rewards.h"
#include "protocol/records/Shops.h"
#include "protocol/records/Stages.h"
#include "protocol/records/Stamina.h"

namespace protocol {

/// Buys an amount of one product, or several products at once.
struct C2M_BuyShopProduct : M2CBack<struct M2C_BuyShopProduct> {
    Array<uint32_t> ShopIds;  // empty when only `ShopId` is bought
    uint32_t ShopId = 0;
    uint32_t BuyAmount = 0;
    uint32_t Parameter = 0;  // the tab or stage area that it is bought for

    // Only ShopIds counts: with ShopIds {101, 102} this is true whatever ShopId holds, and with no
    // entries it is false even if ShopId is 101.
    bool IsMutiBuy() const { return !ShopIds.IsEmpty(); }

    MESSAGE(C2M_BuyShopProduct, M2CBack)
};

struct M2C_BuyShopProduct : ProtocolBase {
    // Numbered by position: Success is 0, BuyZero 21 and NewReturnCall_NoEnoughCallPoint 29. New
    // values belong at the end, so that the others keep their numbers.
    enum class ResultType : uint8_t {
        Success,
        LoadDbFail,
        AccountNotFind,
        NoEnoughMoney,
        NoEnoughPoint,
        DataError,
        NoEnoughChargePoint,
        NoEnoughItem,
        NoBuyTimes,
        AmountMoreThanCanbuyAmount,
        NoOpenShop,
        ShopTabCondNotAchieved,
        ShopCondNotAchieved,
        APIsFull,
        StageAreaXmlError,
        StageAreaXmlBuyLimit,
        PVPPlayerNull,
        ShopTabXmlError,
        ShopTabXmlBuyLimit,
        ShopTabXmlNoRefresh,
        ShopXmlNull,
        BuyZero,
        RepeatMutiBuy,
        BPIsFull,
        NewReturnCall_DataError,
        NewReturnCall_NotOpen,
        NewReturnCall_TimeEnd,
        NewReturnCall_NoEnoughNewPoint,
        NewReturnCall_NoEnoughReturnPoint,
        NewReturnCall_NoEnoughCallPoint,
    };

    // Starts as Success, so a failure has to be set explicitly.
    ResultType Result {};
    Array<Ref<ShopTabData>> UpdateShopTabs = Empty;
    Array<Ref<ShopData>> UpdateShops = Empty;
    Ref<FatigueData> UpdateFatigue;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<AccountChargeData>> UpdateCharges;
    Array<Ref<StageAreaData>> UpdateStageAreas = Empty;
    Ref<protocol::PVPPlayerData> PVPPlayerData;
    Array<Ref<DrawCardResultData>> DrawResults = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    int32_t AddApAmount = 0;
    int32_t AddBpAmount = 0;
    MESSAGE(M2C_BuyShopProduct)
};
ENUM(M2C_BuyShopProduct::ResultType)

struct M2C_LoadShop : ProtocolBase {
    Array<Ref<ShopTabData>> DataTabs = Empty;
    Array<Ref<ShopData>> Datas = Empty;
    MESSAGE(M2C_LoadShop)
};

}  // namespace protocol
