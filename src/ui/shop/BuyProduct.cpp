#include "ui/shared/shop/BuyProduct.h"

#include "core/alerts/AlertWnd.h"
#include "ui/platform/QTMFacade.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

static constexpr uint32_t kProductBought = 8158;

void BuyProduct(Row<IAPSetting> product, PurchaseSteps steps) {
    // Bound to the facade: what was paid for is shown also when its window has gone meanwhile.
    QTMFacade::BuyProduct(product, {QTMFacade::Find(), [steps](Ref<M2C_IAPResult> reply) {
                                        if (QTMFacade::CheckIAPResultError(reply)) return;
                                        ShowPurchase(reply, steps.End);
                                        steps.Granted(reply);
                                    }});
}

void ShowPurchase(const Ref<M2C_IAPResult>& reply, Action<> end) {
    const Action<> showOffers {QTMFacade::Find(), [update = reply->CreateItemUpdateData, end] {
                                   if (!update || update->UpdateIAPOpenTimes.IsEmpty()) return end();
                                   IAPBuyConfirmWnd::Create(end, update->UpdateIAPOpenTimes);
                               }};
    if (reply->ShowResult.IsEmpty()) {
        AlertWnd::Create(kProductBought, 0, showOffers);
    } else {
        ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult, showOffers);
    }
}

}  // namespace game
