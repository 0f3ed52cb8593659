#pragma once

#include "core/Prelude.h"
#include "engine/Event.h"

namespace game {

/// Stands for the device's own store, which this client does not have. It only keeps the transactions that the server has confirmed, and
/// alerts the player when a purchase fails.
struct PurchaserExtensions {
    static inline Array<Text> WaitConfirmPurchases = Empty;
    /// Raised with the reason of a failure, or an empty text.
    static inline Event<const Text&> InitializeEndAction;

    static void Start() { PurchaserInitializeEnd(""); }
    static void PurchaserInitializeEnd(const Text& failure) { InitializeEndAction.Raise(failure); }
    /// Logs and forgets the confirmed transactions.
    static void Update();

    static void BuyProduct(const Text& productId) {}
    /// Shows an alert with this text; none for 0.
    static void BuyProductFail(uint32_t stringId);
    static void ConfirmPurchase(const Text& transactionId);
    static bool CheckConfirm(const Text& transactionId) { return true; }
    static void RestorePurchases() {}
    static void CheckProduct() {}
};

}  // namespace game
