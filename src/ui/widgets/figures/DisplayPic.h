#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"

namespace game {

/// A picture that a player can choose to be shown with: a hero or a guild sticker.
struct DisplayPic {
    uint32_t Id = 0;
    bool IsSticker = false;

    /// Records hold it as ten times the id, plus 1 for a sticker. 0 is none.
    static DisplayPic FromCode(uint32_t code) { return {code / 10, code % 10 == 1}; }
    uint32_t Code() const { return Id * 10 + IsSticker; }

    // What the player can choose now, in the order of the picker.
    static Array<DisplayPic> OwnedHeroes();
    static Array<DisplayPic> UsableStickers();

    /// Empty if the row or the atlas is missing.
    Asset<Sprite> Picture(const Asset<SpriteAtlas>& heroes, const Asset<SpriteAtlas>& stickers) const;

    bool operator==(const DisplayPic&) const = default;
};

}  // namespace game
