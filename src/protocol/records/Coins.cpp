#include "protocol/records/Coins.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(AccountChargeData, Id, AccountId, BuyPoint, BuyTime, EndTime, UsedPoint)
FIELDS(CoinData, UniqueId, Money, FreePoint, FreePointSpend)

uint32_t AccountChargeExtensions::CalcChargePoint(const Ref<AccountChargeData>& data, DateTime utcNow, uint32_t& cost, Updates* updates,
                                                  uint32_t& usedChargePoint) {
    if (!data) return 0;
    usedChargePoint += data->UsedPoint;
    bool isExpired = data->EndTime > DateTime() && data->EndTime < utcNow;
    if (data->UsedPoint >= data->BuyPoint || isExpired) return 0;
    uint32_t remain = data->BuyPoint - data->UsedPoint;
    if (cost == 0) return remain;
    uint32_t spent = std::min(cost, remain);
    data->UsedPoint += spent;
    usedChargePoint += spent;
    cost -= spent;
    if (updates) (*updates)[data->Id] = data;
    return remain - spent;
}

uint32_t AccountChargeExtensions::CalcChargePoint(const Array<Ref<AccountChargeData>>& datas, DateTime utcNow, uint32_t costCharge,
                                                  Updates* updates, uint32_t& usedChargePoint) {
    usedChargePoint = 0;
    uint32_t remain = 0;
    for (const auto& data : datas) remain += CalcChargePoint(data, utcNow, costCharge, updates, usedChargePoint);
    return remain;
}

}  // namespace protocol
