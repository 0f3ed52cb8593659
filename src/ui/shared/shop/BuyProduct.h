#pragma once

// Written in ui/shop/BuyProduct.cpp.

#include "core/Prelude.h"

namespace protocol {
struct M2C_IAPResult;
}

namespace game {

struct IAPSetting;

/// Gets the server's word on a purchase, when the managers know it.
using PurchaseReply = Action<Ref<M2C_IAPResult>>;

/// What a window does about its purchase. Neither runs for one that failed, was given up, or is paid on a web page.
struct PurchaseSteps {
    /// At once, to show the new state.
    PurchaseReply Granted {};
    /// When the player has seen the rewards and the offers that came with them.
    Action<> End {};
};

/// Sells a product for real money, from the press to the last pop-up: a refusal's text, or else the rewards (a word of thanks where there
/// are none) and then the offers that the purchase has opened.
///
///     BuyProduct(IAPShopManager::GetIAPSetting(id), {.Granted = {this, &ShopWnd::Bought}});
void BuyProduct(Row<IAPSetting> product, PurchaseSteps steps = {});

/// All that follows a purchase that worked, however it was paid: the rewards, or `thanks` where there are none, and then the offers that
/// it has opened.
void ShowPurchase(const Ref<M2C_IAPResult>& reply, Action<> end = {}, const Text& thanks = {});

}  // namespace game
