#include "state/extensions/HeroExtensions.h"

#include "engine/ui/Image.h"
#include "libs/utilities/Format.h"

namespace game {

void HeroExtensions::SetRarePic(RareType rare, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, const Text& rareTypeStr,
                                const Text& format) {
    bool hasPicture = rare == RareType::R || rare == RareType::SR || rare == RareType::SSR;
    image->sprite = hasPicture && atlas ? atlas->Find(Format(format, rareTypeStr, NameOf(rare))) : nullptr;
    if (hasPicture) image->UseNativeSize();
}

}  // namespace game
