#pragma once

#include "protocol/Message.h"

namespace protocol {

/// A product that is offered to the player for some time.
struct IAPShopTimeOpenData : ProtocolBase {
    Guid AccountId;
    uint32_t IAPId = 0;
    uint32_t CastNum = 0;
    DateTime StartTime;
    MESSAGE(IAPShopTimeOpenData)
};

/// An item of the web publisher's payments.
struct QTMPaymentItem : ProtocolBase {
    Text sku_id;
    uint32_t price = 0;
    uint32_t cnt = 0;
    MESSAGE(QTMPaymentItem)
};

struct QTMPaymentIapItem : ProtocolBase {
    Text productId;
    Text price;
    int32_t quantity = 0;
    MESSAGE(QTMPaymentIapItem)
};

struct MarivelConsts {
    static constexpr uint32_t PointMutiple = 10;
};

/// The content of a store's receipt, as JSON.
struct IAPResult {
    Text Store = "";
    Text TransactionID = "";
    Text Payload = "";  // JSON of the store; on Android a `MarivelPurchaseData`
    RECORD(IAPResult)
};

struct MarivelPurchaseData {
    Text token = "";
    Text productId = "";
    RECORD(MarivelPurchaseData)
};

/// How often a product was bought since its limit was reset.
struct IAPShopData : ProtocolBase {
    Guid AccountId;
    uint32_t IAPId = 0;
    uint32_t RefreshAmount = 0;
    DateTime RefreshTime;  // of the last purchase
    MESSAGE(IAPShopData)
};

/// The reward for days with a purchase.
struct ChargeRewardData : ProtocolBase {
    uint32_t ChargeDays = 0;
    DateTime LastChargeTime;
    uint32_t GetRewardDays = 0;  // days whose reward was taken

    bool CanGetReward() const { return ChargeDays != GetRewardDays; }
    uint32_t ShowDay() const { return GetRewardDays + 1; }
    /// True when no purchase has counted yet on the day of `nowTime`. `timeZone` is the game's offset from UTC in hours.
    bool CanCharge(DateTime nowTime, int32_t timeZone) const;

    MESSAGE(ChargeRewardData)
};

/// A subscription.
struct VIPData : ProtocolBase {
    Guid AccountId;
    uint32_t IAPId = 0;
    DateTime UpdateTime;
    DateTime StartTime;
    int32_t StackCount = 0;  // renewals without a gap; 0 after the first purchase
    MESSAGE(VIPData)
};

/// A reward for the amount spent that the player has taken.
struct CumulativeStoredListData : ProtocolBase {
    Guid AccountId;
    uint32_t CumulativeStoredId = 0;
    uint32_t SettingId = 0;
    MESSAGE(CumulativeStoredListData)
};

/// The amount spent during an event that rewards it.
struct CumulativeStoredData : ProtocolBase {
    Guid AccountId;
    uint32_t CumulativeStoredId = 0;
    uint32_t CumulativeAmount = 0;
    Array<Ref<CumulativeStoredListData>> RewardLists = Empty;
    MESSAGE(CumulativeStoredData)
};

}  // namespace protocol
