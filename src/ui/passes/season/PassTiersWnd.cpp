/*
 * Sells the paid tiers of a pass, one by one or together. SetData fills in the texts and sample
 * items, attaches the buy buttons and calls ShowTiers, which decides whether each offer is for
 * sale, owned or hidden. ShowTiers builds the player's state anew and runs again when the window
 * becomes outdated, so offers can change while it stays open. The event's window reuses all of
 * this and adds a logo.
 */
#include "ui/passes/season/PassTiersWnd.h"

#include "core/Widgets.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "rules/purchases/IAPRows.h"
#include "state/managers/IAPShopManager.h"
#include "ui/passes/season/MonthlyActivityContent.h"
#include "ui/shared/shop/BuyProduct.h"
#include "ui/shared/shop/PriceTag.h"
#include "ui/shared/shop/ShopCatalog.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

COMPONENT_FIELDS(PassOfferObj, _buyBtn, _buyComplete, _price)
COMPONENT_FIELDS(MonthlyActivityBuyConfirmWnd, _bannerPic, _elderTitle, _higherTitle, _elderInfo, _higherInfo, _elderItemObjs,
                 _higherItemObjs, _elder, _higher, _all)
COMPONENT_FIELDS(EventActivityBuyConfirmWnd, _logoPic)
const WindowSetup MonthlyActivityBuyConfirmWnd::Setup {.Template = "Assets/Bundles/GUI/MonthlyActivityWnd/MonthlyActivityBuyConfirmWnd"};
const WindowSetup EventActivityBuyConfirmWnd::Setup {.Template = "Assets/Bundles/GUI/EventActivityWnd/EventActivityBuyConfirmWnd"};

namespace {

// Icons beyond the end of `items` get null, and items beyond the last icon are not shown.
void Showcase(const Array<Handle<ItemObj>>& icons, const Array<Ref<BaseItem>>& items) {
    for (size_t i = 0; i < icons.Count(); ++i) {
        icons[i]->Initialize(&ItemObj::ShowTip);
        icons[i]->SetData(i < items.Count() ? items[i] : nullptr);
    }
}

}  // namespace

// The price depends on the product alone, not on the state: an owned offer keeps its price as long
// as its product exists. Hidden removes both the button and the note.
void PassOfferObj::SetProduct(Row<IAPSetting> product, State state) {
    _price->Show(bool(product));
    if (product) _price->SetData(*product);
    _buyBtn->Show(state == State::ForSale);
    _buyComplete->Show(state == State::Owned);
}

Event<>& PassOfferObj::Buy() {
    return _buyBtn->Click;
}

void MonthlyActivityBuyConfirmWnd::Create(Row<MonthlyActivitySetting> monthlyActivityXml) {
    Open<MonthlyActivityBuyConfirmWnd>(monthlyActivityXml);
}

Array<Text> MonthlyActivityBuyConfirmWnd::Assets(const Row<MonthlyActivitySetting>& monthlyActivityXml) {
    // SetData asks for the banner under this same path, so the two must change together.
    return {PicturePath(monthlyActivityXml->BuyBanner)};
}

void MonthlyActivityBuyConfirmWnd::SetData(Row<MonthlyActivitySetting> monthlyActivityXml) {
    _xml = monthlyActivityXml;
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
    // Ownership is tested first, so an owned tier keeps its note even after the pass has closed. A
    // tier that is not owned needs an open pass, an existing product and a false OwnedInstead;
    // otherwise it has neither button nor note.
    auto show = [&](PassOfferObj& tier, const Row<IAPSetting>& product, bool has) {
        if (has) return tier.SetProduct(product, Owned);
        const bool isForSale = isOpen && product && !OwnedInstead(product);
        tier.SetProduct(product, isForSale ? ForSale : Hidden);
    };
    show(*_elder, pass.ElderIapXml(), pass.HasElder());
    show(*_higher, pass.HigherIapXml(), pass.HasHigher());
    show(*_all, pass.TotalIapXml(), pass.HasTotal());
}

// Checks the period again, because the window may have been open since before the pass ended. If a
// check fails, the press does nothing. The offers are not redrawn here but in ShowTiers.
void MonthlyActivityBuyConfirmWnd::BuyIap(uint32_t iapId) {
    const Row<IAPSetting> product = IAPShopManager::GetIAPSetting(iapId);
    if (product && _xml->IsOpen(GData::ServerTime())) BuyProduct(product);
}

void EventActivityBuyConfirmWnd::Create(Row<MonthlyActivitySetting> monthlyActivityXml, Asset<Sprite> logo) {
    Open<EventActivityBuyConfirmWnd>(monthlyActivityXml, logo);
}

Array<Text> EventActivityBuyConfirmWnd::Assets(const Row<MonthlyActivitySetting>& monthlyActivityXml, const Asset<Sprite>&) {
    // The logo is handed over as a sprite, so only the banner's path needs listing.
    return MonthlyActivityBuyConfirmWnd::Assets(monthlyActivityXml);
}

void EventActivityBuyConfirmWnd::SetData(Row<MonthlyActivitySetting> monthlyActivityXml, Asset<Sprite> logo) {
    // SetData is not virtual and this overload hides the base's, so the base must be called by
    // name to fill the rest of the window.
    MonthlyActivityBuyConfirmWnd::SetData(monthlyActivityXml);
    _logoPic->sprite = logo;
}

}  // namespace game
