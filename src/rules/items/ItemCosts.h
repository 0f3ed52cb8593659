#pragma once

#include "rules/items/RewardItems.h"

namespace game {

/// How many of each item something costs, in the order in which the items came.
class ItemCosts {
public:
    /// 0 for an item that it does not cost.
    uint32_t AmountOf(uint32_t itemId) const {
        auto found = std::ranges::find(_items, itemId, &AwardItem::ItemId);
        return found == _items.end() ? 0 : found->Amount;
    }
    void Set(uint32_t itemId, uint32_t amount) {
        auto found = std::ranges::find(_items, itemId, &AwardItem::ItemId);
        AwardItem& item = found == _items.end() ? _items.Emplace(AwardItem {itemId}) : *found;
        item.Amount = amount;
    }
    void Add(uint32_t itemId, uint32_t amount) { Set(itemId, AmountOf(itemId) + amount); }

    bool IsEmpty() const { return _items.IsEmpty(); }
    const AwardItem* begin() const { return _items.begin(); }
    const AwardItem* end() const { return _items.end(); }

private:
    Array<AwardItem> _items;
};

}  // namespace game
