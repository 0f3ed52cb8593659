#pragma once

#include "rules/shops/ShopRows.h"

// Some things are sold by several offers in turn, each dearer than the one before: an offer serves `LimitAmount` purchases, then
// the one with the next id takes over.

namespace game {

class GameSettingContext;

/// The offers of an effect that are on sale, by their ids.
Array<Row<ShopSetting>> GetEffectShops(const GameSettingContext& settings, ShopEffect effect, DateTime utcNow);

/// The offer for the next purchase after `bought` ones; null when all are used up. An offer without a limit never is.
Row<ShopSetting> GetNextShop(const Array<Row<ShopSetting>>& effectShops, uint32_t bought);

}  // namespace game
