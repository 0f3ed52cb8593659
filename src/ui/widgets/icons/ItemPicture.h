#pragma once

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/items/ItemRows.h"

namespace game {

/// Shows an item's picture alone, for example beside a price. Without a picture the image is disabled.
inline void SetItemIcon(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, uint32_t itemId, SpriteOptions options = {}) {
    const Row<ItemSetting> item = Tables().Item.Find(itemId);
    SetSprite(image, atlas, item ? item->Icon : Text(), options);
}

}  // namespace game
