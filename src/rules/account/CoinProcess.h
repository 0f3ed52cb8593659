#pragma once

#include <algorithm>
#include <cstdint>

namespace game {

/// The points of both kinds after a payment. If they don't suffice, they stay as they were.
struct PointPayment {
    bool IsEnough = false;
    uint32_t RemainChargePoint = 0, RemainFreePoint = 0;

    bool operator==(const PointPayment&) const = default;
};

/// Whether the player can pay. Points are bought or given; prices in points take either kind.
struct CoinProcess {
    static constexpr bool MoneyIsEnough(uint32_t money, uint32_t needMoney) { return money >= needMoney; }
    static constexpr bool PointIsEnough(uint32_t chargePoint, uint32_t freePoint, uint32_t needPoint) {
        return chargePoint + freePoint >= needPoint;
    }
    static constexpr bool ChargePointIsEnough(uint32_t chargePoint, uint32_t needPont) { return chargePoint >= needPont; }

    /// Takes the free points first.
    static constexpr PointPayment CheckCostTotalPoint(uint32_t costPoint, uint32_t nowChargePoint, uint32_t nowFreePoint) {
        if (!PointIsEnough(nowChargePoint, nowFreePoint, costPoint)) return {false, nowChargePoint, nowFreePoint};
        const uint32_t free = std::min(costPoint, nowFreePoint);
        return {true, nowChargePoint - (costPoint - free), nowFreePoint - free};
    }
};

}  // namespace game
