#include "ui/passes/season/PassTiersWnd.h"

#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "protocol/Purchases.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "rules/purchases/IAPRows.h"
#include "state/managers/IAPShopManager.h"
#include "ui/passes/season/MonthlyActivityContent.h"
#include "ui/shared/shop/BuyProduct.h"
#include "ui/shared/shop/PriceTag.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

COMPONENT_FIELDS(PassOfferObj, _buyBtn, _buyComplete, _price)
COMPONENT_FIELDS(MonthlyActivityBuyConfirmWnd, _bannerPic, _elderTitle, _higherTitle, _elderInfo, _higherInfo, _elderItemObjs,
                 _higherItemObjs, _elder, _higher, _all)
COMPONENT_FIELDS(EventActivityBuyConfirmWnd, _logoPic)
const WindowSetup MonthlyActivityBuyConfirmWnd::Setup {.Template = "Assets/Bundles/GUI/MonthlyActivityWnd/MonthlyActivityBuyConfirmWnd"};
const WindowSetup EventActivityBuyConfirmWnd::Setup {.Template = "Assets/Bundles/GUI/EventActivityWnd/EventActivityBuyConfirmWnd"};

namespace {

void Showcase(const Array<Handle<ItemObj>>& icons, const Array<Ref<BaseItem>>& items) {
    for (size_t i = 0; i < icons.Count(); ++i) {
        icons[i]->Initialize(&ItemObj::ShowTip);
        icons[i]->SetData(i < items.Count() ? items[i] : nullptr);
    }
}

}  // namespace

void PassOfferObj::SetProduct(Row<IAPSetting> product, State state) {
    _price->Show(bool(product));
    if (product) _price->SetData(*product);
    _buyBtn->Show(state == State::ForSale);
    _buyComplete->Show(state == State::Owned);
}

Event<>& PassOfferObj::Buy() {
    return _buyBtn->Click;
}

void MonthlyActivityBuyConfirmWnd::Create(Row<MonthlyActivitySetting> monthlyActivityXml, Action<> onBuyUpdate) {
    Open<MonthlyActivityBuyConfirmWnd>(monthlyActivityXml, onBuyUpdate);
}

Array<Text> MonthlyActivityBuyConfirmWnd::Assets(const Row<MonthlyActivitySetting>& monthlyActivityXml, const Action<>&) {
    return {PicturePath(monthlyActivityXml->BuyBanner)};
}

void MonthlyActivityBuyConfirmWnd::SetData(Row<MonthlyActivitySetting> monthlyActivityXml, Action<> onBuyUpdate) {
    _xml = monthlyActivityXml;
    _onBuyUpdate = std::move(onBuyUpdate);
    _bannerPic->sprite = Loaded<Sprite>(PicturePath(_xml->BuyBanner));
    _bannerPic->Show(bool(_bannerPic->sprite));
    _elderTitle->text = _xml->ElderTitle;
    _elderInfo->text = _xml->ElderInfo;
    _higherTitle->text = _xml->HigherTitle;
    _higherInfo->text = _xml->HigherInfo;
    Showcase(_elderItemObjs, _xml->ElderShowItems);
    Showcase(_higherItemObjs, _xml->HigherShowItems);
    _elder->Buy().Add({this, [this] { BuyIap(_xml->ElderIapId); }});
    _higher->Buy().Add({this, [this] { BuyIap(_xml->HigherIapId); }});
    _all->Buy().Add({this, [this] { BuyIap(_xml->TotalIapId); }});
    ShowTiers();
}

void MonthlyActivityBuyConfirmWnd::ShowTiers() {
    using enum PassOfferObj::State;
    const auto pass = MonthlyActivityContent::Now(_xml);
    const bool isOpen = _xml->IsOpen(GData::ServerTime());
    auto show = [&](PassOfferObj& tier, const Row<IAPSetting>& product, bool has, bool hasInstead) {
        tier.SetProduct(product, isOpen && product && !has && !hasInstead ? ForSale : has ? Owned : Hidden);
    };
    show(*_elder, pass.ElderIapXml(), pass.HasElder(), pass.HasTotal());
    show(*_higher, pass.HigherIapXml(), pass.HasHigher(), pass.HasTotal());
    show(*_all, pass.TotalIapXml(), pass.HasTotal(), pass.HasElder() || pass.HasHigher());
}

void MonthlyActivityBuyConfirmWnd::BuyIap(uint32_t iapId) {
    const Row<IAPSetting> product = IAPShopManager::GetIAPSetting(iapId);
    if (!product || !_xml->IsOpen(GData::ServerTime())) return;
    // The pass has to know of it also when this window was closed meanwhile.
    BuyProduct(product, {.Granted = {&*GData::PermanentControl,
                                     [wnd = Handle<MonthlyActivityBuyConfirmWnd>(this), update = _onBuyUpdate](Ref<M2C_IAPResult>) {
                                         if (wnd) wnd->ShowTiers();
                                         update();
                                     }}});
}

void EventActivityBuyConfirmWnd::Create(Row<MonthlyActivitySetting> monthlyActivityXml, Asset<Sprite> logo, Action<> onBuyUpdate) {
    Open<EventActivityBuyConfirmWnd>(monthlyActivityXml, logo, onBuyUpdate);
}

Array<Text> EventActivityBuyConfirmWnd::Assets(const Row<MonthlyActivitySetting>& monthlyActivityXml, const Asset<Sprite>&,
                                               const Action<>& onBuyUpdate) {
    return MonthlyActivityBuyConfirmWnd::Assets(monthlyActivityXml, onBuyUpdate);
}

void EventActivityBuyConfirmWnd::SetData(Row<MonthlyActivitySetting> monthlyActivityXml, Asset<Sprite> logo, Action<> onBuyUpdate) {
    MonthlyActivityBuyConfirmWnd::SetData(monthlyActivityXml, std::move(onBuyUpdate));
    _logoPic->sprite = logo;
}

}  // namespace game
