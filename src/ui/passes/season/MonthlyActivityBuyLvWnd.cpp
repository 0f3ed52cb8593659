/*
 * Works out which further levels of a pass can be bought, and shows the target level, rewards and
 * cost for the amount chosen. `SetData` collects the levels in order; `OnAmountChanged` then takes
 * that many from the front and hands them to `SetCost`. `SetCost` leaves its result in
 * `_totalPrice`, `_newValue` and the visibility of `_sureBlack`, and `SureBtnClick` decides by the
 * last two. The cost must therefore be worked out before the button is used.
 */
#include "ui/passes/season/MonthlyActivityBuyLvWnd.h"

#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "rules/shops/ShopRows.h"
#include "state/managers/CoinManager.h"
#include "state/managers/ItemManager.h"
#include "ui/passes/season/MonthlyActivityContent.h"
#include "ui/widgets/counters/Currency.h"

namespace game {

COMPONENT_FIELDS(MonthlyActivityBuyLvWnd, _contentText, _scroller, _itemTemplate, _costArea, _freePointObj, _chargePointObj, _pointArea,
                 _sureBlack)
const WindowSetup MonthlyActivityBuyLvWnd::Setup {.Template = "Assets/Bundles/GUI/MonthlyActivityBuyLvWnd/MonthlyActivityBuyLvWnd"};

namespace {

constexpr uint32_t kTargetLevel = 23054;

struct Shortage {
    CoinType Coin;
    uint32_t Text;
};
// The message for each coin the player may lack. A coin that isn't listed gives no message.
constexpr Shortage kShortages[] {
    {CoinType::Money, 23052}, {CoinType::Point, 23050}, {CoinType::ChargePoint, 23051}, {CoinType::Item, 23053}};

// Any coin without a case of its own is counted as an item whose id is in `CoinParameter`.
// `SetCost` keeps the button blocked for coins it doesn't know, so such a count can't let a
// purchase through.
int64_t HeldOf(const ShopSetting& price) {
    const CoinManager& coins = Service<CoinManager>();
    switch (price.CoinType) {
        case CoinType::Money: return coins.Money();
        case CoinType::Point: return coins.Point();
        case CoinType::ChargePoint: return coins.ChargePoint();
        default: return Service<ItemManager>().GetItemAmount(price.CoinParameter);
    }
}

}  // namespace

void MonthlyActivityBuyLvWnd::Create(Row<MonthlyActivitySetting> monthlyActivityXml, Action<int32_t> callBack) {
    Open<MonthlyActivityBuyLvWnd>(callBack, monthlyActivityXml);
}

void MonthlyActivityBuyLvWnd::SetData(Row<MonthlyActivitySetting> monthlyActivityXml) {
    const auto pass = MonthlyActivityContent::Now(monthlyActivityXml);
    _level = pass.Level();
    _hasElder = pass.OwnsElder();
    _hasHigher = pass.OwnsHigher();
    // Levels are bought without gaps, so the first one that lacks a row, a price or a running sale
    // ends the list. At level 7, with 8 and 10 on sale but not 9, only level 8 is offered.
    for (uint32_t level = _level + 1;; ++level) {
        const Row<MonthlyActivityRewardSetting> xml = Tables().MonthlyActivityRewards.Find({monthlyActivityXml->Id, level});
        const Row<ShopSetting> price = xml ? Tables().Shop.Find(xml->BuyShopId) : nullptr;
        if (!price || !price->OnSale(GData::ServerTime())) break;
        _xmls.Add({xml, price});
    }
    _rewards.Init(_scroller, _itemTemplate, [](const Ref<BaseItem>& item, ItemObj& icon) { icon.SetData(item); });
    _rewards.OnNew = [](ItemObj& icon) { icon.Initialize(&ItemObj::ShowTip); };
    // This comes last so that the levels and the reward grid are ready once the base deals with
    // amounts.
    AmountQuestion::SetData({.Most = static_cast<int32_t>(_xmls.Count())});
}

void MonthlyActivityBuyLvWnd::OnAmountChanged() {
    // The limit keeps the range below inside the list. With three levels on offer, an amount of 5
    // takes three, and from level 7 the text names level 10.
    const size_t amount = std::min<size_t>(Amount(), _xmls.Count());
    const Array<Level> chosen(_xmls.begin(), _xmls.begin() + amount);
    _contentText->text = FormatString(kTargetLevel, _level + amount);
    Array<Ref<BaseItem>> items;
    for (const Level& level : chosen) {
        items.AddRange(level.Xml->BaseItems);
        // Rewards of a paid tier are listed only if the player owned it when the window was
        // filled.
        if (_hasElder) items.AddRange(level.Xml->ElderItems);
        if (_hasHigher) items.AddRange(level.Xml->HigherItems);
    }
    _rewards.Update(std::move(items));
    SetCost(chosen);
}

void MonthlyActivityBuyLvWnd::SetCost(const Array<Level>& chosen) {
    // Both start at 0, so an empty choice leaves no shortage but also a price below 1, which
    // blocks the button.
    _totalPrice = _newValue = 0;
    for (const Level& level : chosen) _totalPrice += level.Price->Price;
    // The first level's coin stands for all, so the sum is meaningful only if the chosen levels
    // share one coin. Money is a mere placeholder for an empty choice, where the cost line stays
    // hidden.
    const CoinType coin = chosen.IsEmpty() ? CoinType::Money : chosen.First().Price->CoinType;
    const bool isMoney = coin == CoinType::Money, isPoints = coin == CoinType::Point || coin == CoinType::ChargePoint;
    _costArea->Show(!chosen.IsEmpty() && (isMoney || coin == CoinType::Item));
    _pointArea->Show(isPoints);
    if (!chosen.IsEmpty()) {
        const ShopSetting& price = *chosen.First().Price;
        const int64_t held = HeldOf(price);
        _newValue = held - _totalPrice;
        if (isPoints) {
            ShowPoints(coin == CoinType::ChargePoint);
        } else {
            _costArea->SetChange(isMoney ? MoneyItemId() : price.CoinParameter, held, _newValue);
        }
    }
    const bool isKnown = isMoney || isPoints || coin == CoinType::Item;
    _sureBlack->Show(_newValue < 0 || _totalPrice < 1 || !isKnown);
}

// Free points are used up first and charged ones cover the rest: a price of 100 with 30 free
// points splits into 30 and 70. If only charged points are accepted, the free share is 0 and the
// whole 100 falls on them.
void MonthlyActivityBuyLvWnd::ShowPoints(bool isChargeOnly) {
    const CoinManager& coins = Service<CoinManager>();
    const int64_t free = isChargeOnly ? 0 : std::min<int64_t>(coins.FreePoint(), _totalPrice);
    _freePointObj->SetData(FreePointItemId(), coins.FreePoint(), free);
    _chargePointObj->SetData(ChargePointItemId(), coins.ChargePoint(), _totalPrice - free);
    if (isChargeOnly) _chargePointObj->SetRemains(std::abs(_newValue), _totalPrice);
}

void MonthlyActivityBuyLvWnd::SureBtnClick() {
    // The shortage is tested first because `_sureBlack` is shown then too, and testing that first
    // would swallow the message. `_xmls` can't be empty here, since an empty choice leaves
    // `_newValue` at 0.
    if (_newValue < 0) {
        for (const Shortage& shortage : kShortages) {
            if (shortage.Coin == _xmls.First().Price->CoinType) AlertMessage::Create(GetString(shortage.Text));
        }
    } else if (!_sureBlack->IsShown()) {
        AmountQuestion::SureBtnClick();
    }
}

}  // namespace game
