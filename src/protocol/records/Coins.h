#pragma once

#include "protocol/Message.h"

#include <map>

namespace protocol {

/// Points that the player bought at once. They may expire.
struct AccountChargeData : ProtocolBase {
    Guid Id;
    Guid AccountId;
    uint32_t BuyPoint = 0;
    DateTime BuyTime;
    DateTime EndTime;  // not set: never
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

    /// Takes up to `cost` points from one purchase, lowers `cost` by them and gives the points that remain in it. A cost of 0 only
    /// counts. The purchase's used points are added to `usedChargePoint`, and a purchase that changed is put into `updates`.
    static uint32_t CalcChargePoint(const Ref<AccountChargeData>& data, DateTime utcNow, uint32_t& cost, Updates* updates,
                                    uint32_t& usedChargePoint);
    /// The same over all purchases in their order; later ones pay what earlier ones could not.
    static uint32_t CalcChargePoint(const Array<Ref<AccountChargeData>>& datas, DateTime utcNow, uint32_t costCharge, Updates* updates,
                                    uint32_t& usedChargePoint);
};

}  // namespace protocol
