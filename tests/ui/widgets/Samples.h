#pragma once

#include "core/Tables.h"
#include "protocol/records/Rewards.h"
#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"

#include <list>

namespace game {

/// The first row of the sample world that fits. Throws when there is none.
template <class R>
Row<R> FirstRow(const SettingDictionary<R>& table, auto fits) {
    for (Row<R> row : table) {
        if (fits(*row)) return row;
    }
    throw KeyNotFound("The sample world has no such row.");
}

inline Ref<ShowGetResult> Reward(ShowGetType type, uint32_t id, uint32_t amount) {
    return New<ShowGetResult>({.ShowType = type, .ShowId = id, .ShowAmount = amount});
}

inline Row<ItemSetting> HeldItem() {
    return FirstRow(Tables().Item, [](auto& item) { return item.HoldTime != 0; });
}

/// A row that the tables lack: an item that is held for some days, or until a date, or both.
inline Row<ItemSetting> ExpiringItem(uint32_t days, bool hasDate) {
    static std::list<ItemSetting> rows;
    ItemSetting& row = rows.emplace_back(*FirstRow(Tables().Item, [](auto& item) { return item.ItemFeature == ItemFeature::AP; }));
    row.HoldTime = days;
    row.ExpireTime = hasDate ? DateTime(2026, 7, 1, 4, 0, 0, DateTimeKind::Utc) : DateTime();
    return &row;
}

/// An offer whose banner lies in the atlas of items.
inline Row<ShopSetting> BannerOffer() {
    static const ShopSetting offer {.Id = 1, .Banner = (*Tables().Item.begin())->Icon};
    return &offer;
}

}  // namespace game
