#pragma once

#include "rules/shops/ShopRows.h"
#include "server/Rule.h"

// For features that sell goods of the shop's table by their own requests.
namespace server {

/// How many more the good's limit allows; without a limit, `wanted`.
uint32_t AmountLeft(Player& player, Row<ShopSetting> good, uint32_t wanted);
/// Counts the purchase against the good's limit.
void NotePurchase(Player& player, Row<ShopSetting> good, uint32_t amount);
/// Opens each offer that the player has earned, once. Returns those that open now.
Array<uint32_t> OpenOffers(Player& player);

/// The replies have two names for a lack of items.
template <class Result>
constexpr Result TooFewItems() {
    if constexpr (requires { Result::NoEnoughItem; }) {
        return Result::NoEnoughItem;
    } else {
        return Result::NoEnoughBuyItems;
    }
}
/// `otherCoin` refuses a good that is paid with anything else.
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
