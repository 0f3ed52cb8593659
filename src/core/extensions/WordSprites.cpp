#include "core/extensions/WordSprites.h"

#include "engine/ui/Image.h"
#include "libs/utilities/Format.h"

namespace game {

bool SetSprite(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, const Text& name, SpriteOptions options) {
    if (!image) return false;
    image->sprite = atlas && !name.IsEmpty() ? atlas->Find(name) : nullptr;
    const bool isFound = static_cast<bool>(image->sprite);
    image->Enable(isFound);
    if (isFound && options.NativeSize) image->UseNativeSize();
    return isFound;
}

bool SetWordSprite(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, const Text& format, const Text& word,
                   SpriteOptions options) {
    return SetSprite(image, atlas, word.IsEmpty() ? Text() : Format(format, word), options);
}

}  // namespace game
