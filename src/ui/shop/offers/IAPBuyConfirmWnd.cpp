#include "ui/shop/offers/IAPBuyConfirmWnd.h"

#include "engine/input/Keys.h"
#include "state/managers/IAPShopManager.h"
#include "ui/platform/QTMFacade.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/shared/shop/BuyProduct.h"

namespace game {

COMPONENT_FIELDS(IAPBuyConfirmWnd, Box, Page)
const WindowSetup IAPBuyConfirmWnd::Setup {.Template = "Assets/Bundles/GUI/IAPBuyConfirmWnd/IAPBuyConfirmWnd"};

void IAPBuyConfirmWnd::Create(Action<> updateBack, const Offers& datas) {
    Offers kept = WithProducts(datas);
    kept.RemoveIf([](const Ref<IAPShopTimeOpenData>& offer) {
        // Made by `TimelessOffer` or `EndedOffer`.
        const bool isOwnMade = offer->StartTime == DateTime() || offer->StartTime == EndedOffer(offer->IAPId)->StartTime;
        return !isOwnMade && Service<IAPShopManager>().GetShowOpenTimeDatas(GData::ServerTime(), {offer}).IsEmpty();
    });
    if (kept.IsEmpty()) return updateBack();
    Open<IAPBuyConfirmWnd>(updateBack, kept);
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
    constexpr float kTitleAndMargins = 120;
    Box->SetSize({Box->Size().X, Page->PreferredHeight() + kTitleAndMargins});
    RestPresses(/*seconds=*/0.25, /*pause=*/0);  // each page appears by itself
}

void IAPBuyConfirmWnd::CloseWnd() {
    if (_datas.IsEmpty()) return Close();
    // Plays the entrance again for each page.
    Show(false);
    Show(true);
    SetData(Offers(_datas));
}

void IAPBuyConfirmWnd::SureBtnClick() {
    // The window may close while the player pays. The purchase is shown all the same.
    QTMFacade::BuyProduct(Product(), {QTMFacade::Find(), [wnd = Handle<IAPBuyConfirmWnd>(this)](Ref<M2C_IAPResult> reply) {
        if (QTMFacade::CheckIAPResultError(reply)) return;
        if (wnd) return wnd->BuyIAPProductRecv(reply);
        ShowPurchase(reply);
    }});
}

void IAPBuyConfirmWnd::BuyIAPProductRecv(Ref<M2C_IAPResult> reply) {
    // The next page comes after the rewards. If this offer's time ended meanwhile, that page would be skipped.
    StopCountdown();
    // New offers become pages of this window and open no other.
    _datas.AddRange(WithProducts(OffersOf(reply->CreateItemUpdateData)));
    ShowPurchase(New<M2C_IAPResult>({.UpdateIAPShop = reply->UpdateIAPShop, .ShowResult = reply->ShowResult}),
                 {this, &IAPBuyConfirmWnd::CloseWnd});
}

}  // namespace game
