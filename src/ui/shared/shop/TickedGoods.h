#pragma once

#include "ui/shared/shop/ShopCell.h"

namespace game {

/// The goods of a list that the player has ticked to buy at once, each as often as its limit still allows. All take the same coin.
class TickedGoods {
public:
    /// Only goods with the same coin as `coinReference` can be ticked; for null, none. Unticks what can't be ticked any more or is not
    /// `listed`.
    void SetCoin(Row<ShopSetting> coinReference, const Array<Row<ShopSetting>>& listed);
    void Clear() { _goods.Clear(); }
    ShopExchange::Tick TickOf(Row<ShopSetting> good) const;
    void Toggle(Row<ShopSetting> good);

    /// In the order of ticking.
    const Array<Row<ShopSetting>>& Goods() const { return _goods; }
    Array<uint32_t> Ids() const;
    uint64_t Price() const;
    /// Why the goods can't be bought, as far as the client knows; the price is not checked.
    M2C_BuyShopProduct::ResultType Check() const;

private:
    Row<ShopSetting> _coinReference;
    Array<Row<ShopSetting>> _goods;
};

}  // namespace game
