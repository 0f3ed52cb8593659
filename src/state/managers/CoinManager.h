/*
 * Answers what the player owns and can afford. Money and free points come from the stored coin
 * record, bought points from another manager through ChargePoint, and CoinProcess decides on
 * payments.
 */
#pragma once

#include "engine/Event.h"
#include "protocol/records/Coins.h"
#include "rules/account/CoinProcess.h"
#include "state/LoginManager.h"

namespace game {

/// The player's money and points.
class CoinManager final : public LoginManager<CoinManager> {
public:
    // Static, so handlers can subscribe without getting the manager first.
    static inline Event<> UpdateCoinAction;

    void LoadData(const Ref<CoinData>& coinData);
    void UpdateData(const Ref<CoinData>& coinData);

    uint32_t Money() const { return _coinData ? _coinData->Money : 0; }
    uint32_t FreePoint() const { return _coinData ? _coinData->FreePoint : 0; }
    /// The points that were bought.
    uint32_t ChargePoint() const;
    // Counts as 0 free points, plus any bought ones, until a record has arrived.
    uint32_t Point() const { return FreePoint() + ChargePoint(); }

    bool MoneyIsEnough(uint32_t needMoney) const { return CoinProcess::MoneyIsEnough(Money(), needMoney); }
    PointPayment CheckCostTotalPoint(uint32_t costPoint) const {
        // Bought points go before free ones; both have the same type, so the compiler would not
        // notice a swap.
        return CoinProcess::CheckCostTotalPoint(costPoint, ChargePoint(), FreePoint());
    }

private:
    Ref<CoinData> _coinData;
};

}  // namespace game
