#include "state/PurchaserExtensions.h"

#include "core/alerts/AlertWnd.h"
#include "libs/utilities/Format.h"

namespace game {

void PurchaserExtensions::Update() {
    for (const Text& transactionId : WaitConfirmPurchases) Log::Info(Format("Remove checked transID: {0}", transactionId));
    WaitConfirmPurchases.Clear();
}

void PurchaserExtensions::BuyProductFail(uint32_t stringId) {
    if (stringId != 0) AlertWnd::Create(stringId);
}

void PurchaserExtensions::ConfirmPurchase(const Text& transactionId) {
    if (WaitConfirmPurchases.Contains(transactionId)) return Log::Warning(Format("ConfirmPurchase duplicate: {0}", transactionId));
    WaitConfirmPurchases.Add(transactionId);
}

}  // namespace game
