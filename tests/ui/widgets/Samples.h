#pragma once

#include "core/Tables.h"
#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"

namespace game {

/// The first row of the sample world that fits. Throws when there is none.
template <class R>
Row<R> FirstRow(const SettingDictionary<R>& table, auto fits) {
    for (Row<R> row : table) {
        if (fits(*row)) return row;
    }
    throw KeyNotFound("The sample world has no such row.");
}

/// An offer whose banner lies in the atlas of items.
inline Row<ShopSetting> BannerOffer() {
    static const ShopSetting offer {.Id = 1, .Banner = (*Tables().Item.begin())->Icon};
    return &offer;
}

}  // namespace game
