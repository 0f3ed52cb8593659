#pragma once

// Written in ui/shop/BuyProduct.cpp.

#include "core/Prelude.h"

namespace protocol {
struct M2C_IAPResult;
}

namespace game {

struct IAPSetting;

/// Gets the server's reply to a purchase, when the managers are up to date.
using PurchaseReply = Action<Ref<M2C_IAPResult>>;

/// What a window does after its purchase. Nothing runs if it has failed, was cancelled, or is paid on a web page.
struct PurchaseSteps {
    /// At once, to show the new state.
    PurchaseReply Granted {};
    /// When the player has seen the rewards and the offers that came with them.
    Action<> End {};
};

/// Sells a product for real money, and shows what follows: why it was refused, or the rewards (without any, a word of thanks) and then the
/// offers that the purchase has opened.
///
///     BuyProduct(IAPShopManager::GetIAPSetting(id), {.Granted = {this, &MyWnd::Bought}});
void BuyProduct(Row<IAPSetting> product, PurchaseSteps steps = {});

/// Shows what a successful purchase has brought: the rewards, or `thanks` if there are none, and then the offers that it has opened.
void ShowPurchase(const Ref<M2C_IAPResult>& reply, Action<> end = {}, const Text& thanks = {});

}  // namespace game
