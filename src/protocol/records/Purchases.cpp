#include "protocol/records/Purchases.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(IAPShopTimeOpenData, AccountId, IAPId, CastNum, StartTime)
FIELDS(QTMPaymentItem, sku_id, price, cnt)
FIELDS(QTMPaymentIapItem, productId, price, quantity)
FIELDS(IAPResult, Store, TransactionID, Payload)
FIELDS(MarivelPurchaseData, token, productId)
FIELDS(IAPShopData, AccountId, IAPId, RefreshAmount, RefreshTime)
FIELDS(ChargeRewardData, ChargeDays, LastChargeTime, GetRewardDays)
FIELDS(VIPData, AccountId, IAPId, UpdateTime, StartTime, StackCount)
FIELDS(CumulativeStoredListData, AccountId, CumulativeStoredId, SettingId)
FIELDS(CumulativeStoredData, AccountId, CumulativeStoredId, CumulativeAmount, RewardLists)

bool ChargeRewardData::CanCharge(DateTime nowTime, int32_t timeZone) const {
    auto dayOf = [&](DateTime time) { return (time.Ticks + timeZone * TimeSpan::TicksPerHour) / TimeSpan::TicksPerDay; };
    return LastChargeTime == DateTime() || dayOf(nowTime) != dayOf(LastChargeTime);
}

}  // namespace protocol
