#pragma once

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "ui/widgets/loading/AssetSlot.h"

namespace game {

/// Loads the emblem behind a hero's picture. The image is hidden meanwhile, and stays hidden for a hero without an emblem.
inline void ShowTotem(const Handle<Image>& image, AssetSlot<Sprite>& slot, const Text& name, SpriteOptions options = {}) {
    slot.Drop();
    image->Hide();
    if (name.IsEmpty()) return;
    auto place = [image, options](const Asset<Sprite>& totem) {
        image->sprite = totem;
        if (options.NativeSize) image->UseNativeSize();
        image->Show(bool(totem));
    };
    slot.Request(GameDefine::TotemPath(name), {&*image, place});
}

}  // namespace game
