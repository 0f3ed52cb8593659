#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Handle.h"

namespace game {

struct SpriteOptions {
    /// The image takes the size of the sprite.
    bool NativeSize = false;
};

/// Shows the atlas's sprite of this name. Without one, or without an atlas, the image is cleared and disabled, and the answer is false.
bool SetSprite(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, const Text& name, SpriteOptions options = {});
/// Shows the sprite whose name `format` makes of `word`. An empty word has no sprite.
bool SetWordSprite(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, const Text& format, const Text& word,
                   SpriteOptions options = {});

/// The word for an enumeration's member, whose value is the index. Empty when there is none.
inline Text WordOf(std::span<const Text> words, auto value) {
    const auto index = static_cast<size_t>(value);
    return index < words.size() ? words[index] : Text();
}

}  // namespace game
