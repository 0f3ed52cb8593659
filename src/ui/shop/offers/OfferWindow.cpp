#include "ui/shop/offers/OfferWindow.h"

#include "core/Widgets.h"
#include "state/managers/IAPShopManager.h"
#include "ui/shared/shop/PriceTag.h"
#include "ui/shared/shop/ShopCatalog.h"
#include "ui/shop/questions/IAPBuyShowWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(IAPBuyConfirmItemCell, _SuperIcon, ResIconTitle)
COMPONENT_FIELDS(OfferWindow, _bannerPic, _titleText, _tipText, _price, _sureBtn, _buyObj, _buyComplete, _qtmPercentOffObj, GetTableFrame,
                 Scroller, _itemTemplate)

Ref<IAPShopTimeOpenData> TimelessOffer(uint32_t iapId) {
    return New<IAPShopTimeOpenData>({.IAPId = iapId});
}

Ref<IAPShopTimeOpenData> EndedOffer(uint32_t iapId) {
    return New<IAPShopTimeOpenData>({.IAPId = iapId, .StartTime = DateTime().AddMonths(12)});
}

void IAPBuyConfirmItemCell::SetData(const Ref<ShowGetResult>& reward, bool isShowResIconTitle) {
    _SuperIcon->SetData(reward);
    ResIconTitle->Show(isShowResIconTitle);
}

Text OfferWindow::BannerPicPath(const Text& picName) {
    return PicturePath(picName);
}

Array<Text> OfferWindow::Assets(const Offers& datas) {
    Array<Text> paths;
    for (const Ref<IAPShopTimeOpenData>& offer : WithProducts(datas)) {
        const Text& banner = IAPShopManager::GetIAPSetting(offer->IAPId)->LimitedTimeBanner;
        if (!banner.IsEmpty()) paths.Add(BannerPicPath(banner));
    }
    return paths;
}

OfferWindow::Offers OfferWindow::WithProducts(Offers datas) {
    datas.RemoveIf([](const Ref<IAPShopTimeOpenData>& offer) { return !IAPShopManager::GetIAPSetting(offer->IAPId); });
    return datas;
}

void OfferWindow::OnPlaced() {
    _sureBtn->Click.Add({this, &OfferWindow::SureBtnClick});
    _getTable.Init(Scroller, _itemTemplate, [](const Ref<ShowGetResult>& reward, IAPBuyConfirmItemCell& cell) {
        cell.SetData(reward, reward->ShowType == ShowGetType::Item && reward->ShowId == ChargePointItemId());
    });
}

void OfferWindow::SetShow(const IAPShopTimeOpenData& offer, Action<> timeIsUp) {
    _iapXml = IAPShopManager::GetIAPSetting(offer.IAPId);
    _startTime = offer.StartTime;
    _timeIsUp = std::move(timeIsUp);
    _titleText->text = _iapXml->Name;
    SetBanner();
    _qtmPercentOffObj->Show(_iapXml->IsQTMPercentOff);
    if (_iapXml->IsQTMPercentOff) IAPBuyPercentOffWnd::Create(_iapXml);
    _price->SetData(*_iapXml);
    SetTime();
    SetTable();
}

void OfferWindow::SetBanner() {
    const Action<const Asset<Sprite>&> place {this, [this](const Asset<Sprite>& picture) {
        _bannerPic->sprite = picture;
        _bannerPic->Enable(bool(picture));
    }};
    const Text path = BannerPicPath(_iapXml->LimitedTimeBanner);
    _laterBanners.Drop();
    place(Loaded<Sprite>(path));
    if (!_bannerPic->sprite && !_iapXml->LimitedTimeBanner.IsEmpty()) _laterBanners.Request(path, place);
}

void OfferWindow::SetTime() {
    const bool isTimed = _startTime != DateTime();
    const DateTime endTime = _startTime + TimeSpan::Minutes(_iapXml->BuyConditionLimitTimeMinute);
    const bool isOver = isTimed && GData::ServerTime() >= endTime;
    const bool canBuy = !isOver && CanBuyNow(_iapXml);
    _buyObj->Show(canBuy);
    _buyComplete->Show(isOver ? Service<IAPShopManager>().GetBuyAmount(_iapXml) > 0 : !canBuy);

    StopCountdown();
    _tipText->text = "";
    if (!isTimed || isOver) return;
    constexpr uint32_t kTimeLeft = 2029;
    Countdown::Start(_tipText, endTime, {.Form = TimeText::DaysAndClock, .Around = GetString(kTimeLeft)}, _timeIsUp);
}

void OfferWindow::StopCountdown() {
    Countdown::Stop(_tipText);
}

void OfferWindow::SetTable() {
    Array<Ref<ShowGetResult>> contents = _iapXml->LimitedTimeBannerGetShow ? PointsAndPackOf(*_iapXml) : Empty;
    GetTableFrame->Show(!contents.IsEmpty());
    _getTable.Show(std::move(contents));
}

}  // namespace game
