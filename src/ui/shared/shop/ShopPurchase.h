#pragma once

// Written in ui/shop/ShopPurchase.cpp.

#include "core/Busy.h"
#include "libs/utilities/AnyRow.h"
#include "ui/shared/shop/ShopCatalog.h"

namespace game {

/// Buys what a shop window lists: checks, asks the player, sends the request and shows what it brings.
///
///     _purchase.Bought = {this, &ShopWnd::UpdateAfterPurchase};
///     _purchase.Buy(entry);
class ShopPurchase final : public Node {
public:
    using Result = M2C_BuyShopProduct::ResultType;

    /// For an event's shop: doesn't show what a product holds before it is bought, nor the heroes and offers that a good brings.
    bool IsOfEvent = false;

    /// Runs when the rewards of a purchase begin to show, after the heroes that it brings.
    Action<> Bought;
    /// Runs after `Bought` for a good, except for a refresh of the shop, which is announced here.
    Action<Ref<M2C_BuyShopProduct>> GoodBought;
    /// Leads to where points are sold.
    Action<> BuyPoints;

    /// A good or a product.
    void Buy(AnyRow entry);
    /// Shows what the entry brings.
    void ShowInfo(AnyRow entry);

    // For goods that are chosen without a card, or paid with an event's own coin.

    /// Asks how many to buy with `held` coins. Refuses with `notEnough` if they don't pay for one.
    void AskAmount(Row<ShopSetting> good, int64_t held, Result notEnough);
    void Send(C2M_BuyShopProduct request);
    void Refuse(Result result);

private:
    Busy _busy;

    void ShopBuy(Row<ShopSetting> good);
    void AskPoints(Row<ShopSetting> good);
    void BuyShopProductRecv(Ref<M2C_BuyShopProduct> reply);
    void IAPBuy(Row<IAPSetting> iapXml);
    /// False for a product that has no page of its own.
    bool OpenOfferPage(Row<IAPSetting> iapXml);
    void ShowProductInfo(Row<IAPSetting> iapXml);
};

}  // namespace game
