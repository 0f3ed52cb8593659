#pragma once

#include "settings/Settings.h"

namespace game {

/// What it means when an offer has a limit of 0.
enum class ZeroLimit : uint8_t { AllowsNothing, AllowsAll };

/// How often an offer may be bought, in all or in each period. `Offer` is a row with `LimitType` and `LimitAmount`.
template <class Offer, ZeroLimit Zero>
struct BuyLimit {
    using LimitType = decltype(Offer::LimitType);

    /// The reset after which the stored count starts again.
    static constexpr Period LimitPeriod(const Offer& xml) {
        switch (xml.LimitType) {
            case LimitType::Day: return Period::Daily;
            case LimitType::Week: return Period::Weekly;
            case LimitType::Month: return Period::Monthly;
            default: return Period::Never;
        }
    }

    /// The purchases since the last reset, out of the stored count `amount`. 0 without a row.
    static uint32_t GetBuyAmount(Row<Offer> xml, uint32_t amount, DateTime updateUtcTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
        return xml ? SinceReset(amount, LimitPeriod(*xml), updateUtcTime, utcNow, refreshTimeSpan) : 0;
    }

    /// How many more the limit allows, even if that is more than `buyAmount`. Without a limit, `buyAmount`. 0 without a row.
    static uint32_t GetCanBuyAmount(Row<Offer> xml, uint32_t amount, DateTime updateUtcTime, DateTime utcNow, uint32_t buyAmount,
                                    TimeSpan refreshTimeSpan) {
        if (!xml) return 0;
        if (xml->LimitType < LimitType::Day || xml->LimitType > LimitType::Limit) return buyAmount;
        if (Zero == ZeroLimit::AllowsAll && xml->LimitAmount == 0) return buyAmount;
        uint32_t bought = GetBuyAmount(xml, amount, updateUtcTime, utcNow, refreshTimeSpan);
        return xml->LimitAmount < bought ? 0 : xml->LimitAmount - bought;
    }
};

}  // namespace game
