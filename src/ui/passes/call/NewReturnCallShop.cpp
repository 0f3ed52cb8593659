/*
 * Shows the shop tab that belongs to one call role, and buys either a single good or all that are
 * ticked. The facts of the role supply the coin, the points field, the shop tab and the refusal
 * for too few points, so the same code serves each role. `SetWindow` must come before the page is
 * updated, because points and goods are read through the window's event. Both ways of buying end
 * in `_purchase`, whose `Bought` callback makes the window fetch its record anew.
 */
#include "ui/passes/call/NewReturnCallShop.h"

#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "rules/events/ActivityRewardRows.h"
#include "settings/RowSearch.h"
#include "ui/passes/call/NewReturnCallWnd.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

COMPONENT_FIELDS(NewReturnCallShop, _points, _mutiBuyPrice, _mutiBuyBtn, _scroller, _cellTemplate, _noDataTip)

static constexpr uint32_t kBuyAllTitle = 8411, kBuyAllFor = 8412, kBackgroundAdded = 8181;

// Returns after the first background it finds, so buying several at once raises a single alert.
// Null entries and shops without a row are passed over.
static void TellOfBackgrounds(Ref<M2C_BuyShopProduct> reply) {
    for (const Ref<ShopData>& bought : reply->UpdateShops) {
        const Row<ShopSetting> good = bought ? Tables().Shop.Find(bought->ShopId) : nullptr;
        if (good && good->Effect == ShopEffect::MainBG) {
            AlertWnd::Create(kBackgroundAdded);
            return;
        }
    }
}

void NewReturnCallShop::SetWindow(NewReturnCallWnd& wnd, CallRole role) {
    _wnd = &wnd;
    _role = role;
}

uint32_t NewReturnCallShop::CoinItemId() const {
    return GetParameter<uint32_t>(Facts().CoinItem);
}

// `Facts().Points` is a pointer to a member, applied to the record the window holds at this
// moment. The number is therefore not stored here and changes as soon as the window replaces its
// record.
uint32_t NewReturnCallShop::Points() const {
    return (*_wnd->Event().Client).*Facts().Points;
}

void NewReturnCallShop::Init() {
    const ShopExchange::CheckMultiSelect tickOf {this, [this](Row<ShopSetting> good) { return _multiBuyList.TickOf(good); }};
    _shopShowXmls.OnNew = {this, [this, tickOf](ShopCell& cell) { cell.Initialize({this, &NewReturnCallShop::ShopCellBack}, tickOf); }};
    _shopShowXmls.Init(_scroller, _cellTemplate,
                       [](const Row<ShopSetting>& good, ShopCell& cell) { cell.SetData(good, /*isExchange=*/true); });
    _shopShowXmls.WhenEmpty = _noDataTip;
    _mutiBuyBtn->Click.Add({this, &NewReturnCallShop::MutiBuyBtnClick});
    // Only a new record tells how many points are left.
    _purchase.Bought = {this, [this] {
        _wnd->ReloadPage();
        MainScreen::UpdateMainBarShopPrompt();
    }};
    _purchase.GoodBought = &TellOfBackgrounds;
}

void NewReturnCallShop::UpdatePage() {
    const Array<Row<ShopSetting>> goods = ListedGoods((*_wnd->Event().CallXml).*Facts().ShopTab);
    _points->SetData(CoinItemId(), Format("{0}", Points()));
    // The ticked list gets the goods before the cells are redrawn, because the cells ask it for
    // their ticks. The price is read last for the same reason.
    _multiBuyList.SetCoin(FirstRowWhere(goods, [&](Row<ShopSetting> good) { return good->CoinType == Facts().Coin; }), goods);
    _shopShowXmls.Update(goods);
    UpdateMutiSelectPrice();
}

void NewReturnCallShop::ShopCellBack(ShopCell::ActionType actionType, AnyRow entry) {
    switch (actionType) {
        case ShopCell::ActionType::Click: return ShopBuy(entry.As<ShopSetting>());
        case ShopCell::ActionType::Detailed: return _purchase.ShowInfo(entry);
        // Clearing the ticks first means that `UpdatePage`, which ends in `UpdateMutiSelectPrice`,
        // also hides the button for buying them.
        case ShopCell::ActionType::Refresh: _multiBuyList.Clear(); return UpdatePage();
        case ShopCell::ActionType::MutiSelect:
            _multiBuyList.Toggle(entry.As<ShopSetting>());
            // The goods are the same as before and only the ticks differ, so the cells are
            // refreshed without a new list.
            _shopShowXmls.Refresh();
            return UpdateMutiSelectPrice();
    }
}

void NewReturnCallShop::ShopBuy(Row<ShopSetting> good) {
    using enum M2C_BuyShopProduct::ResultType;
    if (const auto result = CheckGood(good); result != Success) return _purchase.Refuse(result);
    // `Points()` is passed as what the player holds, which fits only goods priced in the role's
    // coin. A good in another coin gets no question.
    if (good->CoinType == Facts().Coin) _purchase.AskAmount(good, Points(), Facts().NotEnough);
}

void NewReturnCallShop::UpdateMutiSelectPrice() {
    _mutiBuyBtn->Show(!_multiBuyList.Goods().IsEmpty());
    _mutiBuyPrice->SetData(CoinItemId(), Format("{0}", _multiBuyList.Price()));
}

void NewReturnCallShop::MutiBuyBtnClick() {
    using enum M2C_BuyShopProduct::ResultType;
    if (const auto result = _multiBuyList.Check(); result != Success) return _purchase.Refuse(result);
    const uint64_t price = _multiBuyList.Price();
    // Nobody can hold so many points, and the question could not tell the sum.
    if (price > std::numeric_limits<uint32_t>::max()) return _purchase.Refuse(Facts().NotEnough);
    const Func<Text(int64_t)> question {this, [this](int64_t cost) { return FormatString(kBuyAllFor, ItemName(CoinItemId()), cost); }};
    // The ids are taken when the button is pressed, so ticks that change while the question is
    // open don't alter what is sent.
    const Action<> send {this, [this, ids = _multiBuyList.Ids()] { _purchase.Send({.ShopIds = ids}); }};
    // The cast loses nothing because larger sums were refused above. Without that test,
    // 6,000,000,000 would become 1,705,032,704.
    AlertCostWnd::Create(CoinItemId(), static_cast<uint32_t>(price), GetString(kBuyAllTitle), question, {}, send, Points());
}

}  // namespace game
