#pragma once

#include "protocol/Message.h"

#include <map>

namespace protocol {

/// One purchase of points.
struct AccountChargeData : ProtocolBase {
    Guid Id;
    Guid AccountId;
    uint32_t BuyPoint = 0;
    DateTime BuyTime;
    DateTime EndTime;  // not set if the points never expire
    uint32_t UsedPoint = 0;
    MESSAGE(AccountChargeData)
};

/// Money and free points.
struct CoinData : ProtocolBase {
    Guid UniqueId;
    uint32_t Money = 0;
    uint32_t FreePoint = 0;
    uint32_t FreePointSpend = 0;
    MESSAGE(CoinData)
};

struct AccountChargeExtensions {
    using Updates = std::map<Guid, Ref<AccountChargeData>>;

    /// Pays up to `cost` points from one purchase, lowers `cost` by them, and returns the points that are left. With a cost of 0 it only
    /// counts. Adds the purchase's used points to `usedChargePoint`, and a changed purchase to `updates`, which may be null.
    static uint32_t CalcChargePoint(const Ref<AccountChargeData>& data, DateTime utcNow, uint32_t& cost, Updates* updates,
                                    uint32_t& usedChargePoint);
    /// Pays `costCharge` from all purchases in their order, and returns the points that are left. `usedChargePoint` starts from 0.
    static uint32_t CalcChargePoint(const Array<Ref<AccountChargeData>>& datas, DateTime utcNow, uint32_t costCharge, Updates* updates,
                                    uint32_t& usedChargePoint);
};

}  // namespace protocol
