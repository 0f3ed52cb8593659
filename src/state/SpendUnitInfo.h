#pragma once

#include "core/Prelude.h"
#include "rules/shops/ShopRows.h"

namespace game {

/// What an offer is paid with.
struct SpendUnitInfo {
    Row<ShopSetting> ShopXml;

    uint32_t ShopId() const { return ShopXml ? ShopXml->Id : 0; }
    game::CoinType CoinType() const { return ShopXml ? ShopXml->CoinType : game::CoinType::Money; }
    uint32_t Parameter() const { return ShopXml ? ShopXml->CoinParameter : 0; }
    /// The highest comes first: unusual units, then money, points, bought points and items.
    int32_t Order() const;

    bool IsSameCoinType(Row<ShopSetting> shopXml) const;
    /// `less` when this one comes first. Of offers with the same unit, the higher id does. Null comes last.
    std::strong_ordering CompareTo(const SpendUnitInfo* other) const;
};

}  // namespace game
