#pragma once

// Written in ui/shop/ShopPurchase.cpp.

#include "core/Busy.h"
#include "libs/utilities/AnyRow.h"
#include "ui/shared/shop/ShopCatalog.h"

namespace game {

/// Buys what a window of wares lists, from the press on a card to the last pop-up: the checks, the question, the request, and what it
/// brings.
///
///     _purchase.Bought = {this, &ShopWnd::UpdateAfterPurchase};
///     _purchase.Buy(entry);
class ShopPurchase final : public Node {
public:
    using Result = M2C_BuyShopProduct::ResultType;

    /// An event's shop sells products without showing first what they hold, and plays no heroes that a good brings.
    bool IsOfEvent = false;

    /// After a purchase, when the heroes that it brings were shown, but not yet the rewards.
    Action<> Bought;
    /// After a good, for a window that has more to say about it. Not when the purchase has restocked the shop, which is told here.
    Action<Ref<M2C_BuyShopProduct>> GoodBought;
    /// Leads to where points are sold.
    Action<> BuyPoints;

    /// A good or a product.
    void Buy(AnyRow entry);
    /// Tells what it brings.
    void ShowInfo(AnyRow entry);

    // For goods that are chosen in another way than by their card, or take a coin of an event's own.

    /// Asks how many, for a player who holds so much of the good's coin.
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
