#include "ui/shared/shop/TickedGoods.h"

#include "core/Tables.h"
#include "state/managers/ShopManager.h"

namespace game {

namespace {

bool HasSameCoin(const ShopSetting& a, const ShopSetting& b) {
    return a.CoinType == b.CoinType && a.CoinParameter == b.CoinParameter;
}

uint32_t AmountLeft(Row<ShopSetting> good) {
    return Service<ShopManager>().GetCanBuyAmount(good, good->LimitAmount);
}

}  // namespace

void TickedGoods::SetCoin(Row<ShopSetting> coinReference, const Array<Row<ShopSetting>>& listed) {
    _coinReference = std::move(coinReference);
    _goods.RemoveIf([&](Row<ShopSetting> good) { return !listed.Contains(good) || !TickOf(good).CanSelect; });
}

ShopExchange::Tick TickedGoods::TickOf(Row<ShopSetting> good) const {
    const bool isLimited = good->LimitType != ShopLimitType::None && good->LimitAmount != 0;
    return {.CanSelect = _coinReference && HasSameCoin(*good, *_coinReference) && isLimited && AmountLeft(good) != 0,
            .IsSelected = _goods.Contains(good)};
}

void TickedGoods::Toggle(Row<ShopSetting> good) {
    if (!good || !_coinReference) return;
    const int32_t place = _goods.IndexOf(good);
    if (place < 0) return _goods.Add(good);
    _goods.RemoveAt(place);
}

Array<uint32_t> TickedGoods::Ids() const {
    Array<uint32_t> ids;
    for (Row<ShopSetting> good : _goods) ids.Add(good->Id);
    return ids;
}

uint64_t TickedGoods::Price() const {
    uint64_t price = 0;
    for (Row<ShopSetting> good : _goods) price += uint64_t {AmountLeft(good)} * good->Price;
    return price;
}

M2C_BuyShopProduct::ResultType TickedGoods::Check() const {
    using enum M2C_BuyShopProduct::ResultType;
    for (Row<ShopSetting> good : _goods) {
        if (const auto result = CheckGood(good); result != Success) return result;
        if (!HasSameCoin(*good, *_goods.First())) return DataError;
    }
    return Success;
}

}  // namespace game
