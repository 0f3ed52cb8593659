#pragma once

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/items/ItemRows.h"

namespace game {

/// An item's bare picture, as it stands beside a price. The image is disabled for an item without one.
inline void SetItemIcon(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, uint32_t itemId, SpriteOptions options = {}) {
    const Row<ItemSetting> item = Tables().Item.Find(itemId);
    SetSprite(image, atlas, item ? item->Icon : Text(), options);
}

}  // namespace game
