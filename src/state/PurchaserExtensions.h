#pragma once

#include "core/Prelude.h"
#include "engine/Event.h"

namespace game {

/// The door to the device's own store. This client has none, so nothing is bought here: it only keeps the transactions that the server
/// has confirmed, and tells of a purchase that failed.
struct PurchaserExtensions {
    static inline Array<Text> WaitConfirmPurchases = Empty;
    /// With what went wrong; empty when nothing did.
    static inline Event<const Text&> InitializeEndAction;

    static void Start() { PurchaserInitializeEnd(""); }
    static void PurchaserInitializeEnd(const Text& failure) { InitializeEndAction.Raise(failure); }
    /// Ends the transactions that wait.
    static void Update();

    static void BuyProduct(const Text& productId) {}
    /// 0 fails without a word.
    static void BuyProductFail(uint32_t stringId);
    static void ConfirmPurchase(const Text& transactionId);
    static bool CheckConfirm(const Text& transactionId) { return true; }
    static void RestorePurchases() {}
    static void CheckProduct() {}
};

}  // namespace game
