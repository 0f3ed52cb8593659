/*
 * Gives the exchange its two extra tools, the daily refresh and buying several ticked goods at
 * once. UpdateExchangeTools runs on each listing, once _goods is filled, and sets both up for the
 * selected tab. Either button checks first, asks in a window that fits the currency, and then
 * sends through _purchase, so the reply is handled like that of a single good. Refusals go through
 * _purchase as well, without a request.
 */
#include "core/Widgets.h"
#include "settings/RowSearch.h"
#include "ui/shop/ShopWnd.h"
#include "ui/widgets/costs/AlertCostPointWnd.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

namespace {

using ExchangeBuyResult = M2C_BuyShopProduct::ResultType;

constexpr uint32_t kRefreshTitle = 8401, kRefreshFor = 8402, kBuyAllTitle = 8411, kBuyAllFor = 8412;

/// The first good that costs the tab's item, or money if the tab has no item.
Row<ShopSetting> FindCoinReference(const ShopTabSetting& tab, const Array<Row<ShopSetting>>& goods) {
    return FirstRowWhere(goods, [&](Row<ShopSetting> good) {
        if (tab.TarItemId == 0) return good->CoinType == CoinType::Money;
        return good->CoinType == CoinType::Item && good->CoinParameter == tab.TarItemId;
    });
}

Text CostText(uint32_t textId, const ShopSetting& good, int64_t cost) {
    return FormatString(textId, ItemName(CostItemId(good)), cost);
}

}  // namespace

void ShopWnd::UpdateExchangeTools() {
    // This also guards the reads of _selectTabXml below, which are skipped when it is false.
    const bool hasTools = IsExchange() && _selectTabXml;
    _refreshObj->Show(hasTools && std::ranges::any_of(_goods, [](Row<ShopSetting> good) { return IsDailyGood(*good); }));
    _refreshLock->Show(hasTools && !HasBoughtToday(*_selectTabXml, /*onSaleOnly=*/true));
    // The reference good tells the list which currency the ticked goods share. Outside the
    // exchange, or with no match, it is null.
    _multiBuyList.SetCoin(hasTools ? FindCoinReference(*_selectTabXml, _goods) : nullptr, _goods);
    UpdateMutiSelectPrice();
}

void ShopWnd::RefreshBtnClick() {
    if (!IsExchange() || !_selectTabXml) return;
    const TabRefresh refresh = NextRefreshOf(*_selectTabXml);
    const Row<ShopSetting> good = refresh.Good;
    if (!good) return _purchase.Refuse(ExchangeBuyResult::ShopTabXmlBuyLimit);
    if (!HasBoughtToday(*_selectTabXml, /*onSaleOnly=*/false)) return _purchase.Refuse(ExchangeBuyResult::ShopTabXmlNoRefresh);

    // The id is copied now, so the request names the tab that the player was asked about, even if
    // another is selected by then.
    const uint32_t tabId = _selectTabXml->Id;
    const Action<> send {this, [this, good, tabId] { _purchase.Send({.ShopId = good->Id, .BuyAmount = 1, .Parameter = tabId}); }};
    // This window gives the charged and free parts apart, and the text names their sum, so 30 and
    // 20 read as 50.
    if (IsPaidInPoints(*good)) {
        AlertCostPointWnd::Create({
            .ShopXml = good,
            .Title = GetString(kRefreshTitle),
            .BuyTmes = refresh.Bought,
            .EffectShops = refresh.EffectShops,
            .GetContent = {this, [good](uint32_t charged, uint32_t free) { return CostText(kRefreshFor, *good, charged + free); }},
            .NotEnoughCallBack = &OpenBuyPoint,
            .CallBack = send,
        });
    } else if (good->CoinType == CoinType::Money || good->CoinType == CoinType::Item) {
        // A player short of money is led to the tab that sells it. For an item the action is
        // empty.
        AlertCostWnd::Create(CostItemId(*good), good->Price, GetString(kRefreshTitle),
                             {this, [good](int64_t cost) { return CostText(kRefreshFor, *good, cost); }},
                             good->CoinType == CoinType::Money ? Action<>(&OpenBuyMoney) : Action<>(), send);
    }
}

void ShopWnd::ToggleMultiSelect(Row<ShopSetting> xml) {
    _multiBuyList.Toggle(xml);
    // The cells ask the list for their ticks, so they are redrawn after it has changed.
    _grid.Refresh();
    UpdateMutiSelectPrice();
}

void ShopWnd::UpdateMutiSelectPrice() {
    _mutiBuyBtn->Show(!_multiBuyList.Goods().IsEmpty());
    if (_multiBuyList.Goods().IsEmpty()) return;
    const ShopSetting& first = *_multiBuyList.Goods().First();
    _mutiBuyPrice->SetData(first.CoinType == CoinType::ChargePoint ? ChargePointItemId() : CostItemId(first),
                           Format("{0}", _multiBuyList.Price()));
}

// The 64-bit price is capped before the cast, which would otherwise wrap: 5,000,000,000 becomes
// 4,294,967,295 and not 705,032,704. The first ticked good stands for the currency of them all.
void ShopWnd::MutiBuyBtnClick() {
    if (_multiBuyList.Goods().IsEmpty()) return;
    if (const ExchangeBuyResult result = _multiBuyList.Check(); result != ExchangeBuyResult::Success) return _purchase.Refuse(result);
    const Row<ShopSetting> first = _multiBuyList.Goods().First();
    // A price that is cut here is still more than anybody can hold.
    const auto price = static_cast<uint32_t>(std::min<uint64_t>(_multiBuyList.Price(), std::numeric_limits<uint32_t>::max()));
    // The ids are taken at the press, so the request covers the goods that were priced, even if a
    // relisting clears the ticks meanwhile.
    const Action<> send {this, [this, ids = _multiBuyList.Ids()] { _purchase.Send({.ShopIds = ids}); }};
    if (IsPaidInPoints(*first)) {
        const PointCost cost = PointCost::Of(price, first->CoinType == CoinType::ChargePoint);
        AlertCostPointWithValueWnd::Create({.Title = GetString(kBuyAllTitle),
                                            .Content = CostText(kBuyAllFor, *first, price),
                                            .CostFreePoint = cost.Free,
                                            .CostChargePoint = cost.Charge,
                                            .NotEnoughCallBack = &OpenBuyPoint,
                                            .CallBack = send});
    } else if (first->CoinType == CoinType::Money || first->CoinType == CoinType::Item) {
        AlertCostWnd::Create(CostItemId(*first), price, GetString(kBuyAllTitle),
                             {this, [first](int64_t cost) { return CostText(kBuyAllFor, *first, cost); }}, &OpenBuyMoney, send);
    }
}

}  // namespace game
