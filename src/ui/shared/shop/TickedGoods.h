#pragma once

#include "ui/shared/shop/ShopCell.h"

namespace game {

/// The goods of a list that the player has ticked to buy at once, each as often as its limit still allows. All take the same coin.
class TickedGoods {
public:
    /// Only goods that take the coin of this one can be ticked; for null, none. Keeps the ticks that are still possible and `listed`.
    void SetCoin(Row<ShopSetting> coinReference, const Array<Row<ShopSetting>>& listed);
    void Clear() { _goods.Clear(); }
    /// What a card shows.
    ShopExchange::Tick TickOf(Row<ShopSetting> good) const;
    void Toggle(Row<ShopSetting> good);

    /// In the order of ticking.
    const Array<Row<ShopSetting>>& Goods() const { return _goods; }
    Array<uint32_t> Ids() const;
    /// Of all together.
    uint64_t Price() const;
    /// Why they cannot be bought, as far as the client can tell before the price.
    M2C_BuyShopProduct::ResultType Check() const;

private:
    Row<ShopSetting> _coinReference;
    Array<Row<ShopSetting>> _goods;
};

}  // namespace game
