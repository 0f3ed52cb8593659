#include "ui/shared/shop/BuyProduct.h"

#include "core/Widgets.h"
#include "core/Window.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/purchases/IAPRows.h"
#include "state/managers/IAPShopManager.h"
#include "ui/platform/QTMFacade.h"
#include "ui/shared/rewards/ShowGrant.h"

namespace game {

static constexpr uint32_t kProductBought = 8158;

void BuyProduct(Row<IAPSetting> product, PurchaseSteps steps) {
    // Bound to the facade, so that a purchase is shown even if its window has closed meanwhile.
    QTMFacade::BuyProduct(product, {QTMFacade::Find(), [steps](Ref<M2C_IAPResult> reply) {
        if (QTMFacade::CheckIAPResultError(reply)) return;
        ShowPurchase(reply, steps.End);
        steps.Granted(reply);
    }});
}

void ShowPurchase(const Ref<M2C_IAPResult>& reply, Action<> end, const Text& thanks) {
    Window::Outdate();
    const Row<IAPSetting> product = reply->UpdateIAPShop ? IAPShopManager::GetIAPSetting(reply->UpdateIAPShop->IAPId) : nullptr;
    // Whoever buys a month card again is told of its end again.
    if (product && product->Effect == IAPEffect::MonthCard) PlayerPrefsManager::Set_NoShowIAPBuyNoteWnd(product->Id, false);

    const Grant grant {.Rewards = reply->ShowResult, .Offers = OffersOf(reply->CreateItemUpdateData)};
    if (!grant.Rewards.IsEmpty()) return ShowGrant(grant, end);
    AlertWnd::Create({}, thanks.IsEmpty() ? GetString(kProductBought) : thanks, {}, {QTMFacade::Find(), [=] { ShowGrant(grant, end); }});
}

}  // namespace game
