#pragma once

#include "rules/shops/ShopRows.h"
#include "server/Rule.h"

// For features that sell goods of the shop's table by their own requests.
namespace server {

/// `wanted` where there is no limit.
uint32_t AmountLeft(Player& player, Row<ShopSetting> good, uint32_t wanted);
/// Counts it against the good's limit.
void NotePurchase(Player& player, Row<ShopSetting> good, uint32_t amount);
/// Each offer that the player has earned opens once. Gives those that do so now.
Array<uint32_t> OpenOffers(Player& player);

/// The replies name their shortages alike, but for one.
template <class Result>
constexpr Result TooFewItems() {
    if constexpr (requires { Result::NoEnoughItem; }) {
        return Result::NoEnoughItem;
    } else {
        return Result::NoEnoughBuyItems;
    }
}
template <class Result>
void PayFor(Player& player, const ShopSetting& good, uint32_t amount, Result otherCoin) {
    const uint64_t price = uint64_t {good.Price} * amount;
    switch (good.CoinType) {
        case CoinType::Money: return player.PayMoney(price, Result::NoEnoughMoney);
        case CoinType::Point: return player.PayPoints(price, Result::NoEnoughPoint);
        case CoinType::ChargePoint: return player.PayChargePoints(price, Result::NoEnoughChargePoint);
        case CoinType::Item: return player.PayItem(good.CoinParameter, price, TooFewItems<Result>());
        default: Refuse(otherCoin);
    }
}

}  // namespace server
