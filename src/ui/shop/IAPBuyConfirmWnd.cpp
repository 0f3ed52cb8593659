#include "ui/shop/IAPBuyConfirmWnd.h"

#include "core/alerts/AlertWnd.h"
#include "state/managers/IAPShopManager.h"
#include "ui/draw/ShowGrant.h"
#include "ui/platform/QTMFacade.h"

namespace game {

COMPONENT_FIELDS(IAPBuyConfirmWnd)
const WindowSetup IAPBuyConfirmWnd::Setup {.Template = "Assets/Bundles/GUI/IAPBuyConfirmWnd/IAPBuyConfirmWnd"};

void IAPBuyConfirmWnd::Create(Action<> updateBack, const Offers& datas) {
    Offers kept = WithProducts(datas);
    kept.RemoveIf([](const Ref<IAPShopTimeOpenData>& offer) {
        const bool isOwnMade = offer->StartTime == DateTime() || offer->StartTime == EndedOffer(offer->IAPId)->StartTime;
        return !isOwnMade && Service<IAPShopManager>().GetShowOpenTimeDatas(GData::ServerTime(), {offer}).IsEmpty();
    });
    kept.IsEmpty() ? updateBack() : Open<IAPBuyConfirmWnd>(updateBack, kept);
}

Routine IAPBuyConfirmWnd::LoadWnd(Action<> updateBack, Offers datas) {
    const Offers kept = WithProducts(std::move(datas));
    if (!kept.IsEmpty()) return OpenInLine<IAPBuyConfirmWnd>(updateBack, kept);
    updateBack();
    return {};
}

void IAPBuyConfirmWnd::SetData(const Offers& datas) {
    _datas = datas;
    const Ref<IAPShopTimeOpenData> first = _datas.First();
    _datas.RemoveAt(0);
    SetShow(*first, {this, &IAPBuyConfirmWnd::CloseWnd});
}

void IAPBuyConfirmWnd::CloseWnd() {
    if (_datas.IsEmpty()) return Close();
    // Each page makes its own entrance.
    Show(false);
    Show(true);
    SetData(Offers(_datas));
}

void IAPBuyConfirmWnd::SureBtnClick() {
    QTMFacade::BuyProduct(Product(), {this, &IAPBuyConfirmWnd::BuyIAPProductRecv});
}

void IAPBuyConfirmWnd::BuyIAPProductRecv(Ref<M2C_IAPResult> reply) {
    constexpr uint32_t kPurchaseComplete = 8158;
    if (QTMFacade::CheckIAPResultError(reply)) return;
    // The rewards lead to the next page; the end of the time must not pass over that one too.
    StopCountdown();
    _datas.AddRange(WithProducts(OffersOf(reply->CreateItemUpdateData)));
    const Action<> next {this, &IAPBuyConfirmWnd::CloseWnd};
    if (reply->ShowResult.IsEmpty()) {
        AlertWnd::Create(kPurchaseComplete, 0, next);
    } else {
        ShowGrant({.Rewards = reply->ShowResult}, next);
    }
}

}  // namespace game
