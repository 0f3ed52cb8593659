#include "ui/shared/shop/ShopCell.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/ShopManager.h"
#include "state/managers/VIPManager.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(ShopCard, _titleTagIcon, _btn, _price, _name, _limitAmount, _limitNote, _limitTimeVal, _lockText, _particle1, _particle2,
                 _newTagIcon, _limitAmountObj, _limitTimeObj, _lockObj, _soldOutObj)
COMPONENT_FIELDS(ShopCommodity, _bannerAtlas, _iconAtlas, _baseSprite, _banner, _bannerIcon, _infoBtn, _monthCardText, _qtmPercentOffObj)
COMPONENT_FIELDS(ShopExchange, _bannerAtlas, _titleTagAtlas, _superIcon, _mutiSelectBtn, _untickedObj, _tickedObj)
COMPONENT_FIELDS(ShopCell, ObjCommodity, ObjExchange)

namespace {

constexpr uint32_t kOnSaleFrom = 8053, kPassTimeLeft = 8061, kOwnedInstead = 8064, kMonthly = 8065, kDaily = 8066, kWeekly = 8067;

Text ResetNote(ShopLimitType type) {
    switch (type) {
        case ShopLimitType::Month: return GetString(kMonthly);
        case ShopLimitType::Day: return GetString(kDaily);
        case ShopLimitType::Week: return GetString(kWeekly);
        default: return "";
    }
}

}  // namespace

void ShopCard::OnCreated() {
    _btn->Click.Add({this, [this] { Report(ActionType::Click); }});
}

ShopCard::SetValue ShopCard::ValueOf(const ShopSetting& good) {
    return {.Name = good.Name,
            .CostItemId = CostItemId(good),
            .CostValue = good.Price,
            .CostOld = good.StrikethroughShow,
            .DiscountValue = good.DiscountValue,
            .ShowParType = good.ShowParType,
            .ShowNewTag = good.ShowNewTag,
            .LimitType = good.LimitType,
            .Period = {good.StartTime, good.EndTime}};
}

void ShopCard::SetShow(const SetValue& value) {
    _name->text = value.Name;
    _price->SetPrice(value.CostItemId, value.CostValue, value.CostOld, value.DiscountValue);
    _particle1->Show(value.ShowParType == ParticleType::Particle_1);
    _particle2->Show(value.ShowParType == ParticleType::Particle_2);
    _newTagIcon->Show(value.ShowNewTag);
    SetLine(_limitNote, _limitNote, ResetNote(value.LimitType));

    const auto [start, end] = value.Period;
    const Text lock = GData::ServerTime() < start ? FormatString(kOnSaleFrom, ExactGameTimeText(start)) : value.LockText;
    SetLine(_lockObj, _lockText, lock);
    const bool countsDown = lock.IsEmpty() && end != DateTime();
    _limitTimeObj->Show(countsDown);
    if (!countsDown) return Countdown::Stop(_limitTimeVal);
    ShopCommodity::SetLimitTimeVal(_limitTimeVal, end, {this, [this] { Report(ActionType::Refresh); }});
}

void ShopCard::ShowLimit(bool isShown, int64_t left, uint32_t limitAmount) {
    SetLine(_limitAmountObj, _limitAmount, isShown ? Format("{0}/{1}", left, limitAmount) : Text());
    if (_soldOutObj) _soldOutObj->Show(isShown && left < 1);
}

void ShopCommodity::OnCreated() {
    ShopCard::OnCreated();
    _infoBtn->Click.Add({this, [this] { Report(ActionType::Detailed); }});
}

void ShopCommodity::SetData(AnyRow xml) {
    const Row<ShopSetting> good = xml.As<ShopSetting>();
    const Row<IAPSetting> product = xml.As<IAPSetting>();
    const bool isShown = product || (good && good->CoinType <= CoinType::Item);
    _tarXml = isShown ? xml : nullptr;
    Show(isShown);
    if (!isShown) return;
    if (good) {
        ShowGood(good);
    } else {
        ShowProduct(product);
    }
    _qtmPercentOffObj->Show(product && product->IsQTMPercentOff);
    RefreshCellView();
}

void ShopCommodity::ShowGood(Row<ShopSetting> good) {
    SetShow(ValueOf(*good));
    ShowBanner(good->Banner, "");
    SetTitleTag(_titleTagIcon, good->TitleIcon);
}

void ShopCommodity::ShowProduct(Row<IAPSetting> product) {
    const std::optional<Text> owned = OwnedInstead(product);
    // Both tables number their highlights and their periods alike.
    SetShow({.Name = product->Name,
             .CostItemId = PublisherCoinItemId(),
             .CostValue = product->Price,
             .CostOld = product->StrikethroughShow,
             .DiscountValue = product->DiscountValue,
             .ShowParType = static_cast<ParticleType>(product->ShowParType),
             .ShowNewTag = product->ShowNewTag,
             .LimitType = static_cast<ShopLimitType>(product->LimitType),
             .Period = PeriodOf(*product),
             .LockText = owned ? FormatString(kOwnedInstead, *owned) : Text()});
    ShowBanner(product->Banner, product->ProductIcon);
    SetTitleTag(_titleTagIcon, product->TitleIcon);
}

void ShopCommodity::ShowBanner(const Text& banner, const Text& bannerIcon) {
    _bannerIcon->Show(banner.IsEmpty());
    if (!banner.IsEmpty()) {
        SetSprite(_banner, _bannerAtlas, banner);
        return;
    }
    SetSprite(_bannerIcon, _iconAtlas, bannerIcon);
    _banner->sprite = _baseSprite;
    _banner->Enable(bool(_baseSprite));
}

void ShopCommodity::RefreshCellView() {
    Text passTime;
    if (Row<ShopSetting> good = _tarXml.As<ShopSetting>()) {
        const int64_t bought = Service<ShopManager>().GetBuyAmount(good);
        ShowLimit(good->LimitType != ShopLimitType::None, good->LimitAmount - bought, good->LimitAmount);
    } else if (Row<IAPSetting> product = _tarXml.As<IAPSetting>()) {
        const int64_t bought = Service<IAPShopManager>().GetBuyAmount(product);
        ShowLimit(product->LimitType != IAPLimitType::None, product->LimitAmount - bought, product->LimitAmount);
        passTime = TryGetMonthCardLimitInfo(*product);
    }
    SetLine(_monthCardText, _monthCardText, passTime);
}

Text ShopCommodity::TryGetMonthCardLimitInfo(const IAPSetting& product) {
    const Ref<VIPData> pass = product.IsVIP() ? Service<VIPManager>().GetData(product.Id) : nullptr;
    if (!pass) return "";
    const DateTime now = GData::ServerTime();
    const DateTime end = VIPManager::GetExpireTime(pass, now, product.VIPEffectDay(), product.Effect == IAPEffect::PeriodTicket);
    return now < end ? FormatString(kPassTimeLeft, TimeLeftText(end - now)) : Text();
}

void ShopCommodity::SetLimitTimeVal(const Handle<Label>& text, DateTime end, Action<> ended) {
    // What was over before it was shown reports nothing, or its list would be rebuilt again and again.
    Countdown::Start(text, end, {.Over = "", .Words = &SaleTimeLeft}, GData::ServerTime() > end ? Action<>() : ended);
}

void ShopExchange::OnCreated() {
    ShopCard::OnCreated();
    _mutiSelectBtn->Click.Add({this, [this] { Report(ActionType::MutiSelect); }});
}

void ShopExchange::Initialize(ActionBack actionCal, CheckMultiSelect checkMutiSelect) {
    _actionCal = std::move(actionCal);
    _checkMultiSelect = std::move(checkMutiSelect);
    _superIcon->InitIcon({this, [this](SuperIcon& icon, SuperIconActionType type) {
        if (type == SuperIconActionType::Click) _actionCal(ActionType::Detailed, icon.Xml);
    }});
}

void ShopExchange::SetData(Row<ShopSetting> xml) {
    _tarXml = xml;
    if (!xml->Banner.IsEmpty()) {
        _superIcon->SetShopBanner(_bannerAtlas, xml);
    } else {
        _superIcon->SetData(xml->Effect == ShopEffect::GiveEquip ? ShowGetType::Equip : ShowGetType::Item, xml->Parameter1,
                            xml->Parameter2);
    }
    SetShow(ValueOf(*xml));
    SetSprite(_titleTagIcon, _titleTagAtlas, xml->TitleIcon, {.NativeSize = true});
    UpdateLimitAmount();

    const Tick tick = _checkMultiSelect(xml);
    _mutiSelectBtn->Show(tick.CanSelect);
    _untickedObj->Show(!tick.IsSelected);
    _tickedObj->Show(tick.IsSelected);
}

void ShopExchange::UpdateLimitAmount() {
    const Row<ShopSetting> good = _tarXml.As<ShopSetting>();
    if (!good) return;
    const bool isLimited = good->LimitType != ShopLimitType::None && good->LimitAmount != 0;
    ShowLimit(isLimited, Service<ShopManager>().GetCanBuyAmount(good, good->LimitAmount), good->LimitAmount);
}

void ShopCell::Initialize(const ShopCard::ActionBack& calAction, ShopExchange::CheckMultiSelect checkMutiSelect) {
    ObjCommodity->Initialize(calAction);
    ObjExchange->Initialize(calAction, std::move(checkMutiSelect));
}

void ShopCell::SetData(AnyRow entry, bool isExchange) {
    const Row<ShopSetting> exchanged = isExchange ? entry.As<ShopSetting>() : nullptr;
    ObjExchange->Show(bool(exchanged));
    if (exchanged) ObjExchange->SetData(exchanged);
    ObjCommodity->SetData(exchanged ? nullptr : entry);
}

void ShopCell::RefreshCellView() {
    ObjCommodity->RefreshCellView();
    ObjExchange->RefreshCellView();
}

}  // namespace game
